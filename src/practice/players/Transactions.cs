using Practice.Shop;
using Practice.Storage;

namespace Practice.Players;

/// <summary>Real money in and out, newest first.</summary>
public sealed class Transactions(Database database, Orders orders)
{
    sealed record Row
    {
        public string Id { get; init; } = "";
        public string Type { get; init; } = "";
        public int Amount { get; init; }
        public string Status { get; init; } = "";
        public long CreatedAt { get; init; }
    }

    public object[] Of(string playerId)
    {
        orders.EndUnpaid();
        var rows = database.Query<Row>("""
            select id, 'deposit' as type, price as amount, status, created_at from purchase where player_id = @playerId
            union all select id, 'withdrawal', amount, status, created_at from withdrawal where player_id = @playerId
            order by created_at desc
            """, new { playerId });
        return
        [
            .. from row in rows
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
