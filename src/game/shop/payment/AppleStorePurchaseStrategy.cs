using Fenlo.Store;

namespace Game.Shop;

/// <summary>In the phone's store.</summary>
public sealed class AppleStorePurchaseStrategy(IStoreService store, IPurchaseRecoveryService recovery, IShopResource shop, IPlayerManager player) : IPurchaseStrategy
{
    const int StorePatienceMs = 15_000;

    public async Task<PurchaseFlowResult> Execute(OrderModel order, CancellationToken over)
    {
        var sale = await store.PurchaseAsync(order.AppleProductId, order.OrderId, StorePatienceMs, over);
        if (sale.Purchase is { } purchase)
            return await CreditAsync(purchase);
        Debug.LogWarning($"Apple purchase failed in StoreKit: outcome={sale.Outcome} productId={order.AppleProductId}");
        // Whoever reads that it has failed pays again: only for what has surely not been paid.
        if (sale.Outcome is PurchaseOutcome.Deferred or PurchaseOutcome.Unknown)
            return Fail(LocKeys.Shop.PaymentPending);
        over.ThrowIfCancellationRequested();
        shop.CancelOrder(order.OrderId).Forget();
        return Fail(LocKeys.Shop.PurchaseFailedFormat, sale.Outcome);
    }

    async Task<PurchaseFlowResult> CreditAsync(PendingPurchaseInfo purchase)
    {
        var answer = await recovery.CreditAsync(purchase);
        if (answer is { Success: true, Data: OrderStatus.Done })
            return TransactionFlowResults.Succeed(player);
        // He has paid and will get it, unless the purchase itself was refused: that his session or the service has ended refuses nothing.
        var isRefused = answer.Success ? answer.Data.IsTerminal() : answer.IsRefusal && !answer.ErrorCodes.Contains((int)ApplicationErrorType.Unauthorized);
        return Fail(isRefused ? LocKeys.Shop.PurchaseProcessingFailed : LocKeys.Shop.PaymentPending);
    }

    static PurchaseFlowResult Fail(string key, params object?[] values) => TransactionFlowResults.FailWithInfoScreen(LocalizationService.Get(key, values));
}
