/*
 * Gives names and fields to the events of the journey and the trophy road, one Dispatch call each;
 * TrophyRoadAnalytics calls them with the current player id.
 */
namespace Game.Analytics;

/// <summary>The journey and its road.</summary>
public sealed class TrophyRoadAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    public Task JourneyOpenAsync(string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_JOURNEY_OPEN", mode, ("player_id", playerId));

    public Task TrophyRoadOpenAsync(string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_TROPHYROAD_OPEN", mode, ("player_id", playerId));

    /// <summary>
    /// A null reward is still passed on under its key, next to the level as an int.
    /// </summary>
    public Task TrophyRoadClaimAsync(string? playerId, int level, string? reward, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_TROPHYROAD_CLAIM", mode, ("player_id", playerId), ("level", level), ("reward", reward));
}
