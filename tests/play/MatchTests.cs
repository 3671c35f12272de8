/*
 * Plays matches through the app's own screen while the back end is told to cut the video, drop the
 * socket, lose the machine or end the match. Each test starts with a player in the arena, brings
 * about one happening, and waits until the screen shows that the match goes on or how it ended.
 * The back end and its clock are shared with other tests, so Dispose puts both back.
 */
using System.Net.Http.Json;
using System.Text.Json;
using Practice.Tests;
using Xunit;

namespace Play.Tests;

/// <summary>Whole matches with the machine's live picture. Whatever breaks on the way, they go on or end with a clear word.</summary>
public sealed class MatchTests : IDisposable
{
    readonly BackEnd backEnd;
    readonly AutomaticPlayer player;

    public MatchTests(BackEnd backEnd)
    {
        this.backEnd = backEnd;
        player = AutomaticPlayer.InArena(backEnd);
    }

    public void Dispose()
    {
        // The app ends first, so that it doesn't meet a back end that is being reset.
        player.Dispose();
        backEnd.Server.Clock.Speed = AutomaticPlayer.Speed;
        backEnd.Reset();
    }

    [Fact]
    public void A_match_leads_from_the_arena_to_its_results_and_back()
    {
        player.EnterMatch();
        player.PlayToTheEnd();
        player.Tap("match_exit");
        player.Until(() => player.IsInArena, "the arena is open");
    }

    [Fact]
    public void The_claw_obeys_while_the_picture_is_away_and_is_seen_again()
    {
        player.EnterMatch();
        // Video knows no other pace.
        backEnd.Server.Clock.Speed = 1;
        backEnd.Do(new { @do = "cut-video", how = "packets", seconds = 5 });
        // The grab must be counted although no picture comes. The still image is read after it,
        // and any pixel that differs later shows that the video is back.
        player.Grab();
        var frozen = AutomaticPlayer.Video!.ReadPixels();
        player.Steer(0.5);
        player.Until(() => AutomaticPlayer.Video is { } video && !video.ReadPixels().SequenceEqual(frozen), "the picture moves");
    }

    [Fact]
    public void A_connection_lost_in_the_middle_of_a_command_is_told_of_and_gives_the_claw_back()
    {
        player.EnterMatch();
        AutomaticPlayer.HoldArrow();
        player.Pass(0.5);
        // The arrow is still held down when the socket goes, so the cut falls into the middle of
        // steering.
        Do("cut-socket", seconds: 3);
        player.Until(() => player.Sees("network_connection_issue"), "a word over the dead buttons");
        Assert.False(player.CanSteer);
        TestInput.Release();
        player.Until(() => player.CanSteer, "the claw is back");
        GoesOn();
    }

    [Fact]
    public void A_lost_machine_ends_the_match_with_a_word()
    {
        player.EnterMatch();
        Do("machine-unavailable");
        player.Until(() => player.Sees("match_entry_back"), "a word of explanation");
        player.Tap("popup_okay");
        player.Until(() => player.IsInArena, "the arena is open");
    }

    [Fact]
    public void An_opponent_who_leaves_takes_nobody_with_him()
    {
        // With the back end's opponents at 0, the one who leaves is the test's own. He enters
        // first, so the player comes to a match that already has somebody in it.
        backEnd.Switch(new { opponents = 0 });
        var opponent = BackEnd.Wait(() => TestPlayer.StartAsync(backEnd.Server));
        BackEnd.Wait(() => opponent.EnterAsync("cash-classic", 100));
        player.EnterMatch();
        BackEnd.Wait(() => opponent.SayAsync("match:leave", new { }));
        GoesOn();
        BackEnd.Wait(async () => await opponent.DisposeAsync());
    }

    [Theory]
    [InlineData("in the lobby")]
    [InlineData("at the machine")]
    [InlineData("after the end")]
    public void Whoever_closes_the_app_finds_his_match_at_the_next_start(string moment)
    {
        player.Tap("PLAY");
        // In the lobby the claw can't be steered yet, so that case waits for a text instead.
        player.Until(() => moment == "in the lobby" ? player.Sees("match_everybody_here") : player.CanSteer, moment);
        // Before the start the others wait no longer than 10 s for him.
        backEnd.Server.Clock.Speed = moment == "in the lobby" ? 1 : AutomaticPlayer.Speed;
        player.EndApp();
        // The match ends while the app is closed. The app starts again only when the back end
        // lists no match, so it can't find this one still running.
        if (moment == "after the end")
        {
            Do("end-match");
            BackEnd.Wait(() => Poll.UntilAsync(
                () => backEnd.Server.Http.GetFromJsonAsync<JsonElement>("/practice/control"), state => state.GetProperty("matches").GetArrayLength() == 0));
        }

        player.StartApp();
        backEnd.Server.Clock.Speed = AutomaticPlayer.Speed;
        player.Until(() => moment == "after the end" ? player.CanTap("match_exit") : player.CanSteer, "the match, or how it ended");
    }

    /// <summary>
    /// Shows that the match is alive by one more grab, then ends it by order, which spares playing
    /// it out.
    /// </summary>
    void GoesOn()
    {
        player.Grab();
        Do("end-match");
        player.Until(() => player.HasResults, "the results");
    }

    /// <summary>
    /// Names the player so that the back end can tell who is meant. A happening that has no length
    /// leaves the seconds at 0.
    /// </summary>
    void Do(string happening, int seconds = 0) => backEnd.Do(new { @do = happening, player = player.Nickname, seconds });
}
