/*
 * Gives events about chips, cash and bonus cash their names and keys, and leaves the time and the
 * sending to Dispatch in the base class.
 */
namespace Game.Analytics;

/// <summary>What is earned and spent.</summary>
public sealed class CurrencyAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    /// <summary>
    /// An amount of 0 is still sent, since only null leaves out a key.
    /// </summary>
    public Task ChipEarnedAsync(string? source, decimal amount, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CHIP_EARNED", mode, ("source", source), ("amount", amount));

    public Task ChipSpentAsync(string? context, decimal amount, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CHIP_SPENT", mode, ("context", context), ("amount", amount));

    /// <summary>
    /// Says which prize and match the cash came from, but carries no amount.
    /// </summary>
    public Task CashEarnedAsync(string? prizeId, string? matchId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CASH_EARNED", mode, ("prize_id", prizeId), ("match_id", matchId));

    public Task CashSpentAsync(string? itemType, decimal amount, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CASH_SPENT", mode, ("item_type", itemType), ("amount", amount));

    /// <summary>
    /// With a null promoId the event still goes out, with the timestamp alone.
    /// </summary>
    public Task BonusCashGrantedAsync(string? promoId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BONUS_CASH_GRANTED", mode, ("promo_id", promoId));

    public Task BonusCashUsedAsync(string? source, decimal amount, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BONUS_CASH_USED", mode, ("source", source), ("amount", amount));
}
