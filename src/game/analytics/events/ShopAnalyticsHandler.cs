/*
 * Gives the shop's events their names and fields. Each method is a single call to the inherited
 * Dispatch, with a fixed event name, the caller's publish mode and pairs of key and value, and
 * returns the task it gets. Arguments are neither checked nor changed here, so a null is passed on
 * under its key. No state is kept, and the methods need no order of calls. ShopAnalytics reaches
 * this class through handlers.Shop, adds the player id where a method takes one, and leaves the
 * mode at its default.
 */
namespace Game.Analytics;

/// <summary>The shop and its offers.</summary>
public sealed class ShopAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    public Task ShopItemViewedAsync(string? itemId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SHOP_ITEM_VIEWED", mode, ("item_id", itemId));

    /// <summary>
    /// Price and currency are passed on as the text they come in, so number format and letter case
    /// are up to the caller. The three strings share a type: swapped arguments would compile and
    /// land under the wrong keys.
    /// </summary>
    public Task ShopItemPurchasedAsync(string? itemId, string? price, string? currency, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SHOP_ITEM_PURCHASED", mode, ("item_id", itemId), ("price", price), ("currency", currency));

    public Task ShopBundlePurchasedAsync(string? bundleId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SHOP_BUNDLE_PURCHASED", mode, ("bundle_id", bundleId));

    public Task ShopExitNoPurchaseAsync(string? timeSpent, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SHOP_EXIT_NO_PURCHASE", mode, ("time_spent", timeSpent));

    public Task ShopOpenAsync(string? playerId, AnalyticsPublishMode mode = default) => Dispatch("EVENT_SHOP_OPEN", mode, ("player_id", playerId));

    public Task ShopDepositOpenAsync(string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SHOP_DEPOSIT_OPEN", mode, ("player_id", playerId));

    public Task ShopPurchaseStartAsync(string? playerId, string? productId, string? price, string? currency, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SHOP_PURCHASE_START", mode, ("player_id", playerId), ("product_id", productId), ("price", price), ("currency", currency));

    /// <summary>
    /// The item goes under item_id, while the start event of a purchase uses product_id. The iap
    /// flag is passed as a bool, not as text.
    /// </summary>
    public Task ShopPurchaseSuccessAsync(string? playerId, string? itemId, string? price, string? currency, bool iap, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SHOP_PURCHASE_SUCCESS", mode, ("player_id", playerId), ("item_id", itemId), ("price", price), ("currency", currency), ("iap", iap));

    /// <summary>
    /// Carries the fields of the success event under the same keys, plus fail_reason, so both
    /// outcomes can be compared field by field.
    /// </summary>
    public Task ShopPurchaseFailAsync(string? playerId, string? itemId, string? price, string? currency, bool iap, string? failReason, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SHOP_PURCHASE_FAIL", mode, ("player_id", playerId), ("item_id", itemId), ("price", price), ("currency", currency), ("iap", iap), ("fail_reason", failReason));

    public Task TopOfferOpenAsync(string? playerId, string? campaignId, string? offerId, string? calculatedEndDate, bool free, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_TOPOFFER_OPEN", mode, ("player_id", playerId), ("campaign_id", campaignId), ("offer_id", offerId), ("calculated_end_date", calculatedEndDate), ("free", free));

    public Task PopupHitPurchaseAsync(string? playerId, string? campaignId, string? offerId, string? calculatedEndDate, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_POPUP_HIT_PURCHASE", mode, ("player_id", playerId), ("campaign_id", campaignId), ("offer_id", offerId), ("calculated_end_date", calculatedEndDate));

    /// <summary>
    /// Takes no player id, unlike PopupHitPurchaseAsync, so the campaign is the first argument here
    /// and the second one there.
    /// </summary>
    public Task PopupHitClaimAsync(string? campaignId, string? offerId, string? calculatedEndDate, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_POPUP_HIT_CLAIM", mode, ("campaign_id", campaignId), ("offer_id", offerId), ("calculated_end_date", calculatedEndDate));
}
