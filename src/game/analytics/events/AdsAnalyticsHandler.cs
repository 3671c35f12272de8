/*
 * Gives advertisement events their names and keys; Dispatch in the base class leaves out null
 * values, adds the time and sends or schedules.
 */
namespace Game.Analytics;

/// <summary>Advertisements.</summary>
public sealed class AdsAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    public Task AdWatchedAsync(string? adId, string? rewardType, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_AD_WATCHED", mode, ("ad_id", adId), ("reward_type", rewardType));

    /// <summary>
    /// Carries only the time spent, as the caller's text, without an ad id.
    /// </summary>
    public Task AdSkippedAsync(string? timeSpent, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_AD_SKIPPED", mode, ("time_spent", timeSpent));

    public Task AdErrorAsync(string? adId, string? errorCode, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_AD_ERROR", mode, ("ad_id", adId), ("error_code", errorCode));
}
