namespace Game.Shop;

/// <summary>One way to pay for an order.</summary>
public interface IPurchaseStrategy
{
    Task<PurchaseFlowResult> Execute(OrderModel order);
}
