/*
 * Pays cash out of a player's wallet and keeps each withdrawal as a row whose status tells how far
 * it is. Start checks the request, takes the cash and inserts a pending row, all in one
 * transaction. From there ConfirmAsync and Cancel go through TryMove, which changes a status only
 * from an expected one and refunds the cash on an unhappy end. CompleteConfirmed instead updates
 * every authorized row at once.
 */
using Practice.Identity;
using Practice.Players;
using Practice.Rules;
using Practice.Shop;
using Practice.Storage;

namespace Practice.Withdrawals;

/// <summary>Cash on its way out. It leaves the wallet at once, and comes back if anything goes wrong.</summary>
public sealed class WithdrawalDesk(Database database, Wallet wallet, Checkpoints identity, TimeProvider clock)
{
    const int Minimum = 1000, DailyMaximum = 50_000, MonthlyMaximum = 200_000;
    static readonly TimeSpan Settling = TimeSpan.FromSeconds(1);

    public sealed record Withdrawal
    {
        public string Id { get; init; } = "";
        public string PlayerId { get; init; } = "";
        public int Amount { get; init; }
        public string Status { get; init; } = "";
        public bool IsOpened { get; init; }
        public long CreatedAt { get; init; }

        /// <summary>
        /// An open withdrawal keeps Start from making another. One that awaits approval is not
        /// open, though LimitsOf counts its amount.
        /// </summary>
        public bool IsOpen => Status is "pending" or "authorized";
    }

    public sealed record Limits(int MinAmount, int DailyMax, int MonthlyMax, int DailyRemaining, int MonthlyRemaining);

    public Limits LimitsOf(string playerId)
    {
        // Days and months begin at midnight UTC. On the 17th, AddDays(1 - 17) goes back 16 days to
        // the 1st.
        var today = clock.GetUtcNow().UtcDateTime.Date;
        return new Limits(Minimum, DailyMaximum, MonthlyMaximum,
            Math.Max(0, DailyMaximum - TakenSince(today)), Math.Max(0, MonthlyMaximum - TakenSince(today.AddDays(1 - today.Day))));

        // Cancelled and failed withdrawals are left out of the sum, so their amounts are free
        // again. With no rows the sum would be null, hence the coalesce.
        int TakenSince(DateTime start) => database.First<int>("""
            select coalesce(sum(amount), 0) from withdrawal where player_id = @playerId and created_at >= @since
              and status in ('pending', 'authorized', 'awaiting_approval', 'done')
            """, new { playerId, since = new DateTimeOffset(start, TimeSpan.Zero).ToUnixTimeMilliseconds() });
    }

    public Withdrawal Start(Player player, int amount) => database.Transaction(() =>
    {
        var now = clock.GetUtcNow().ToUnixTimeMilliseconds();
        // A request repeated within RepeatTime for the same amount gets the open withdrawal back,
        // so the cash is not taken twice. Once it is opened, or with another amount, it is
        // refused.
        if (Active(player.Id) is { } open)
        {
            return open.Amount == amount && !open.IsOpened && now - open.CreatedAt <= Answer.RepeatTime.TotalMilliseconds
                ? open
                : throw new Refusal(2202, "Another withdrawal is on its way");
        }

        var limits = LimitsOf(player.Id);
        var cash = wallet.Count(player.Id, Wallet.Cash);
        // The first matching arm wins, so the order decides which code the player sees: 500 asked
        // with 300 in the wallet gives 2204, not 2205.
        var refusal = amount switch
        {
            <= 0 => 2211,
            _ when !identity.IsVerified(player.Id) => 2414,
            _ when !player.HasDeposited => 2210,
            _ when cash <= 0 => 2203,
            < Minimum => 2204,
            _ when amount > cash => 2205,
            _ when amount > limits.DailyRemaining => 2206,
            _ when amount > limits.MonthlyRemaining => 2207,
            _ => 0,
        };
        if (refusal != 0)
            throw new Refusal(refusal, "This amount cannot be taken out");

        var id = Guid.NewGuid().ToString();
        wallet.Take(player.Id, Reason(id), Wallet.Cash, amount);
        database.Execute("insert into withdrawal (id, player_id, amount, status, created_at) values (@id, @playerId, @amount, 'pending', @now)",
            new { id, playerId = player.Id, amount, now });
        // Read back from the table because the insert leaves is_opened to the column's default.
        return Find(id)!;
    });

    public Withdrawal? Active(string playerId) => database.Query<Withdrawal>(
        "select * from withdrawal where player_id = @playerId order by created_at desc", new { playerId }).Find(one => one.IsOpen);

    public Withdrawal? Find(string id) => database.First<Withdrawal>("select * from withdrawal where id = @id", new { id });

    /// <summary>
    /// Another player's withdrawal gets the same refusal as an unknown id, so the answer does not
    /// tell that it exists.
    /// </summary>
    public Withdrawal Get(Player player, string id) =>
        Find(id) is { } found && found.PlayerId == player.Id ? found : throw new Refusal(2200, "There is no such withdrawal");

    public void MarkOpened(string id) => database.Execute("update withdrawal set is_opened = 1 where id = @id", new { id });

    /// <summary>A moment after the player has confirmed, the money is out.</summary>
    public async Task ConfirmAsync(string id)
    {
        // Only one call can move it on from pending; a repeated confirmation, or one after a
        // cancellation, ends here.
        if (!TryMove(id, "authorized", "pending"))
            return;
        await Task.Delay(Settling, clock);
        TryMove(id, "done", "authorized");
    }

    /// <summary>False when it has gone too far for that.</summary>
    public bool Cancel(string id) => TryMove(id, "cancelled", "pending");

    /// <summary>Moves a withdrawal on from one of the given states; on an unhappy end the cash comes back.</summary>
    public bool TryMove(string id, string to, params string[] from) => database.Transaction(() =>
    {
        if (!Orders.Words.Contains(to))
            throw Refusal.BadInput($"No withdrawal can be \"{to}\".");
        // The check of the old status also keeps the refund from running twice: a second Cancel
        // finds "cancelled" instead of "pending" and returns false.
        if (Find(id) is not { } withdrawal || !from.Contains(withdrawal.Status))
            return false;
        database.Execute("update withdrawal set status = @to where id = @id", new { id, to });
        if (to is "failed" or "expired" or "cancelled" or "refunded" or "rejected")
            wallet.Refund(withdrawal.PlayerId, Reason(id));
        return true;
    });

    /// <summary>What was confirmed when the server stopped is out by now.</summary>
    public void CompleteConfirmed() => database.Execute("update withdrawal set status = 'done' where status = 'authorized'");

    /// <summary>
    /// Take and Refund must get the same text, since Refund is told no amount.
    /// </summary>
    static string Reason(string id) => $"withdrawal {id}";
}
