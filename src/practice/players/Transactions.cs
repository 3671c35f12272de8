using Practice.Shop;
using Practice.Storage;

namespace Practice.Players;

/// <summary>What a player has paid in or taken out, newest first.</summary>
public sealed class Transactions(Database database, Orders orders)
{
    sealed record Row
    {
        public string Id { get; init; } = "";
        public string Type { get; init; } = "";
        public string? PackId { get; init; }
        public int Amount { get; init; }
        public string Status { get; init; } = "";
        public long CreatedAt { get; init; }
    }

    public object[] Of(string playerId)
    {
        // The app shows every deposit as money that has come: one that was called off, or paid for boosters alone, is none.
        // It would show a cancelled withdrawal as one that failed.
        var rows = database.Query<Row>("""
            select id, 'deposit' as type, pack_id, price as amount, status, created_at from purchase where player_id = @playerId and status = 'done'
            union all select id, 'withdrawal', null, amount, status, created_at from withdrawal
                where player_id = @playerId and status <> 'cancelled'
            order by created_at desc
            """, new { playerId });
        return
        [
            .. from row in rows
               where row.PackId is null || orders.PackOf(row.PackId).Items.ContainsKey(Wallet.Cash)
               select new
               {
                   transaction_id = row.Id,
                   transaction_type = row.Type,
                   created_at = DateTimeOffset.FromUnixTimeMilliseconds(row.CreatedAt),
                   row.Amount,
                   Currency = "USD",
                   Status = Told(row.Status),
               },
        ];
    }

    // The list knows fewer words than an order does.
    static string Told(string status) => status switch
    {
        "pending" or "authorized" or "awaiting_approval" => "pending",
        "done" => "approved",
        "rejected" or "refunded" => "denied",
        _ => "failed",
    };
}
