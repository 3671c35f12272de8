namespace Game.Shop;

/// <summary>There is no way to pay like that yet.</summary>
public sealed class GooglePlayPurchaseStrategy : IPurchaseStrategy
{
    public Task<PurchaseFlowResult> Execute(OrderModel order, CancellationToken over) =>
        Task.FromResult(TransactionFlowResults.FailWithInfoScreen(LocalizationService.Get(LocKeys.Shop.AndroidUnavailable)));
}
