/*
 * Works out how many of each booster a player may still use in a match, and uses them up. The
 * limit comes from the count on his seat, his inventory and his level. Use asks Of first, then the
 * stakes, and raises the seat's count only when both agree.
 */
using Practice.Items;
using Practice.Levels;
using Practice.Players;

namespace Practice.Matches;

/// <summary>What a player may still use of his boosters in a match.</summary>
public sealed class Boosters(ItemCatalogue items, Wallet wallet, PlayerBook players, Stakes stakes)
{
    const int MostPerMatch = 2;

    public const string ExtraGrab = "EXTRA_GRAB", DoubleGrab = "NEXT_GRAB_MULTIPLIER", TimeOff = "TIME_OFF", Freeze = "FREEZE", InkSplash = "INK_SPLASH";

    public sealed record State(string Code, string Status, bool Available, int TotalUsedInGame, int TotalLeftInGame, int TotalInInventory);

    readonly string[] codes = [.. items.All.Where(item => item.Group == "booster").Select(item => item.Code)];

    public bool Exists(string code) => codes.Contains(code);

    public State[] Of(Seat seat)
    {
        // Other seats have no inventory to look up, so all is locked.
        if (seat is not PlayerSeat player)
            return [.. codes.Select(code => new State(code, "locked", false, 0, 0, 0))];

        var owned = wallet.All(seat.Id);
        var isUnlocked = Level.At(players.Find(seat.Id)?.Xp ?? 0).Number >= Level.Boosters;
        // With one used and five owned, min(2 - 1, 5) leaves 1.
        return
        [
            .. from code in codes
               let used = player.UsedBoosters.GetValueOrDefault(code)
               let inventory = owned.GetValueOrDefault(code)
               let left = Math.Min(MostPerMatch - used, inventory)
               select new State(code, isUnlocked ? "unlocked" : "locked", isUnlocked && left > 0, used, left, inventory),
        ];
    }

    /// <summary>Takes one out of the inventory; false when none may be used.</summary>
    public bool Use(PlayerSeat seat, string matchId, string code)
    {
        var used = seat.UsedBoosters.GetValueOrDefault(code);
        // Single throws on a code outside the catalogue, so callers must ask Exists first.
        if (!Of(seat).Single(state => state.Code == code).Available || !stakes.Use(seat.Id, matchId, code, used))
            return false;
        seat.UsedBoosters[code] = used + 1;
        return true;
    }
}
