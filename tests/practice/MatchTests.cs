using System.Text.Json;
using Xunit;

namespace Practice.Tests;

public class MatchTests
{
    const double Speed = 10;

    [Fact]
    public async Task A_match_runs_from_the_queue_to_the_prize()
    {
        await using var server = await TestServer.StartAsync(Speed);
        await server.SwitchAsync(new { grabSuccess = new[] { "white", null, "red" } });
        await using var player = await TestPlayer.StartAsync(server);
        Assert.Equal("IDLE", (await player.HearAsync("match:state")).GetProperty("status").GetString());

        var queueId = await player.EnterAsync();
        Assert.Single((await player.HearAsync("queue:update")).GetProperty("players").EnumerateArray());
        var ready = await player.HearAsync("queue:ready");
        Assert.Equal((queueId, 3), (ready.GetProperty("queueId").GetString(), ready.GetProperty("players").GetArrayLength()));
        await player.HearAsync("queue:confirm");
        Assert.Equal(49500, await player.App.BalanceAsync("gems"));

        Assert.StartsWith("ws://", (await player.HearAsync("queue:machines:assigned")).GetProperty("stream").GetProperty("url").GetString());
        var started = await player.HearAsync("match:started");
        Assert.Equal(5, started.GetProperty("participants")[0].GetProperty("grabsRemaining").GetInt32());

        for (var grab = 1; grab <= 5; grab++)
        {
            Assert.False(HasError(await player.SayAsync("machine:start")));
            Assert.False(HasError(await ControlAsync(player, "right")));
            Assert.False(HasError(await ControlAsync(player, "catch")));
            Assert.Equal("The claw is busy", (await ControlAsync(player, "left")).GetProperty("error").GetString());
            var end = await player.HearAsync("round-end");
            Assert.Equal(5 - grab, end.GetProperty("view").GetProperty("grabsRemaining").GetInt32());
        }

        Assert.True(HasError(await player.SayAsync("machine:start")));
        Assert.Equal(1806, (await player.HearAsync("business:exception")).GetProperty("errors")[0].GetProperty("code").GetInt32());

        var result = await player.HearAsync("match:ended");
        var own = result.GetProperty("participants").EnumerateArray().Single(one => one.GetProperty("score").GetInt32() == 9 + 5 + 9);
        Assert.Equal(1, own.GetProperty("position").GetInt32());
        Assert.Equal(40, result.GetProperty("levelProgression").GetProperty("after").GetProperty("xp").GetInt32());
        Assert.Equal(49500 + 1200, await player.App.BalanceAsync("gems"));
        Assert.Equal(1, (await player.App.CallAsync("GET", "/api/games/history")).GetProperty("total").GetInt32());
    }

    static bool HasError(JsonElement answer) => answer.TryGetProperty("error", out _);

    static Task<JsonElement> ControlAsync(TestPlayer player, string key) =>
        player.SayAsync("machine:control", new { type = "control", payload = new { controlKey = key } });
}
