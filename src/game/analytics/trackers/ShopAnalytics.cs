namespace Game.Analytics;

public sealed class ShopAnalytics(IPlayerManager playerManager, IAnalyticsHandlers handlers) : Tracker(playerManager), IShopAnalytics
{
    ShopAnalyticsHandler Handler => handlers.Shop;

    public void Track_ShopOpen() => Track(() => Handler.ShopOpenAsync(PlayerId));

    public void Track_ShopDepositOpen() => Track(() => Handler.ShopDepositOpenAsync(PlayerId));

    public void Track_ShopPurchaseStart(string productId, string price, string currency) =>
        Track(() => Handler.ShopPurchaseStartAsync(PlayerId, productId, price, currency));

    public void Track_ShopPurchaseSuccess(string itemId, string price, string currency, bool iap) =>
        Track(() => Handler.ShopPurchaseSuccessAsync(PlayerId, itemId, price, currency, iap));

    public void Track_ShopPurchaseFail(string itemId, string price, string currency, bool iap, string failReason) =>
        Track(() => Handler.ShopPurchaseFailAsync(PlayerId, itemId, price, currency, iap, failReason));
}
