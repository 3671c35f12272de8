/*
 * Builds the wheel's test popup from code, back to front: the backdrop, the wheel, the desk that
 * hides the wheel from its middle down, and the close glyph.
 */
namespace Game.Tools;

public sealed partial class HalfWheelPanel
{
    /// <summary>
    /// Sets the wheel's size and the desk's upper edge alike: 350 + 2200 / 2 = 1450 runs through
    /// the wheel's middle.
    /// </summary>
    const float Diameter = 2200;

    WheelView view = null!;
    DebugDropdown dropDown = null!;
    Button spinButton = null!;

    public static HalfWheelPanel Create()
    {
        var panel = New<HalfWheelPanel>(PopupKind.Cover);
        var place = panel.PanelCanvasGroup.Object;
        Build.Backdrop(place);
        panel.view = WheelView.Create(place).At(0, 350, Diameter, Diameter, Alignment.UpperCenter);
        // Its lower half is never seen.
        var desk = ToolLook.Card(place, "Desk").Fill(0, 350 + Diameter / 2).Object;
        panel.dropDown = DebugDropdown.Create(Build.Group(desk, "Slice").Object.Add<CanvasGroup>().At(0, 60, 800, ToolLook.RowHeight, Alignment.UpperCenter).Object, "Stop on");
        panel.spinButton = Build.Button(desk, "SPIN", Tone.Gold).At(0, 220, 520, 160, Alignment.UpperCenter);
        ToolLook.Glyph(place, "i-close", panel.Close).At(24, 24, Alignment.UpperRight);
        return panel;
    }
}
