using Engine;
using FenloLib.NavigationLayer;
using FenloLib.NavigationLayer.PopupManager.Implementation;
using Game.Content;
using Game.Theme;

namespace Game.Machines;

public sealed partial class PointsInfoPanel
{
    DialogPanel dialog = null!;
    BallsView balls = null!;

    public static PointsInfoPanel Create()
    {
        var panel = New<PointsInfoPanel>(PopupKind.Dialog);
        panel.dialog = DialogPanel.Create(panel);
        Build.Reading(panel.dialog.Object, "", TextStyles.Reading.In(Palette.Lilac), TextAlign.Center).Localized(LocKeys.Points.InfoRules);
        panel.balls = BallsView.Create(panel.dialog.Object);
        panel.dialog.AddClose().Clicked += panel.Close;
        return panel;
    }
}
