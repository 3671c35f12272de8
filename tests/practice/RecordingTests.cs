/*
 * Checks the recorded practice match against the steps that describe it. The one test fetches both
 * from a running server, opens the film to learn its length, then walks the steps in order, adding
 * up time and points.
 */
using System.Globalization;
using System.Text.Json;
using Media;
using Xunit;

namespace Practice.Tests;

public class RecordingTests
{
    /// <summary>Whoever records it anew hears here whether a beginner can win it.</summary>
    [Fact]
    public async Task The_practice_match_is_served_whole_and_won()
    {
        // The second argument is evaluated even when nothing is skipped, so it needs a text for
        // null.
        Assert.SkipWhen(GStreamer.MissingForFiles is not null, GStreamer.MissingForFiles ?? "");
        await using var server = await TestServer.StartAsync();
        var film = Path.Combine(server.Folder, "match.mp4");
        await File.WriteAllBytesAsync(film, await server.Http.GetByteArrayAsync("/files/tutorial/match.mp4"));
        await using var video = await VideoFile.OpenAsync(film);
        var steps = (await TestServer.ReadAsync(await server.Http.GetAsync("/files/tutorial/steps.json"))).GetProperty("steps");

        var end = TimeSpan.Zero;
        var scores = new Dictionary<string, int>();
        foreach (var step in steps.EnumerateArray())
        {
            // Each step starts exactly where the former ended, the first at zero, so gaps and
            // overlaps fail.
            Assert.Equal(end, Time(step, "start"));
            end = Time(step, "end");
            JsonElement[] activities = [.. step.GetProperty("activities").EnumerateArray()];
            // A "grab" step needs an activity of the user, and a step of another kind must have
            // none.
            Assert.Equal(step.GetProperty("action").GetString() == "grab", activities.Any(one => one.GetProperty("player").GetString() == "user"));
            foreach (var activity in activities)
            {
                var player = activity.GetProperty("player").GetString()!;
                scores[player] = scores.GetValueOrDefault(player) + activity.GetProperty("amount").GetInt32();
            }
        }
        Assert.InRange(end.TotalSeconds, 15, video.Seconds);
        // The order counts too: the user has to score before the opponents do.
        Assert.Equal(["user", "opponent1", "opponent2"], scores.Keys);
        Assert.True(scores["user"] > Math.Max(scores["opponent1"], scores["opponent2"]));
    }

    /// <summary>
    /// "00:01:02.500" gives 62.5 seconds; a text without three decimals throws.
    /// </summary>
    static TimeSpan Time(JsonElement step, string name) => TimeSpan.ParseExact(step.GetProperty(name).GetString()!, @"hh\:mm\:ss\.fff", CultureInfo.InvariantCulture);
}
