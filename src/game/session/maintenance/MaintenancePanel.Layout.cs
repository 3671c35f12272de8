/*
 * Builds the maintenance screen and fills in its texts. Create stacks the title and a sheet of
 * lines on a board and keeps the labels in fields, which SetTexts relies on, so a panel has to
 * come from Create. OnClosed calls SetTexts before it shows the panel.
 */
namespace Game.Session;

public sealed partial class MaintenancePanel
{
    const int AboveScreensAndSpinner = 920;

    Label title = null!, info = null!, message = null!, end = null!;

    public static MaintenancePanel Create()
    {
        var panel = New<MaintenancePanel>(PopupKind.Cover);
        panel.Object.Get<Canvas>()!.Order = AboveScreensAndSpinner;
        var content = panel.PanelCanvasGroup.Object;
        Build.Backdrop(content);

        var board = Build.Box(content, Boxes.Panel(72), "Board").At(0, 240, 940, 700, Alignment.MiddleCenter).Object;
        Stack(board, 52, new(44, 92, 44, 56));
        // The height follows the content, because SetTexts can take lines out of the stack.
        board.Add<ContentFitter>(fitter => fitter.Fits = Axes.Vertical);
        panel.title = Build.Reading(board, "", TextStyles.DialogHeading, TextAlign.Center);
        var sheet = Build.Box(board, Boxes.Sheet(48), "Sheet").Object;
        Stack(sheet, 32, new(54, 60, 54, 64));
        panel.info = Line(TextStyles.DialogReading);
        panel.message = Line(TextStyles.DialogReading);
        panel.end = Line(TextStyles.RowTitle.In(Palette.Ink));
        AddMascot(board);
        return panel;

        Label Line(TextStyle style) => Build.Reading(sheet, "", style, TextAlign.Center);
    }

    static void Stack(SceneObject parent, float gap, Padding padding) => parent.Add<LayoutGroup>(group =>
    {
        (group.Direction, group.Alignment, group.SizesChildren, group.SharesRoom) = (Direction.Vertical, Alignment.UpperCenter, Axes.Both, Axes.Horizontal);
        (group.Spacing, group.Padding) = (new(gap), padding);
    });

    static void AddMascot(SceneObject board)
    {
        var mascot = Build.Group(board, "Mascot").Object;
        // Outside the layout the mascot takes no room in the board's stack and keeps the place
        // given here.
        mascot.Add<LayoutElement>(place => place.IgnoresLayout = true).At(0, -220, 0, 0, Alignment.UpperCenter);
        // The rope reaches beyond the screen.
        Build.Rope(mascot, 12).At(0, -1140, 40, 1800, Alignment.MiddleCenter);
        // The picture reaches about 256 units from its centre and the near end of the rope is 1140
        // - 900 = 240 away, so the two overlap without a gap.
        Build.Picture(mascot, "mascot-asleep").At(0, 0, 420, 513, Alignment.MiddleCenter);
    }

    void SetTexts(string? serverMessage, string? expectedEnd)
    {
        title.Text = LocalizationService.Get(LocKeys.Maintenance.Title);
        info.Text = LocalizationService.Get(LocKeys.Maintenance.Info);
        Set(message, serverMessage);
        Set(end, expectedEnd);

        static void Set(Label line, string? text)
        {
            line.Text = text ?? "";
            // Null, empty or blank text switches the whole line off, so that no empty row is left
            // in the sheet.
            line.Object.IsActive = !string.IsNullOrWhiteSpace(text);
        }
    }
}
