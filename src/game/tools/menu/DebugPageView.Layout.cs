/*
 * Builds the fixed frame of the testers' menu and the shapes of its lines. Create makes the card
 * with its title, its buttons and the scrolling column; that column is content, where the Add
 * methods put their lines and which Clear empties between pages. AddLine and Place work as a pair:
 * the first leaves room for a caption above a control, the second fits the control under it.
 */
namespace Game.Tools;

public sealed partial class DebugPageView
{
    const float CaptionRoom = 48, SubmitWidth = 260;

    Label title = null!;
    Button back = null!;
    SceneObject content = null!;

    public static DebugPageView Create()
    {
        var view = New<DebugPageView>(PopupKind.Sheet);
        var card = ToolLook.Card(view.PanelCanvasGroup.Object, "Card").Fill(40, 150, 40, 60).Object;
        view.back = ToolLook.Glyph(card, "i-back", view.BuildStartPage).At(24, 24);
        view.title = Build.Text(card, "", PhoneLook.Title).At(0, 24, 560, ToolLook.RowHeight, Alignment.UpperCenter);
        ToolLook.Glyph(card, "i-clock", null).At(136, 24, Alignment.UpperRight).Object.Add<OpenStatsButton>();
        ToolLook.Glyph(card, "i-close", view.Close).At(24, 24, Alignment.UpperRight);
        view.content = Build.ScrollingColumn(Build.Group(card, "Page").Object.Add<CanvasGroup>().Fill(24, 144, 24, 24).Object, default, 16);
        return view;
    }

    Label AddReading(string text)
    {
        var label = Build.Reading(content, text, PhoneLook.Plain);
        // Links and colours in a log or an answer are only text here.
        label.IsRich = false;
        return label;
    }

    SceneObject AddLine(string label)
    {
        var line = Build.Group(content, label).Object;
        // The height is 48 + 96 = 144: the caption on top, one row for the control below.
        line.Add<LayoutElement>(element => element.PreferredSize = new(-1, CaptionRoom + ToolLook.RowHeight));
        ToolLook.Text(line, label).At(8, 0, 900, 40);
        return line;
    }

    static void Place(Component control, string? submitText, Action submit)
    {
        // With a submit button the control ends 260 + 16 = 276 short of the right edge; without
        // one it takes the full width, and submit is not used.
        control.Fill(0, CaptionRoom, string.IsNullOrEmpty(submitText) ? 0 : SubmitWidth + 16);
        if (!string.IsNullOrEmpty(submitText))
            ToolLook.Button(control.Object.Parent!, submitText, submit, isAccent: true).At(0, CaptionRoom, SubmitWidth, ToolLook.RowHeight, Alignment.UpperRight);
    }
}
