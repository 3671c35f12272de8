namespace Game.Shop;

/// <summary>One way to pay for an order.</summary>
public interface IPurchaseStrategy
{
    Task<PurchaseFlowResult> Execute(OrderModel order);
}

/// <summary>On the payment gateway's page.</summary>
public sealed class PgwPurchaseStrategy(IShopResource shop, IPlayerManager player, IPopupController popups, IExternalBrowserSession browser) : IPurchaseStrategy
{
    readonly PgwTransactionStrategy gateway = new(player, popups, PgwFlowPolicy.Deposit, browser);
    readonly ShopPgwResource resource = new(shop);

    public Task<PurchaseFlowResult> Execute(OrderModel order) =>
        gateway.Execute(order.OrderId, order.PageAddress, resource, "[PGW]", LocKeys.Order.CancelDeposit, LocKeys.Order.CancelDepositQuestion);
}

/// <summary>There is no way to pay like that yet.</summary>
public sealed class GooglePlayPurchaseStrategy : IPurchaseStrategy
{
    public Task<PurchaseFlowResult> Execute(OrderModel order) =>
        Task.FromResult(TransactionFlowResults.FailWithInfoScreen(LocalizationService.Get(LocKeys.Shop.AndroidUnavailable)));
}
