/*
 * Builds the match screen: Create makes the popup, then hangs every view on its canvas group's
 * object. The views stay null until then, so a panel must come from Create before Prepare uses
 * them.
 */
namespace Game.Machines;

public sealed partial class MachinePanel
{
    PointsTable points = null!;

    public StreamView StreamView { get; private set; } = null!;

    public MachineHeader Header { get; private set; } = null!;

    public MachineControlsView Controls { get; private set; } = null!;

    public MachineSettings Settings { get; private set; } = null!;

    public static MachinePanel Create()
    {
        var panel = New<MachinePanel>(PopupKind.Cover);
        var place = panel.PanelCanvasGroup.Object;
        panel.StreamView = StreamView.Create(place);
        panel.Controls = MachineControlsView.Create(place);
        panel.points = PointsTable.Create(place);
        panel.Header = MachineHeader.Create(place);
        panel.Settings = MachineSettings.Create(place);
        return panel;
    }
}
