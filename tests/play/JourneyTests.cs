/*
 * Claims rewards on the trophy road while requests are dropped or the app is killed, and checks by
 * the gems shown that each counts once. The test sets switches on the shared back end, taps as a
 * player would and waits for what the screen says. Dispose ends the app before it resets the back
 * end.
 */
using Xunit;

namespace Play.Tests;

/// <summary>The trophy road with the real back end behind it.</summary>
public sealed class JourneyTests(BackEnd backEnd) : IDisposable
{
    readonly AutomaticPlayer player = AutomaticPlayer.InArena(backEnd);

    public void Dispose()
    {
        player.Dispose();
        backEnd.Reset();
    }

    [Fact]
    public void Each_level_brings_its_reward_once_whatever_is_lost_on_the_way()
    {
        OpenRoad();
        backEnd.Switch(new { faults = new[] { new { on = "POST /api/level/trophy-road/claim", drop = true, times = 4 } } });
        player.Tap("shared_claim");
        player.Tap("shared_ok");
        player.Pass(15);
        player.Tap("shared_claim");
        player.Until(() => player.Sees("journey_claimed") && player.Sees("550"), "the gems of the first level, once");

        backEnd.Switch(new { players = new Dictionary<string, object> { [player.Nickname] = new { level = 4 } } });
        player.StartApp();
        player.GoToArena();
        OpenRoad();
        player.Tap("shared_claim");
        // The player kills the app before he has seen what became of it.
        player.StartApp();
        player.GoToArena();
        OpenRoad();
        // The claim may or may not have arrived before the kill, so the button is tapped only
        // where it still stands.
        player.Until(
            () =>
            {
                if (player.CanTap("shared_claim"))
                    player.Tap("shared_claim");
                return player.Sees("600");
            },
            "the gems of the fourth level");
        player.Pass(3);
        Assert.False(player.CanTap("shared_claim"));
    }

    /// <summary>
    /// Needs the arena open and a reward unclaimed, or a wait runs out.
    /// </summary>
    void OpenRoad()
    {
        player.Tap("journey_menu_tab_journey");
        player.Tap("journey_trophy_road_title");
        player.Until(() => player.CanTap("shared_claim"), "a reward waits");
    }
}
