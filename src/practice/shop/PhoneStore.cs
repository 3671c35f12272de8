/*
 * Plays the phone's own store on top of the orders. Sell stores a purchase with a signed receipt;
 * the app finds it through Unfinished, shows the receipt to Redeem, which credits the order, and
 * takes the purchase off the list with Finish. Selling alone credits nothing. SellLater begins the
 * same path from outside the app.
 */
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

        /// <summary>
        /// The order id travels as AccountToken, and comes back to Sell under that name when the
        /// app buys.
        /// </summary>
        public object Shown => new { TransactionId = Id, ProductId, AccountToken = OrderId, Receipt };
    }

    /// <summary>
    /// Looks only through the shop's sections, so a product has to be listed there before Sell
    /// accepts it.
    /// </summary>
    public Pack? Find(string productId) => shop.Sections.SelectMany(section => section.Packs).FirstOrDefault(pack => pack.StoreProduct == productId);

    /// <summary>Once for each order, however often the player's "Pay" arrives.</summary>
    public Purchase Sell(string deviceId, string productId, string orderId) => database.Transaction(() =>
    {
        if (Find(productId) is null)
            throw Refusal.BadInput("There is no such product.");
        // The order id is the key: a repeated sale returns the stored purchase with its first
        // receipt. Check and insert share a transaction.
        if (database.First<Purchase>("select * from store_purchase where order_id = @orderId", new { orderId }) is { } sold)
            return sold;
        var id = Guid.NewGuid().ToString();
        // Redeem reads the order id and product id back from this payload, under the same purpose,
        // so names and purpose must match there.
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
    });

    /// <summary>Pays for an order from outside the app, on the device where its player is.</summary>
    public Purchase SellLater(string orderId)
    {
        // An order for a pack without a store product is refused like an unknown one.
        if (orders.Find(orderId) is not { } order || orders.PackOf(order.PackId).StoreProduct is not { } product)
            throw Refusal.BadInput("The store knows no such order.");
        var device = database.First<string>("select device.id from device join identity on identity.user_id = device.user_id where player_id = @PlayerId", order);
        return Sell(device ?? throw Refusal.BadInput("Its player is on no device."), product, orderId);
    }

    public List<Purchase> Unfinished(Device device) =>
        database.Query<Purchase>("select * from store_purchase where device_id = @Id and is_finished = 0", device);

    /// <summary>
    /// The device is part of the condition, so an id from another device changes nothing. The row
    /// stays, and Sell still finds it for its order.
    /// </summary>
    public void Finish(Device device, string id) =>
        database.Execute("update store_purchase set is_finished = 1 where id = @id and device_id = @device", new { id, device = device.Id });

    /// <summary>Credits what a receipt proves, however often it is shown.</summary>
    public Orders.Order Redeem(Player player, string payload)
    {
        var claims = tokens.Read(Purpose, payload) ?? throw new Refusal(2100, "This receipt is not valid");
        // Unknown orders and those of other players get the same refusal.
        if (orders.Find((string)claims["appAccountToken"]) is not { } order || order.PlayerId != player.Id)
        {
            throw new Refusal(2102, "This receipt belongs to another order");
        }

        if (orders.PackOf(order.PackId).StoreProduct != (string)claims["productId"])
            throw new Refusal(2101, "This receipt is for another product");
        // Any other setting is only reported: the status is changed on a copy, and nothing is
        // stored or credited.
        if (switches.Current.Receipt != "done")
            return order with { Status = switches.Current.Receipt };

        // Complete does nothing for an order already done or refunded, which makes a repeated
        // receipt harmless to the wallet. An order that expired meanwhile is still credited.
        orders.Complete(order.Id);
        return orders.Find(order.Id)!;
    }
}
