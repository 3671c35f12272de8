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
        Assert.SkipWhen(GStreamer.MissingForRtspServing != null, GStreamer.MissingForRtspServing ?? "");
        int viewers = 0;
        using var server = new RtspServer();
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

        await using (var first = new RtspReceiver($"rtsp://127.0.0.1:{server.Port}/m1", overTcp))
            await Watch(first, 30);
        await Until(() => viewers == 0);
        await using var second = new RtspReceiver($"rtsp://127.0.0.1:{server.Port}/m1", overTcp);
        await Watch(second, 30);
        server.Dispose();
        Assert.Equal(0, viewers);
        if (overTcp)
            await Until(() => second.TakeError() != null);
    }

    static Task Watch(RtspReceiver viewer, int count)
    {
        int seen = 0;
        return Until(() =>
        {
            double age = 0;
            if (viewer.TryReadFrame((pixels, width, _) => age = Camera.Age(pixels, width)))
                seen++;
            Assert.InRange(age, 0, 2500);
            return seen >= count;
        });
    }

    static async Task Until(Func<bool> condition)
    {
        for (long start = Stopwatch.GetTimestamp(); !condition(); await Task.Delay(4))
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 15);
    }
}
