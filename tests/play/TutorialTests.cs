/*
 * Plays a new player's way through the tutorials against the real back end, closing the app at one
 * step after another to check that an unfinished tutorial comes back. CloseAt waits for a step and
 * starts the app again; Belongings reads the wallet on the server, and the comparison with the
 * first reading shows that the interrupted tutorials paid out once. Dispose resets the shared back
 * end, so the next test starts without this player.
 */
using Practice.Players;
using Xunit;

namespace Play.Tests;

/// <summary>A new player's tutorials with the real back end behind them.</summary>
public sealed class TutorialTests(BackEnd backEnd) : IDisposable
{
    readonly AutomaticPlayer player = new(backEnd);

    public void Dispose()
    {
        player.Dispose();
        backEnd.Reset();
    }

    [Fact]
    public void Whoever_closes_the_game_in_a_tutorial_is_offered_it_again_until_its_prize_is_his()
    {
        player.AnswerPermissions();
        player.StartApp();
        player.Tap("splash_guest");
        player.Tap("policy_confirm");
        player.Until(() => player.CanTap("splash_next"), "a nickname");
        var before = Belongings();
        player.Tap("splash_next");

        CloseAt("the lobby of the practice match", () => player.CanTap("tutorial_skip"));
        CloseAt("the match itself", () => player.Sees("tutorial_tap_to_continue"));
        player.Until(() => player.CanTap("tutorial_skip"), "the practice match from its beginning");
        player.PlayPracticeMatch();
        player.StartApp();

        CloseAt("the player's money", () => player.Sees("tutorial_cash_mascot_balance"));
        CloseAt("the next word about it", () => player.Sees("tutorial_cash_mascot_balance") && player.GoOn());
        for (var word = 1; word <= 3; word++)
            player.Until(player.GoOn, "a word about money");

        CloseAt("the free booster", () => player.Sees("tutorial_booster_unlocked"));
        player.Until(() => player.Sees("tutorial_booster_unlocked"), "the free booster again");
        player.Tap("shared_claim");
        CloseAt("where it is", () => player.Sees("tutorial_booster_inventory"));
        // Gifts wait for every tutorial.
        player.Until(() => player.Sees("Week of gifts"), "the gift of the day");
        // Unchanged items give a difference ending in a space and a zero and drop out, while "GEMS
        // 50000" stays. A prize paid twice would show here as a doubled number.
        Assert.Equal(["FREEZE 1", "GEMS 50000"], Belongings().Select(one => $"{one.Key} {one.Value - before.GetValueOrDefault(one.Key)}").Where(one => !one.EndsWith(" 0", StringComparison.Ordinal)).Order());
    }

    void CloseAt(string step, Func<bool> isThere)
    {
        player.Until(isThere, step);
        player.StartApp();
    }

    /// <summary>
    /// The last player in the book is taken as the one under test, so nobody else may be created
    /// meanwhile.
    /// </summary>
    Dictionary<string, int> Belongings() => backEnd.Server.Get<Wallet>().All(backEnd.Server.Get<PlayerBook>().All()[^1].Id);
}
