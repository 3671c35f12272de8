/*
 * Plays matches over the socket against a practice server, from the entry and the queue through
 * payment and confirmation to the result and the prize. A test sets the switches first, lets its
 * players enter, and then sends commands with SayAsync and waits for messages with HearAsync. The
 * server's clock is the main tool: it is stopped to hold a queue, slowed to act within a short
 * moment, and sped up or moved to get past a wait. Money is checked against a new player's 50000
 * gems and a stake of 500.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Practice.Matches;
using Practice.Players;
using Xunit;

namespace Practice.Tests;

public class MatchTests
{
    /// <summary>
    /// The server's seconds per real second, so that a wait of 10 s takes one. Some tests leave
    /// this pace for a while and must return to it, or the following waits take too long.
    /// </summary>
    const double Speed = 10;

    [Fact]
    public async Task A_match_runs_from_the_queue_to_the_prize()
    {
        await using var server = await TestServer.StartAsync(Speed);
        // More than luck brings the others.
        await server.SwitchAsync(new { grabSuccess = new[] { "white", null, "white", "white", "white" } });
        await using var player = await TestPlayer.StartAsync(server);
        Assert.Equal("IDLE", (await player.HearAsync("match:state")).GetProperty("status").GetString());

        var queueId = await player.EnterAsync();
        Assert.Single((await player.HearAsync("queue:update")).GetProperty("players").EnumerateArray());
        var ready = await player.HearAsync("queue:ready");
        // The player was alone in the queue at first; the two others who fill it to three are
        // simulated.
        Assert.Equal((queueId, 3), (ready.GetProperty("queueId").GetString(), ready.GetProperty("players").GetArrayLength()));
        await player.HearAsync("queue:confirm");
        // The stake is gone once the confirmation is there: 50000 - 500 = 49500.
        Assert.Equal(49500, await player.App.BalanceAsync("gems"));

        Assert.StartsWith("ws://", (await player.HearAsync("queue:machines:assigned")).GetProperty("stream").GetProperty("url").GetString());
        // Whoever is ready is not waited for: at this pace that would take longer than the player listens.
        server.Clock.Speed = 1;
        var started = await HearStartAsync(server, player);
        Assert.Equal(5, started.GetProperty("participants")[0].GetProperty("grabsRemaining").GetInt32());

        for (var grab = 1; grab <= 5; grab++)
        {
            // The claw still drops when the next command comes, and is soon back all the same.
            server.Clock.Speed = 1;
            // At the slow pace the claw is still dropping when "left" arrives, which is what the
            // busy answer needs. Returning to the fast pace afterwards lets the round end soon.
            Assert.False(HasError(await player.SayAsync("machine:start")));
            Assert.False(HasError(await ControlAsync(player, "right")));
            Assert.False(HasError(await ControlAsync(player, "catch")));
            Assert.Equal("The claw is busy", (await ControlAsync(player, "left")).GetProperty("error").GetString());
            server.Clock.Speed = Speed;
            var end = await player.HearAsync("round-end");
            // The count goes down with every drop, also with the one that catches nothing: 4 after
            // the first, 0 after the fifth.
            Assert.Equal(5 - grab, end.GetProperty("view").GetProperty("grabsRemaining").GetInt32());
        }

        var result = await player.HearAsync("match:ended");
        // Four of the five grabs succeed at 9 points each, which makes 36. Single finds the player
        // by that score, so it fails too if an opponent happens to reach the same.
        var own = result.GetProperty("participants").EnumerateArray().Single(one => one.GetProperty("score").GetInt32() == 4 * 9);
        Assert.Equal(1, own.GetProperty("position").GetInt32());
        Assert.Equal(40, result.GetProperty("levelProgression").GetProperty("after").GetProperty("xp").GetInt32());
        Assert.Equal(49500 + 1200, await player.App.BalanceAsync("gems"));
        Assert.Equal(1, (await player.App.CallAsync("GET", "/api/games/history")).GetProperty("total").GetInt32());
    }

    [Fact]
    public async Task The_claw_is_kind_in_the_first_three_matches_after_the_tutorial()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await server.SwitchAsync(new { joinSeconds = new[] { 0, 0 } });
        await using var player = await TestPlayer.StartAsync(server);
        // The tutorial is reported as finished before the first entry, so that the matches below
        // are those that count.
        await player.App.CallAsync("POST", "/api/ftue", new { type = "general", status = "finished" });
        var id = (await player.App.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        var isKind = new List<bool>();
        for (var match = 0; match < 4; match++)
        {
            await player.EnterAsync();
            await player.HearAsync("match:started");
            // The seat is looked at while the match is on, as the app is not told of this. The
            // match is then ended by command, since playing four in full would take long.
            server.Get<Arcade>().With(id, (_, seat) => isKind.Add(seat.IsBeginner));
            await server.DoAsync(new { @do = "end-match", player = id });
            await player.HearAsync("match:ended");
        }
        Assert.Equal([true, true, true, false], isKind);
    }

    [Fact]
    public async Task A_stake_comes_back_once_when_a_restart_cuts_the_match_off()
    {
        await using var server = await TestServer.StartAsync(Speed);
        // The player is disposed by hand further down, before the restart, and therefore not by
        // "await using".
        var player = await TestPlayer.StartAsync(server, "google", "robin");
        var playerId = (await player.App.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        await player.EnterAsync();
        await HearStartAsync(server, player);
        await player.SayAsync("booster:use", new { code = "FREEZE" });
        // The stake and the booster are both gone from the wallet: 240000 - 500 gems, and one
        // FREEZE of two.
        Assert.Equal((239500, 1), Purse());
        // A second server on the same folder must fail to start while the first one runs. The
        // purse is compared again afterwards, because a server that gave stakes back before
        // failing would pay for a match still being played.
        await Assert.ThrowsAsync<IOException>(() => PracticeServer.StartAsync(0, server.Folder));
        Assert.Equal((239500, 1), Purse());
        await player.DisposeAsync();

        await server.RestartAsync();
        // Purse asks the server for its wallet at each call, so here it reads what the restarted
        // one has loaded. Stake and booster are both back.
        Assert.Equal((240000, 2), Purse());
        // The match was settled by the first restart, so a second one must not pay again.
        await server.RestartAsync();
        Assert.Equal((240000, 2), Purse());

        (int Gems, int Freezes) Purse() => (server.Get<Wallet>().Count(playerId, Wallet.Gems), server.Get<Wallet>().Count(playerId, "FREEZE"));
    }

    [Fact]
    public async Task Without_a_machine_the_stake_comes_back()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await server.SwitchAsync(new { machines = 0 });
        await using var player = await TestPlayer.StartAsync(server);
        await player.EnterAsync();
        await player.HearAsync("queue:machines:waiting");
        // The stake is taken before a machine is found, so there is something to give back when
        // the wait ends.
        Assert.Equal(49500, await player.App.BalanceAsync("gems"));
        server.Clock.Pass(TimeSpan.FromMinutes(1));
        await player.HearAsync("queue:aborted");
        Assert.Equal(50000, await player.App.BalanceAsync("gems"));
    }

    [Fact]
    public async Task Leaving_is_free_until_the_match_is_on()
    {
        // With the clock standing still, the queue cannot go on to the payment while the player
        // leaves.
        await using var server = await TestServer.StartAsync(speed: 0);
        await using var player = await TestPlayer.StartAsync(server);
        var queueId = await player.EnterAsync();
        Assert.False(HasError(await player.SayAsync("queue:leave", new { queueId })));
        // Joining a queue he has left does not bring him back in: he is told that it is over, and
        // nothing is paid.
        await player.SayAsync("queue:join", new { queueId });
        await player.HearAsync("queue:aborted");
        Assert.Equal(50000, await player.App.BalanceAsync("gems"));

        server.Clock.Speed = Speed;
        await player.EnterAsync();
        await player.HearAsync("match:started");
        await player.SayAsync("match:leave", new { });
        // The record of the match does not have to be there at once after leaving, so the history
        // is asked until it has one row.
        var left = await Poll.UntilAsync(async () => (await player.App.CallAsync("GET", "/api/games/history")).GetProperty("items"), items => items.GetArrayLength() == 1);
        Assert.Equal(JsonValueKind.Number, left[0].GetProperty("playerLeftAt").ValueKind);
        // Leaving after the start costs the stake and brings no experience.
        Assert.Equal((49500, 0), (await player.App.BalanceAsync("gems"), (await player.App.CallAsync("GET", "/api/player-level")).GetProperty("currentXp").GetInt32()));
    }

    [Fact]
    public async Task Nobody_pays_who_is_not_there()
    {
        // The stopped clock keeps both players in the queue until one of them has gone; only then
        // does it run on to the payment.
        await using var server = await TestServer.StartAsync(speed: 0);
        await using var absent = await TestPlayer.StartAsync(server);
        await using var other = await TestPlayer.StartAsync(server);
        await absent.EnterAsync();
        await other.EnterAsync();
        await absent.DisconnectAsync();
        server.Clock.Speed = Speed;
        // His seat is taken by somebody else.
        Assert.Equal(3, (await other.HearAsync("queue:ready")).GetProperty("players").GetArrayLength());
        Assert.Equal((50000, 49500), (await absent.App.BalanceAsync("gems"), await other.App.BalanceAsync("gems")));
        await absent.ConnectAsync();
        // This is the message from his first connection, which he has not listened to yet. The
        // next one answers the new connection and shows that no match is waiting for him.
        await absent.HearAsync("match:state");
        Assert.Equal("IDLE", (await absent.HearAsync("match:state")).GetProperty("status").GetString());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Whoever_has_paid_and_gone_is_waited_for_10_seconds_and_told_when_he_returns(bool hadConfirmed)
    {
        await using var server = await TestServer.StartAsync(Speed);
        // Without simulated opponents the two players are the only ones, so the match can start
        // with one participant when the other stays away.
        await server.SwitchAsync(new { opponents = 0, machines = 1 });
        await using var absent = await TestPlayer.StartAsync(server);
        await using var other = await TestPlayer.StartAsync(server);
        absent.Confirms = hadConfirmed;
        await absent.EnterAsync();
        await other.EnterAsync();
        await absent.HearAsync("match:confirm:ready");
        if (hadConfirmed)
        {
            // The answer to the ping and the short pause give the server time to take in the
            // confirmation before the connection is cut.
            await absent.SayAsync("latency:ping");
            await Task.Delay(200);
            // He no longer answers when he is back, so the confirmation given before the break is
            // the only one. He is asked again all the same, and then leaves for good.
            absent.Confirms = false;
            await absent.DisconnectAsync();
            await absent.ConnectAsync();
            await absent.HearAsync("match:confirm:ready");
        }
        await absent.DisconnectAsync();
        // Measured on the server's clock, as the wait is reckoned there. The upper bound of 55 s
        // is 5.5 real seconds and still below the minute after which the match would start in any
        // case.
        var left = server.Clock.GetUtcNow();
        Assert.Single((await other.HearAsync("match:started")).GetProperty("participants").EnumerateArray());
        // A busy computer needs some of the server's fast seconds itself; for who is there, the others would wait a minute.
        Assert.InRange(server.Clock.GetUtcNow() - left, TimeSpan.FromSeconds(8), TimeSpan.FromSeconds(55));
        // The one who was away gets his stake back, and the one who stayed has paid for the match
        // he plays.
        Assert.Equal((50000, 49500), (await absent.App.BalanceAsync("gems"), await other.App.BalanceAsync("gems")));
        await absent.ConnectAsync();
        await absent.HearAsync("queue:aborted");
    }

    [Fact]
    public async Task A_drop_that_its_player_has_left_costs_the_next_one_nothing()
    {
        await using var server = await TestServer.StartAsync(Speed);
        // With a single machine the second match has to use the one whose claw is still dropping
        // from the first.
        await server.SwitchAsync(new { machines = 1, joinSeconds = new[] { 0, 0 } });
        await using var player = await TestPlayer.StartAsync(server);
        await player.EnterAsync();
        await player.HearAsync("match:started");
        await player.SayAsync("machine:start");
        Assert.False(HasError(await ControlAsync(player, "catch")));
        await player.SayAsync("match:leave", new { });

        await player.EnterAsync();
        await player.HearAsync("match:started");
        // The start is refused as long as the old drop lasts, so it is repeated until it succeeds.
        await Poll.UntilAsync(() => player.SayAsync("machine:start"), answer => !HasError(answer));
        // The booster's answer is used only to read the grabs: still 5, so the end of the old drop
        // was not charged to the new match.
        Assert.Equal(5, (await player.SayAsync("booster:use", new { code = "" })).GetProperty("grabsRemaining").GetInt32());
    }

    [Fact]
    public async Task An_entry_sent_twice_holds_one_place_and_costs_once()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await using var player = await TestPlayer.StartAsync(server);
        // The same entry gives the same queue id again. Together with the entry below that makes
        // three requests, and still only 500 gems are taken.
        Assert.Equal(await player.App.EnterAsync("gems-warmup", 500), await player.App.EnterAsync("gems-warmup", 500));
        await player.EnterAsync();
        await player.HearAsync("match:started");
        Assert.Equal(49500, await player.App.BalanceAsync("gems"));
    }

    [Fact]
    public async Task Two_players_meet_and_share_the_prize_of_a_draw()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await server.SwitchAsync(new { opponents = 0 });
        await using var one = await TestPlayer.StartAsync(server);
        await using var two = await TestPlayer.StartAsync(server);
        await one.EnterAsync();
        await two.EnterAsync();
        var ended = await one.HearAsync("match:ended");
        await two.HearAsync("match:ended");
        // Neither player uses the claw, so the grabs are never spent and it is the time that ends
        // the match, with equal scores.
        Assert.Contains(one.All, heard => heard.Name == "match:times:up");
        Assert.All(ended.GetProperty("participants").EnumerateArray(), player => Assert.Equal(1, player.GetProperty("position").GetInt32()));
        // Both are first and the prize of 1200 is halved: 49500 + 600 = 50100.
        Assert.Equal((50100, 50100), (await one.App.BalanceAsync("gems"), await two.App.BalanceAsync("gems")));
    }

    [Fact]
    public async Task Whoever_comes_back_before_the_start_finds_the_lobby_and_is_asked_again()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await using var player = await TestPlayer.StartAsync(server);
        // With this off the player leaves the question unanswered, which keeps the match in the
        // lobby while he disconnects.
        player.Confirms = false;
        await player.EnterAsync();
        await player.HearAsync("match:confirm:ready");
        await player.DisconnectAsync();

        player.Confirms = true;
        await player.ConnectAsync();
        var state = await player.HearAsync("match:state");
        Assert.Equal("RECONNECT_REQUIRED", state.GetProperty("status").GetString());
        // There is no picture to show before the start, so the stream is null although the match
        // and its two opponents are already known.
        Assert.Equal(JsonValueKind.Null, state.GetProperty("match").GetProperty("stream").ValueKind);
        Assert.Equal(2, state.GetProperty("match").GetProperty("opponents").GetArrayLength());
        await player.HearAsync("queue:machines:assigned");
        await player.HearAsync("match:started");
    }

    [Fact]
    public async Task Whoever_comes_back_before_the_payment_is_reminded_until_he_answers()
    {
        // The clock stands still until he is back, so the queue cannot reach the payment while he
        // is away.
        await using var server = await TestServer.StartAsync(speed: 0);
        await using var player = await TestPlayer.StartAsync(server);
        player.Confirms = false;
        await player.EnterAsync();
        await player.HearAsync("queue:update");
        await player.DisconnectAsync();
        await player.ConnectAsync();
        server.Clock.Speed = Speed;
        // The message is expected twice because it is repeated while he does not answer. Only
        // after the second does he confirm, and the match starts.
        await player.HearAsync("queue:machines:assigned");
        await player.HearAsync("queue:machines:assigned");
        player.Confirms = true;
        await player.HearAsync("match:started");
    }

    [Fact]
    public async Task Whoever_comes_back_during_the_match_finds_his_claw_ready_and_later_his_missed_result()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await using var player = await TestPlayer.StartAsync(server);
        await player.EnterAsync();
        await HearStartAsync(server, player);
        await player.DisconnectAsync();

        await player.ConnectAsync();
        var match = (await player.HearAsync("match:state")).GetProperty("match");
        Assert.Equal("webrtc", match.GetProperty("stream").GetProperty("type").GetString());
        // No "machine:start" is sent after the return: the claw obeys at once.
        Assert.False(HasError(await ControlAsync(player, "forward")));

        var id = (await player.App.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString();
        // A second connection of the same player, made by sharing his App. The first one must go
        // on steering the claw after it has been opened.
        await using var elsewhere = new TestPlayer { App = player.App, Address = server.Address };
        await elsewhere.ConnectAsync();
        Assert.False(HasError(await ControlAsync(player, "back")));
        await player.DisconnectAsync();
        await server.DoAsync(new { @do = "end-match", player = id, position = 1 });
        // The result reaches the connection that is there. The other one has missed it and still
        // gets it ten minutes later, but the prize is paid once.
        await elsewhere.HearAsync("match:ended");
        await elsewhere.SayAsync("latency:ping");
        Assert.Equal(49500 + 1200, await player.App.BalanceAsync("gems"));
        server.Clock.Pass(TimeSpan.FromMinutes(10));

        await player.ConnectAsync();
        await player.HearAsync("match:ended");
        Assert.Equal("IDLE", (await player.HearAsync("match:state")).GetProperty("status").GetString());
        await player.SayAsync("latency:ping");
        await player.DisconnectAsync();
        await player.ConnectAsync();
        await player.HearAsync("match:state");
        // After the second return the newest two messages are both "match:state", one from each
        // connection. Had the result been sent again, it would stand between them.
        Assert.Equal("match:state", player.All[^2].Name);
    }

    [Fact]
    public async Task Boosters_are_taken_from_the_inventory_twice_at_most()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await using var player = await TestPlayer.StartAsync(server, "google", "robin");
        await player.EnterAsync();
        await HearStartAsync(server, player);

        async Task<JsonElement> UseAsync(string code) => await player.SayAsync("booster:use", new { code });
        // Waits for the next refusal, so each refused use must be followed by one call, or a later
        // check would read the code of an earlier one.
        async Task<int> RefusalAsync() => (await player.HearAsync("business:exception")).GetProperty("errors")[0].GetProperty("code").GetInt32();

        // The booster adds one to the five grabs at hand.
        Assert.Equal(6, (await UseAsync("EXTRA_GRAB")).GetProperty("grabsRemaining").GetInt32());
        Assert.Equal("EXTRA_GRAB", (await player.HearAsync("booster:applied")).GetProperty("code").GetString());
        var record = (await UseAsync("EXTRA_GRAB")).GetProperty("boosters")[0];
        // Compared as raw text, so the names and the order of the fields are checked too. Two uses
        // bring both the uses left in this match and the inventory to zero, and the third below is
        // refused.
        Assert.Equal("""{"code":"EXTRA_GRAB","status":"unlocked","available":false,"totalUsedInGame":2,"totalLeftInGame":0,"totalInInventory":0}""", record.GetRawText());

        await UseAsync("EXTRA_GRAB");
        Assert.Equal(1808, await RefusalAsync());
        await UseAsync("JETPACK");
        Assert.Equal(1809, await RefusalAsync());
        await UseAsync("NEXT_GRAB_MULTIPLIER");
        // The first multiplier still waits for a grab, so a second one cannot be added to it.
        await UseAsync("NEXT_GRAB_MULTIPLIER");
        Assert.Equal(1811, await RefusalAsync());

        // Boosters keep a match going in which the player has no grab left, but not when nobody has one.
        server.Http.DefaultRequestHeaders.AcceptLanguage.ParseAdd("de");
        // This call also carries the new language to the server: the refusal that comes through
        // the socket further down is in German, although the socket was opened before.
        var id = (await player.App.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        // The grabs are taken away directly in the seat, which is quicker than playing five
        // rounds. The opponents keep theirs, so the match goes on until they are through.
        server.Get<Arcade>().With(id, (_, seat) => seat.Grabs = 0);
        Assert.Equal("No grabs left", (await player.SayAsync("machine:start")).GetProperty("error").GetString());
        Assert.Equal(1806, await RefusalAsync());

        await UseAsync("JETPACK");
        var refusal = (await player.HearAsync("business:exception")).GetProperty("errors")[0];
        Assert.Equal("Diesen Booster gibt es nicht", refusal.GetProperty("message").GetString());
        await player.HearAsync("match:ended");
    }

    [Fact]
    public async Task A_match_stays_open_for_whoever_can_get_another_grab()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await server.SwitchAsync(new { opponents = 0 });
        await using var other = await TestPlayer.StartAsync(server);
        // This account owns an EXTRA_GRAB, and that is what must keep the match open when both
        // players have no grabs left.
        await using var player = await TestPlayer.StartAsync(server, "google", "robin");
        await other.EnterAsync();
        await player.EnterAsync();
        await HearStartAsync(server, player);
        foreach (var app in new[] { other.App, player.App })
        {
            var id = (await app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
            server.Get<Arcade>().With(id, (_, seat) => seat.Grabs = 0);
        }

        // Two seconds on the server's clock, time enough for a match that should not end to be
        // ended wrongly.
        await Task.Delay(200);
        Assert.Equal(1, (await player.SayAsync("booster:use", new { code = "EXTRA_GRAB" })).GetProperty("grabsRemaining").GetInt32());
    }

    [Fact]
    public async Task Ice_and_ink_hold_simulated_opponents_up()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await using var player = await TestPlayer.StartAsync(server, "google", "robin");
        await player.EnterAsync();
        await player.HearAsync("queue:machines:assigned");
        // They hit before anybody's first grab.
        server.Clock.Speed = 1;
        // HearStartAsync has set the clock back by five minutes after the end was announced.
        // Taking off those five and the one minute of the match gives its start on the clock as it
        // now runs.
        var start = DateTimeOffset.FromUnixTimeMilliseconds((await HearStartAsync(server, player)).GetProperty("endsAt").GetInt64()).AddMinutes(-6);
        await player.SayAsync("booster:use", new { code = "FREEZE" });
        await player.SayAsync("booster:use", new { code = "INK_SPLASH" });
        server.Clock.Speed = Speed;

        // Three participants with five grabs each. The loop ends with the first update in which
        // one is used up, and as the player himself does not grab, it is an opponent's. By then
        // more than 17 s must have passed.
        var grabs = 15;
        while (grabs == 15)
            grabs = (await player.HearAsync("match:update")).GetProperty("participants").EnumerateArray().Sum(one => one.GetProperty("grabsRemaining").GetInt32());
        // Nobody waits longer than 14 s by himself.
        Assert.True(server.Clock.GetUtcNow() - start > TimeSpan.FromSeconds(17));
    }

    [Fact]
    public async Task A_bad_token_is_refused_inside_the_socket()
    {
        await using var server = await TestServer.StartAsync();
        using var socket = new ClientWebSocket();
        // The connection itself succeeds with the wrong token; the refusal comes only as an answer
        // inside it. Replacing "http" with "ws" would also turn "https" into "wss".
        await socket.ConnectAsync(new Uri($"{server.Address.Replace("http", "ws")}/socket.io/?EIO=4&transport=websocket&token=wrong"), default);
        Assert.StartsWith("0{", await ReadAsync());
        // In the Socket.IO protocol "0" opens the transport, "40" asks to join the default
        // namespace and "44" is the refusal of that request, so the opening message has to be read
        // first.
        await socket.SendAsync("40"u8.ToArray(), WebSocketMessageType.Text, true, default);
        Assert.Equal("""44{"message":"unauthorized"}""", await ReadAsync());

        async Task<string> ReadAsync()
        {
            // One receive is taken as one message, which holds for texts shorter than this buffer.
            var buffer = new byte[1000];
            return Encoding.UTF8.GetString(buffer, 0, (await socket.ReceiveAsync(buffer, default)).Count);
        }
    }

    /// <summary>However busy this computer is, the match goes on for as long as the test needs.</summary>
    static async Task<JsonElement> HearStartAsync(TestServer server, TestPlayer player)
    {
        var started = await player.HearAsync("match:started");
        // Moving the clock back puts the announced end five minutes further away. This must come
        // after the start is heard, when the end has been set; whoever compares times from the
        // message with the clock has to allow for the shift.
        server.Clock.Pass(TimeSpan.FromMinutes(-5));
        return started;
    }

    /// <summary>
    /// The mere presence of the field counts, whatever its value.
    /// </summary>
    static bool HasError(JsonElement answer) => answer.TryGetProperty("error", out _);

    static Task<JsonElement> ControlAsync(TestPlayer player, string key) =>
        player.SayAsync("machine:control", new { type = "control", payload = new { controlKey = key } });
}
