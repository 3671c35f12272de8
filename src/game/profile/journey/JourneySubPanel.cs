namespace Game.Profile;

/// <summary>The players' ways to get on: a card for each, which opens its screen.</summary>
public sealed partial class JourneySubPanel : MenuSubPanel
{
    [Inject] public ITrophyRoadAnalytics TrophyRoadAnalytics { get; set; } = null!;

    public override string BusinessName => "Journey";

    public override int Priority => 30;

    public override string Icon => "trophy";

    public override string TitleLocale => LocKeys.Journey.MenuTabJourney;

    public override async Task OnShow()
    {
        await base.OnShow();
        TrophyRoadAnalytics.Track_JourneyOpen();
    }
}
