/*
 * Gives booster events their names and keys, and leaves the time and the sending to Dispatch in
 * the base class.
 */
namespace Game.Analytics;

/// <summary>Boosters, seen from the match.</summary>
public sealed class BoosterAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    /// <summary>
    /// The code goes out as booster_type, the same key as in MatchBoosterAsync, so the two should
    /// change together.
    /// </summary>
    public Task BoosterEquippedAsync(string? matchId, string? boosterCode, string? source, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTER_EQUIPPED", mode, ("match_id", matchId), ("booster_type", boosterCode), ("source", source));

    public Task BoosterUsedAsync(string? boosterCode, string? timeUsed, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTER_USED", mode, ("booster_type", boosterCode), ("time_used", timeUsed));

    public Task BoosterHitAsync(string? targetId, string? effectDuration, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTER_HIT", mode, ("target_id", targetId), ("effect_duration", effectDuration));

    /// <summary>
    /// A bool is never null, so inventory_missing is always there: 1 for true, 0 for false.
    /// </summary>
    public Task BoosterBlockedAsync(string? reason, string? capTier, bool inventoryMissing, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTER_BLOCKED", mode, ("reason", reason), ("cap_tier", capTier), ("inventory_missing", inventoryMissing));
}
