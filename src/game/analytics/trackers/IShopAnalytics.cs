namespace Game.Analytics;

/// <summary>Tells what players look at and buy in the shop. Never waits and never fails.</summary>
public interface IShopAnalytics
{
    void Track_ShopOpen();

    void Track_ShopDepositOpen();

    void Track_ShopPurchaseStart(string productId, string price, string currency);

    /// <param name="iap">Paid in the phone's store.</param>
    void Track_ShopPurchaseSuccess(string itemId, string price, string currency, bool iap);

    void Track_ShopPurchaseFail(string itemId, string price, string currency, bool iap, string failReason);
}
