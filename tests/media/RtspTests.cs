/*
 * Serves a camera's pictures over RTSP and watches them, with and without TCP. The server's
 * callbacks count the viewers, WatchAsync gives a viewer who has really seen frames, and Until
 * polls for what happens in the background.
 */
using System.Diagnostics;
using Xunit;

namespace Media.Tests;

public class RtspTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_served_video_is_watched_until_the_viewer_or_the_server_ends(bool overTcp)
    {
        Assert.SkipWhen(GStreamer.MissingForRtspServing is not null, GStreamer.MissingForRtspServing ?? "");
        var viewers = 0;
        using var server = new RtspServer();
        // The server calls this for a new viewer, and the returned action when he ends.
        server.Add("m1", Camera.Width, Camera.Height, Camera.FramesPerSecond, viewer =>
        {
            Interlocked.Increment(ref viewers);
            var camera = new Camera(viewer);
            return () =>
            {
                Interlocked.Decrement(ref viewers);
                _ = camera.DisposeAsync();
            };
        });

        var address = $"rtsp://127.0.0.1:{server.Port}/m1";
        await (await WatchAsync(address, overTcp)).DisposeAsync();
        await Until(() => viewers == 0);
        await using var second = await WatchAsync(address, overTcp);
        // The count is checked without waiting, so Dispose must have ended the viewers by the time
        // it returns. The using disposes the server once more, so a second call must do no harm.
        server.Dispose();
        Assert.Equal(0, viewers);
        if (overTcp)
            await Until(() => second.TakeError() is not null);
    }

    /// <summary>A viewer who sees the video. GStreamer's server now and then holds one back for good: who sees nothing begins anew, as the game does.</summary>
    static async Task<RtspReceiver> WatchAsync(string address, bool overTcp)
    {
        for (var tries = 1; ; tries++)
        {
            var start = Stopwatch.GetTimestamp();
            var viewer = new RtspReceiver(address, overTcp);
            var seen = 0;
            // Any one may have been held up on the way, but not all.
            var youngest = double.MaxValue;
            // Ends at 30 frames, or after 8 s with none. Once a first frame is there, only the
            // limit in Until can cut the wait short.
            await Until(() =>
            {
                if (viewer.TryReadFrame((pixels, width, _) => youngest = Math.Min(youngest, Camera.Age(pixels, width))))
                    seen++;
                return seen >= 30 || (seen == 0 && Stopwatch.GetElapsedTime(start).TotalSeconds > 8);
            });
            if (seen > 0)
            {
                Assert.InRange(youngest, 0, 2500);
                return viewer;
            }

            await viewer.DisposeAsync();
            // Two blind viewers are forgiven, the third fails the test.
            Assert.True(tries < 3, "No picture");
        }
    }

    static async Task Until(Func<bool> condition)
    {
        for (var start = Stopwatch.GetTimestamp(); !condition(); await Task.Delay(4))
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 30);
    }
}
