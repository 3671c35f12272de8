/*
 * Passes the shop's happenings on to ShopAnalyticsHandler, adding the current player id. Track
 * runs each lambda at once and catches what it throws, so the shop's own flow goes on even if an
 * event is lost. Nothing is kept between calls: a purchase's start and its outcome are separate
 * reports, and the caller makes both.
 */
namespace Game.Analytics;

public sealed class ShopAnalytics(IPlayerManager playerManager, IAnalyticsHandlers handlers) : Tracker(playerManager), IShopAnalytics
{
    ShopAnalyticsHandler Handler => handlers.Shop;

    public void Track_ShopOpen() => Track(() => Handler.ShopOpenAsync(PlayerId));

    public void Track_ShopDepositOpen() => Track(() => Handler.ShopDepositOpenAsync(PlayerId));

    public void Track_ShopPurchaseStart(string productId, string price, string currency) =>
        Track(() => Handler.ShopPurchaseStartAsync(PlayerId, productId, price, currency));

    /// <summary>
    /// Price and currency go on unchanged; unlike GameplayAnalytics, this class does not lower the
    /// currency's case.
    /// </summary>
    public void Track_ShopPurchaseSuccess(string itemId, string price, string currency, bool iap) =>
        Track(() => Handler.ShopPurchaseSuccessAsync(PlayerId, itemId, price, currency, iap));

    public void Track_ShopPurchaseFail(string itemId, string price, string currency, bool iap, string failReason) =>
        Track(() => Handler.ShopPurchaseFailAsync(PlayerId, itemId, price, currency, iap, failReason));

    public void Track_TopOfferOpen(string campaignId, string offerId, string calculatedEndDate, bool free) =>
        Track(() => Handler.TopOfferOpenAsync(PlayerId, campaignId, offerId, calculatedEndDate, free));

    public void Track_PopupHitPurchase(string campaignId, string offerId, string calculatedEndDate) =>
        Track(() => Handler.PopupHitPurchaseAsync(PlayerId, campaignId, offerId, calculatedEndDate));

    /// <summary>
    /// The one report here without a player id, because the handler's method takes none.
    /// </summary>
    public void Track_PopupHitClaim(string campaignId, string offerId, string calculatedEndDate) =>
        Track(() => Handler.PopupHitClaimAsync(campaignId, offerId, calculatedEndDate));
}
