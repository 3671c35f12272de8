using Practice.Control;
using Practice.Offers;
using Practice.Players;
using Practice.Rules;
using Practice.Storage;

namespace Practice.Shop;

/// <summary>Purchases from the first tap to the credit. The wallet is filled before an order is called done.</summary>
public sealed class Orders(Database database, Wallet wallet, PlayerBook players, ShopCatalogue shop, OfferBook offers, SwitchBoard switches, TimeProvider clock)
{
    public static readonly string[] Words =
        ["pending", "authorized", "done", "failed", "expired", "cancelled", "refunded", "rejected", "awaiting_approval"];

    static readonly TimeSpan Life = TimeSpan.FromMinutes(15);
    static readonly TimeSpan Settling = TimeSpan.FromSeconds(1);

    public sealed record Order
    {
        public string Id { get; init; } = "";
        public string PlayerId { get; init; } = "";
        public string PackId { get; init; } = "";
        public string? OfferId { get; init; }
        public int Price { get; init; }
        public string Status { get; init; } = "";
    }

    public Order Place(Player player, string packId, string? offerId) => database.Transaction(() =>
    {
        if (players.IsGuest(player.Id))
            throw new Refusal(1905, "Please sign in to buy something");
        var offer = offerId is null ? null : offers.Get(player.Id, offerId);
        if (offer is { Status: "Purchased" })
            throw new Refusal(2601, "This offer has been taken");
        var pack = offer is null ? shop.Find(packId) : offer.Packs.FirstOrDefault(pack => pack.Id == packId);
        if (pack is not { Price: > 0 })
            throw new Refusal(1901, "There is no such pack");

        EndUnpaid();
        // An offer is sold once: an order that is open is the only one.
        if (offerId is not null && database.First<Order>("select * from purchase where player_id = @Id and offer_id = @offerId and status in ('pending', 'authorized')", new { player.Id, offerId }) is { } open)
            return open;

        var now = clock.GetUtcNow();
        var repeated = database.First<Order>("""
            select * from purchase where player_id = @Id and pack_id = @packId and offer_id is @offerId
              and status = 'pending' and is_opened = 0 and created_at > @since
            """, new { player.Id, packId, offerId, since = (now - Answer.RepeatTime).ToUnixTimeMilliseconds() });
        if (repeated is not null)
            return repeated;

        var id = Guid.NewGuid().ToString();
        database.Execute("""
            insert into purchase (id, player_id, pack_id, offer_id, price, status, created_at)
            values (@id, @playerId, @packId, @offerId, @Price, 'pending', @at)
            """, new { id, playerId = player.Id, packId, offerId, pack.Price, at = now.ToUnixTimeMilliseconds() });
        return Find(id)!;
    });

    public Order? Find(string id)
    {
        EndUnpaid();
        return database.First<Order>("select * from purchase where id = @id", new { id });
    }

    /// <summary>An order that nobody pays expires; one that has been paid for never does.</summary>
    public void EndUnpaid() => database.Execute("update purchase set status = 'expired' where status = 'pending' and created_at < @since",
        new { since = (clock.GetUtcNow() - Life).ToUnixTimeMilliseconds() });

    /// <summary>A stranger's order answers like an unknown one.</summary>
    public Order Get(Player player, string id) =>
        Find(id) is { } order && order.PlayerId == player.Id ? order : throw new Refusal(1900, "There is no such order");

    public Pack PackOf(string packId) => shop.Find(packId)
        ?? offers.Campaigns.SelectMany(campaign => campaign.Packs).First(pack => pack.Id == packId);

    /// <summary>The payment page has been seen. From here on a new tap in the shop is a new order.</summary>
    public async Task<Order?> OpenAsync(string id)
    {
        database.Execute("update purchase set is_opened = 1 where id = @id", new { id });
        if (Find(id) is { Status: "pending" } && switches.Current.Payment != "ask")
            await SettleAsync(id, switches.Current.Payment);
        return Find(id);
    }

    /// <summary>The player has paid: a moment later everything is his.</summary>
    public async Task PayAsync(string id)
    {
        if (!TryMove(id, "pending", "authorized"))
            return;
        await Task.Delay(Settling, clock);
        Complete(id);
    }

    public bool Cancel(string id) => TryMove(id, "pending", "cancelled");

    public bool Decline(string id) => TryMove(id, "pending", "failed");

    /// <summary>Only for what has been paid; then it does not matter what became of the order meanwhile.</summary>
    public void Complete(string id) => database.Transaction(() =>
    {
        if (Find(id) is not { Status: not ("done" or "refunded") } order)
            return;
        foreach (var (code, quantity) in PackOf(order.PackId).Items)
            wallet.Give(order.PlayerId, Reason(id), code, quantity);
        database.Execute("update player set has_deposited = 1 where id = @PlayerId", order);
        database.Execute("update purchase set status = 'done' where id = @id", new { id });
    });

    /// <summary>Sets any status from outside, with what it means for the wallet.</summary>
    public async Task SettleAsync(string id, string status)
    {
        if (!Words.Contains(status))
            throw Refusal.BadInput($"No order can be \"{status}\".");
        switch (status)
        {
            case "done":
                Complete(id);
                break;
            case "authorized":
                await PayAsync(id);
                break;
            case "refunded":
                database.Transaction(() =>
                {
                    wallet.Refund(Find(id)?.PlayerId ?? "", Reason(id));
                    database.Execute("update purchase set status = 'refunded' where id = @id", new { id });
                });
                break;
            default:
                // What has been credited can only be refunded.
                database.Execute("update purchase set status = @status where id = @id and status not in ('done', 'refunded')", new { id, status });
                break;
        }
    }

    /// <summary>Whoever had paid when the server stopped gets his things now.</summary>
    public void CompleteAllPaid()
    {
        foreach (var id in database.Query<string>("select id from purchase where status = 'authorized'"))
            Complete(id);
    }

    bool TryMove(string id, string from, string to) =>
        Find(id) is not null && database.Execute("update purchase set status = @to where id = @id and status = @from", new { id, from, to }) > 0;

    static string Reason(string id) => $"order {id}";
}
