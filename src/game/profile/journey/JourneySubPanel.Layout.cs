/*
 * Builds the sub panel as a group of two cards: the first ends at 920, the second starts at 998
 * and fills the height, since 998 + 560 = 1558.
 */
namespace Game.Profile;

public sealed partial class JourneySubPanel
{
    public static JourneySubPanel Create()
    {
        var panel = New<JourneySubPanel>(PopupKind.Cover);
        var journeys = Build.Group(panel.PanelCanvasGroup.Object, "Journeys");
        (journeys.SizeDelta, journeys.AnchoredPosition) = (new(1008, 1558), default);
        TrophyRoadJourneyButton.Create(journeys.Object).At(0, 0, 1008, 920);
        MissionsJourneyButton.Create(journeys.Object).At(0, 998, 1008, 560);
        return panel;
    }
}
