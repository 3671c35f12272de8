namespace Game.Shop;

/// <summary>What the back end knows of one kind of transaction that the payment gateway settles.</summary>
public interface IPgwTransactionResource
{
    Task<Response<OrderStatus>> GetStatus(string id, CancellationToken token);

    Task<Response> Cancel(string id, CancellationToken token);
}

/// <summary>Deposits.</summary>
public sealed class ShopPgwResource(IShopResource shop) : IPgwTransactionResource
{
    public Task<Response<OrderStatus>> GetStatus(string id, CancellationToken token) => shop.GetOrderStatus(id, token);

    public Task<Response> Cancel(string id, CancellationToken token) => shop.CancelOrder(id, token);
}
