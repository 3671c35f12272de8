using System.Globalization;

namespace Game.Shop;

public interface IPurchaseFlowService
{
    /// <summary>From the tap on a price to the end, whatever that is. The player reads what he must know on the way.</summary>
    /// <param name="offerId">When the pack belongs to an offer.</param>
    Task<PurchaseFlowResult> Purchase(ShopBundleModel bundle, string? offerId = null);
}

public sealed class PurchaseFlowService(
    IShopResource shop,
    IGuestDepositGate guestDepositGate,
    IShopAnalytics analytics,
    AppleStorePurchaseStrategy appleStore,
    GooglePlayPurchaseStrategy googlePlay,
    PgwPurchaseStrategy pgw,
    CancellationToken ended) : IPurchaseFlowService
{
    /// <summary>The reason of what the player has read about elsewhere.</summary>
    public const string HandledError = "Failed because of HandledError";

    public async Task<PurchaseFlowResult> Purchase(ShopBundleModel bundle, string? offerId)
    {
        if (!await guestDepositGate.EnsureCanDepositAsync(ended))
        {
            Debug.Log($"Purchase of bundle {bundle.Id} stopped: guest did not link an account");
            return PurchaseFlowResult.Cancel;
        }

        var (price, currency, isInStore) = (bundle.PriceSettings.Value.ToString(CultureInfo.InvariantCulture), bundle.PriceSettings.CurrencySymbol ?? "", false);
        analytics.Track_ShopPurchaseStart(bundle.Id, price, currency);
        var result = await PurchaseUnderSpinnerAsync();
        if (result.Result == PurchaseResult.Success)
            analytics.Track_ShopPurchaseSuccess(bundle.Id, price, currency, isInStore);
        else
            analytics.Track_ShopPurchaseFail(bundle.Id, price, currency, isInStore, result.Reason ?? "");
        return result;

        async Task<PurchaseFlowResult> PurchaseUnderSpinnerAsync()
        {
            using var spinner = LoadingScreen.Show();
            try
            {
                if (await MakeOrderAsync(bundle, offerId) is not { } answer)
                    return PurchaseFlowResult.Cancel;
                if (answer.HandledError)
                    return PurchaseFlowResult.Failure(HandledError);
                if (answer is not { Success: true, Data: { } order })
                    return TransactionFlowResults.FailWithInfoScreen(answer.ErrorMessage ?? LocalizationService.Get(LocKeys.Shared.GenericError));
                var store = bundle.IsPgwDeposit ? PaymentStoreType.Pgw : order.StoreType;
                if (store != order.StoreType)
                    Debug.LogWarning($"Bundle {bundle.Id} is a PGW deposit but order {order.OrderId} has store type {order.StoreType}; routing to PGW");
                isInStore = store != PaymentStoreType.Pgw;
                IPurchaseStrategy strategy = store switch
                {
                    PaymentStoreType.AppleStore => appleStore,
                    PaymentStoreType.GooglePlay => googlePlay,
                    _ => pgw,
                };
                return await strategy.Execute(order);
            }
            catch (OperationCanceledException)
            {
                return PurchaseFlowResult.Cancel;
            }
            catch (Exception failure)
            {
                Debug.LogError($"Purchase flow failed for bundle {bundle.Id}: {failure}");
                return TransactionFlowResults.FailWithInfoScreen(LocalizationService.Get(LocKeys.Shop.PurchaseProcessingFailed));
            }
        }
    }

    // None when a guest does not want an account.
    async Task<Response<OrderModel>?> MakeOrderAsync(ShopBundleModel bundle, string? offerId)
    {
        var answer = await OrderAsync();
        if (!answer.ErrorCodes.Contains((int)ApplicationErrorType.OrderGuestDepositBlocked))
            return answer;
        // The back end knows better than the app that he is a guest.
        return await guestDepositGate.RequestLinkAsync(ended) ? await OrderAsync() : null;

        Task<Response<OrderModel>> OrderAsync() => ShortWait.For(limit => shop.MakeOrder(bundle.Id, offerId, limit), ended);
    }
}
