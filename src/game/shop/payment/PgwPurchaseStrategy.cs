/*
 * Pays for a deposit by handing the order's id and page address to the shared gateway transaction,
 * with the deposit policy and a resource that checks and cancels orders through the shop.
 */
namespace Game.Shop;

/// <summary>On the payment gateway's page.</summary>
public sealed class PgwPurchaseStrategy(IShopResource shop, IPlayerManager player, IPopupController popups, IExternalBrowserSession browser) : IPurchaseStrategy
{
    readonly PgwTransactionStrategy gateway = new(player, popups, PgwFlowPolicy.Deposit, browser);
    readonly ShopPgwResource resource = new(shop);

    public Task<PurchaseFlowResult> Execute(OrderModel order, CancellationToken over) =>
        gateway.Execute(order.OrderId, order.PageAddress, resource, "[PGW]", LocKeys.Order.CancelDeposit, LocKeys.Order.CancelDepositQuestion, over);
}
