/*
 * Passes journey and trophy road actions on with the current player id. The handler is looked up
 * inside the lambda, so a failure there is also caught by Track.
 */
namespace Game.Analytics;

public sealed class TrophyRoadAnalytics(IPlayerManager playerManager, IAnalyticsHandlers handlers) : Tracker(playerManager), ITrophyRoadAnalytics
{
    public void Track_JourneyOpen() => Track(() => handlers.TrophyRoad.JourneyOpenAsync(PlayerId));

    public void Track_TrophyRoadOpen() => Track(() => handlers.TrophyRoad.TrophyRoadOpenAsync(PlayerId));

    public void Track_TrophyRoadClaim(int level, string? reward) => Track(() => handlers.TrophyRoad.TrophyRoadClaimAsync(PlayerId, level, reward));
}
