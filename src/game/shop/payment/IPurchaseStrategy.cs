namespace Game.Shop;

/// <summary>One way to pay for an order.</summary>
public interface IPurchaseStrategy
{
    /// <param name="over">The player is signed out.</param>
    Task<PurchaseFlowResult> Execute(OrderModel order, CancellationToken over);
}
