/*
 * Gives battle pass events their names and keys, and leaves the time and the sending to Dispatch
 * in the base class.
 */
namespace Game.Analytics;

/// <summary>The battle pass.</summary>
public sealed class BattlePassAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    /// <summary>
    /// The decimal amount reaches the hosted service as a double, whereas the price below stays
    /// text.
    /// </summary>
    public Task BattlePassXpEarnedAsync(string? source, decimal amount, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BP_XP_EARNED", mode, ("source", source), ("amount", amount));

    public Task BattlePassLevelReachedAsync(int level, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BP_LEVEL_REACHED", mode, ("level", level));

    public Task BattlePassPremiumPurchasedAsync(string? currency, string? price, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BP_PREMIUM_PURCHASED", mode, ("currency", currency), ("price", price));

    /// <summary>
    /// Without values of its own, it carries just the timestamp.
    /// </summary>
    public Task BattlePassTrackCompletedAsync(AnalyticsPublishMode mode = default) => Dispatch("EVENT_BP_TRACK_COMPLETED", mode);
}
