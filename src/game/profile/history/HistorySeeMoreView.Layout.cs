/*
 * Builds the sheet with the whole history once, and sizes its scrolled content as records come.
 * UpdateVisibleItems calls SetContentSize before it asks HistoryRows for the rows in view.
 */
namespace Game.Profile;

public sealed partial class HistorySeeMoreView
{
    Label titleText = null!;
    ScrollView scroll = null!;
    HistoryRows rows = null!;
    SceneObject spinner = null!;

    public static HistorySeeMoreView Create()
    {
        var popup = New<HistorySeeMoreView>(PopupKind.Sheet);
        // Its foot lies below the screen.
        var sheet = Build.Box(popup.PanelCanvasGroup.Object, Boxes.Panel(72), "Sheet").Fill(0, 226, 0, -80).Object;
        popup.titleText = Build.Text(sheet, "", TextStyles.DialogHeading, TextAlign.Left).At(48, 52, 800, 76);
        Build.IconButton(sheet, "i-close", Tone.Red).At(44, 38, Alignment.UpperRight).Clicked += popup.Close;

        popup.rows = Build.Group(Build.Group(sheet, "List").Object, "Rows").Object.Add<HistoryRows>();
        popup.scroll = Build.Scroll(popup.rows.Transform).Fill(0, 168, 0, 80);
        popup.spinner = Build.Spinner(popup.rows.Object, 110).At(0, 40, Alignment.LowerCenter).Object;
        return popup;
    }

    /// <summary>
    /// While more is expected, one extra row's height is kept free at the foot, where the spinner
    /// turns. With 20 records and more to come that is 8 + 21 * 188 = 3956.
    /// </summary>
    void SetContentSize(int count, bool hasMore) =>
        scroll.Content.SizeDelta = new(0, HistoryRows.Margin + (count + (hasMore ? 1 : 0)) * HistoryRows.ItemHeight);
}
