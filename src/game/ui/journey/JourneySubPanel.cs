/*
 * Takes a screen and a button from the pool for each journey when the panel is ready, and returns
 * them when it is destroyed. A press goes straight to the screen's OpenFromButton; the pairs are
 * kept so that the same handler can be removed again.
 */
using Toolkit.PoolManagerFolder;

namespace Game.MainMenu;

/// <summary>The players' ways to get on: a button for each, which opens its screen.</summary>
public sealed partial class JourneySubPanel : MenuSubPanel
{
    readonly List<(AJourneyPanel Panel, AJourneyButton Button)> entries = [];

    [Inject] public ITrophyRoadAnalytics TrophyRoadAnalytics { get; set; } = null!;

    public override string BusinessName => "Journey";

    public override int Priority => 30;

    public override string Icon => "trophy";

    public override string TitleLocale => LocKeys.Journey.MenuTabJourney;

    public override async Task OnShow()
    {
        // A show that throws is not tracked.
        await base.OnShow();
        TrophyRoadAnalytics.Track_JourneyOpen();
    }

    protected override void OnReady()
    {
        foreach (var journey in journeys)
        {
            var panel = PoolManager.InstantiatePooledObject(journey.Panel);
            var button = PoolManager.InstantiatePooledObject(journey.Button, content);
            // Before the button is wired, so no press reaches an unprepared screen.
            panel.InitialiseJourney();
            button.OnPressed += panel.OpenFromButton;
            entries.Add((panel, button));
        }
    }

    protected override void OnDestroy()
    {
        foreach (var (panel, button) in entries)
        {
            // A reused button would otherwise still open this screen.
            button.OnPressed -= panel.OpenFromButton;
            PoolManager.Return(panel);
            PoolManager.Return(button);
        }
        entries.Clear();
    }
}
