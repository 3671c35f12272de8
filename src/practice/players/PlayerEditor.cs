/*
 * Writes the wanted values of a PlayerChange in one transaction. Absent fields reach the update as
 * null, and coalesce then keeps the column. Balances cannot be overwritten, because they are sums
 * of ledger rows, so Set books the difference that leads to the wanted amount.
 */
using Practice.Identity;
using Practice.Storage;

namespace Practice.Players;

/// <summary>Brings players into a wanted state, past all the rules of the game.</summary>
public sealed class PlayerEditor(Database database, Wallet wallet, Checkpoints checkpoints)
{
    public void Apply(string playerId, PlayerChange change) => database.Transaction(() =>
    {
        var start = change.Level is { } level ? Levels.Level.StartOf(Math.Clamp(level, 1, Levels.Level.Top)) : 0;
        // Xp counts from the start of Level if both are given and from 0 if Level is absent; Level
        // alone gives its first point. With neither, null leaves the column as it is. The sum is
        // made in long, so it cannot overflow before it is clamped.
        var points = change is { Level: null, Xp: null } ? null : (long?)Math.Clamp((long)start + (change.Xp ?? 0), 0, Wallet.Most);
        database.Execute("""
            update player set nickname = coalesce(@Nickname, nickname), is_suspended = coalesce(@Suspended, is_suspended),
              xp = coalesce(@points, xp), has_deposited = coalesce(@Deposited, has_deposited) where id = @playerId
            """, new { change.Nickname, change.Suspended, change.Deposited, points, playerId });
        Set(playerId, Wallet.Cash, change.Cash);
        Set(playerId, Wallet.BonusCash, change.BonusCash);
        Set(playerId, Wallet.Gems, change.Gems);
        // Absent is neither false nor true, so the checkpoints then stay untouched.
        if (change.Verified == false)
            checkpoints.Forget(playerId);
        if (change.Verified == true)
        {
            checkpoints.Set(playerId, Checkpoints.BirthDate, "completed", "1990-01-01");
            checkpoints.Set(playerId, Checkpoints.Phone, "completed");
            checkpoints.Set(playerId, Checkpoints.Data, "completed");
        }

        foreach (var (type, status) in change.Ftue)
        {
            database.Execute("insert into tutorial (player_id, type, status) values (@playerId, @type, @status) on conflict do update set status = @status",
                new { playerId, type, status });
        }
    });

    void Set(string playerId, string code, int? wanted)
    {
        // An absent amount makes the difference null, and nothing is booked. Wanted 500 with 200
        // there books 300; wanted 0 books -200.
        if (wanted - wallet.Count(playerId, code) is { } difference and not 0)
        {
            // The Guid makes each reason new; with a fixed one, a second edit could be dropped as
            // booked before.
            wallet.Give(playerId, $"tester {Guid.NewGuid()}", code, difference);
        }
    }
}
