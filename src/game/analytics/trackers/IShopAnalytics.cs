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

    /// <summary>The bubble of an offer was tapped.</summary>
    void Track_TopOfferOpen(string campaignId, string offerId, string calculatedEndDate, bool free);

    void Track_PopupHitPurchase(string campaignId, string offerId, string calculatedEndDate);

    void Track_PopupHitClaim(string campaignId, string offerId, string calculatedEndDate);
}
