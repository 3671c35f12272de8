using Practice.Control;
using Practice.Hosted;
using Practice.Players;
using Practice.Rules;
using Practice.SignIn;
using Practice.Storage;

namespace Practice.Shop;

/// <summary>The store of the phone: it sells, signs what it has sold, and keeps it until the app has dealt with it.</summary>
public sealed class PhoneStore(Database database, Tokens tokens, ShopCatalogue shop, Orders orders, SwitchBoard switches)
{
    const string Purpose = "receipt";
    static readonly TimeSpan ReceiptLife = TimeSpan.FromDays(3650);

    public sealed record Purchase
    {
        public string Id { get; init; } = "";
        public string DeviceId { get; init; } = "";
        public string ProductId { get; init; } = "";
        public string OrderId { get; init; } = "";
        public string Receipt { get; init; } = "";

        public object Shown => new { TransactionId = Id, ProductId, Receipt };
    }

    public Pack? Find(string productId) => shop.Sections.SelectMany(section => section.Packs).FirstOrDefault(pack => pack.StoreProduct == productId);

    public Purchase Sell(string deviceId, string productId, string orderId)
    {
        if (Find(productId) == null)
            throw Refusal.BadInput("There is no such product.");
        var id = Guid.NewGuid().ToString();
        var payload = tokens.Sign(Purpose, ReceiptLife, new() { ["transactionId"] = id, ["productId"] = productId, ["appAccountToken"] = orderId });
        var purchase = new Purchase
        {
            Id = id,
            DeviceId = deviceId,
            ProductId = productId,
            OrderId = orderId,
            Receipt = Json.Write(new Dictionary<string, string> { ["Store"] = "AppleAppStore", ["TransactionID"] = id, ["Payload"] = payload }),
        };
        database.Execute("""
            insert into store_purchase (id, device_id, product_id, order_id, receipt) values (@Id, @DeviceId, @ProductId, @OrderId, @Receipt)
            """, purchase);
        return purchase;
    }

    /// <summary>A purchase that comes from outside the app, on one device or on all.</summary>
    public List<Purchase> SellToAll(string? device, string productId) =>
        [.. database.Query<string>("select id from device where id = coalesce(@device, id)", new { device }).Select(id => Sell(id, productId, ""))];

    public List<Purchase> Unfinished(Device device) =>
        database.Query<Purchase>("select * from store_purchase where device_id = @Id and is_finished = 0", device);

    public void Finish(Device device, string id) =>
        database.Execute("update store_purchase set is_finished = 1 where id = @id and device_id = @device", new { id, device = device.Id });

    /// <summary>Credits what a receipt proves, however often it is shown.</summary>
    public Orders.Order Redeem(Player player, string payload)
    {
        var claims = tokens.Read(Purpose, payload) ?? throw new Refusal(2100, "This receipt is not valid");
        if (orders.Find((string)claims["appAccountToken"]) is not { } order || order.PlayerId != player.Id)
        {
            throw new Refusal(2102, "This receipt belongs to another order");
        }

        if (orders.PackOf(order).StoreProduct != (string)claims["productId"])
            throw new Refusal(2101, "This receipt is for another product");
        if (switches.Current.Receipt != "done")
            return order with { Status = switches.Current.Receipt };

        orders.Complete(order.Id);
        return orders.Find(order.Id)!;
    }
}
