/*
 * Builds the dialog with its title, rules and ball rows. Create sets balls only after New returns,
 * which suffices because it is read when an OpenPointsInfo message arrives.
 */
namespace Game.Machines;

public sealed partial class PointsInfoPanel
{
    BallsView balls = null!;

    public static PointsInfoPanel Create()
    {
        var panel = New<PointsInfoPanel>(PopupKind.Dialog);
        var dialog = DialogPanel.Create(panel);
        dialog.TitleKey = LocKeys.Points.InfoTitle;
        Build.Reading(dialog.Object, "", TextStyles.Reading.In(Palette.Lilac), TextAlign.Center).Says(LocKeys.Points.InfoRules);
        panel.balls = BallsView.Create(dialog.Object);
        dialog.AddClose().Clicked += panel.Close;
        return panel;
    }
}
