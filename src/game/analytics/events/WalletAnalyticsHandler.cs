/*
 * Gives names and fields to the wallet's events, one Dispatch call each, with no state and no
 * checks.
 */
namespace Game.Analytics;

/// <summary>The wallet.</summary>
public sealed class WalletAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    /// <summary>
    /// The delta is text, so its sign and number format are settled by the caller.
    /// </summary>
    public Task WalletBalanceUpdatedAsync(string? source, string? delta, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_WALLET_BALANCE_UPDATED", mode, ("source", source), ("delta", delta));

    public Task WalletConversionAsync(string? conversion, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_WALLET_CONVERSION", mode, ("conversion", conversion));

    /// <summary>
    /// The count goes under the key days, shorter than the parameter's name.
    /// </summary>
    public Task WalletBonusExpiredAsync(string? reason, int daysUnused, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_WALLET_BONUS_EXPIRED", mode, ("reason", reason), ("days", daysUnused));
}
