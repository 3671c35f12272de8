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

    bool isRunning;

    public async Task<PurchaseFlowResult> Purchase(ShopBundleModel bundle, string? offerId)
    {
        // One at a time: the order of another would wait for its page until it expires.
        if (isRunning)
            return PurchaseFlowResult.Cancel;
        isRunning = true;
        using var session = new UntilSignOut(ended);
        try
        {
            return await PurchaseAsync(bundle, offerId, session.Token);
        }
        finally
        {
            isRunning = false;
        }
    }

    async Task<PurchaseFlowResult> PurchaseAsync(ShopBundleModel bundle, string? offerId, CancellationToken signedIn)
    {
        if (!await guestDepositGate.EnsureCanDepositAsync(signedIn))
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
            // The store's sheet stays, since what is paid there is paid.
            await using var signedOut = signedIn.Register(spinner.Dispose);
            try
            {
                if (await MakeOrderAsync(bundle, offerId, signedIn) is not { } answer)
                    return PurchaseFlowResult.Cancel;
                signedIn.ThrowIfCancellationRequested();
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
                return await strategy.Execute(order, signedIn);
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
    async Task<Response<OrderModel>?> MakeOrderAsync(ShopBundleModel bundle, string? offerId, CancellationToken signedIn)
    {
        var answer = await OrderAsync();
        if (!answer.ErrorCodes.Contains((int)ApplicationErrorType.OrderGuestDepositBlocked))
            return answer;
        // The back end knows better than the app that he is a guest.
        return await guestDepositGate.RequestLinkAsync(signedIn) ? await OrderAsync() : null;

        Task<Response<OrderModel>> OrderAsync() => ShortWait.For(limit => shop.MakeOrder(bundle.Id, offerId, limit), signedIn);
    }
}
