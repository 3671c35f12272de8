/*
 * Builds the panel around an empty column and only stores the journeys; OnReady later puts their
 * buttons into the column.
 */
namespace Game.MainMenu;

public sealed partial class JourneySubPanel
{
    IReadOnlyList<JourneyProperties> journeys = [];
    RectTransform content = null!;

    /// <param name="journeys">From top to foot.</param>
    public static JourneySubPanel Create(params IReadOnlyList<JourneyProperties> journeys)
    {
        var panel = New<JourneySubPanel>(PopupKind.Cover);
        panel.journeys = journeys;
        panel.content = Build.Column(panel.PanelCanvasGroup.Object, 36).Fill(36, 56, 36).Transform;
        // Without journeys OnReady adds no buttons, and this text fills the gap.
        if (journeys.Count == 0)
            Build.Empty(panel.PanelCanvasGroup.Object, "").Says(LocKeys.Journey.MoreFeaturesSoon);
        return panel;
    }
}
