using Practice.Storage;

namespace Practice.Players;

/// <summary>
/// What players own, money and things alike, as a ledger. A balance is the sum of its rows; the reason of a row
/// ("stake m-7f") makes sure that a repeated call, or one cut off half-way, books it once.
/// </summary>
public sealed class Wallet(Database database, TimeProvider clock)
{
    public const string Cash = "CASH", BonusCash = "BONUS_CASH", Gems = "GEMS";

    /// <summary>Of one thing nobody owns more: two sums of it still fit into the numbers that apps read.</summary>
    public const int Most = 1_000_000_000;

    public int Count(string playerId, string code) =>
        database.First<int>("select coalesce(sum(quantity), 0) from ledger where player_id = @playerId and code = @code", new { playerId, code });

    /// <summary>What there is to play with in one of the two currencies of games.</summary>
    public int Funds(string playerId, string currency) =>
        currency == "gems" ? Count(playerId, Gems) : Count(playerId, Cash) + Count(playerId, BonusCash);

    public Dictionary<string, int> All(string playerId) =>
        database.Query<(string Code, int Quantity)>("select code, sum(quantity) from ledger where player_id = @playerId group by code", new { playerId })
            .ToDictionary(row => row.Code, row => row.Quantity);

    public void Give(string playerId, string reason, string code, int quantity) => database.Execute("""
        insert into ledger (player_id, reason, code, quantity, at)
        select @playerId, @reason, @code, min(@quantity, max(0, @Most - coalesce(sum(quantity), 0))), @at
        from ledger where player_id = @playerId and code = @code
        on conflict do nothing
        """, new { playerId, reason, code, quantity, Most, at = clock.GetUtcNow().ToUnixTimeMilliseconds() });

    /// <summary>False, and nothing taken, when there is too little. Booked before under this reason: true.</summary>
    public bool Take(string playerId, string reason, string code, int quantity) => database.Transaction(() =>
    {
        if (BookedAt(playerId, reason) is not null)
            return true;
        if (Count(playerId, code) < quantity)
            return false;
        Give(playerId, reason, code, -quantity);
        return true;
    });

    /// <summary>Bonus cash goes first, because only cash can be taken out.</summary>
    public bool Pay(string playerId, string reason, string currency, int amount) =>
        currency == "gems" ? Take(playerId, reason, Gems, amount) : database.Transaction(() =>
        {
            if (BookedAt(playerId, reason) is not null)
                return true;
            if (Funds(playerId, currency) < amount)
                return false;
            var bonus = Math.Min(amount, Count(playerId, BonusCash));
            if (bonus > 0)
                Give(playerId, reason, BonusCash, -bonus);
            if (amount > bonus)
                Give(playerId, reason, Cash, bonus - amount);
            return true;
        });

    /// <summary>Gives back what was taken for a reason and all that belongs to it, to where it came from, once.</summary>
    public void Refund(string playerId, string reason) => database.Execute("""
        insert into ledger (player_id, reason, code, quantity, at)
        select player_id, 'refund ' || reason, code, -quantity, @at from ledger where player_id = @playerId and (reason = @reason or reason like @reason || ' %')
        on conflict do nothing
        """, new { playerId, reason, at = clock.GetUtcNow().ToUnixTimeMilliseconds() });

    public DateTimeOffset? BookedAt(string playerId, string reason) =>
        database.First<long?>("select min(at) from ledger where player_id = @playerId and reason = @reason", new { playerId, reason }) is { } at
            ? DateTimeOffset.FromUnixTimeMilliseconds(at) : null;
}
