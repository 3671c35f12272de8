using System.Diagnostics;
using Engine;
using Xunit;

namespace Game.Tests.Video;

/// <summary>Runs the frame loop at the pace of real time, as live video needs it.</summary>
static class LiveLoop
{
    public static void Until(Func<bool> condition, double seconds, Action eachFrame, string? whatFor = null)
    {
        long start = Stopwatch.GetTimestamp(), last = start;
        while (!condition())
        {
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < seconds, $"Not within {seconds} s: {whatFor}");
            Thread.Sleep(8);
            long now = Stopwatch.GetTimestamp();
            Loop.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            eachFrame();
        }
    }
}
