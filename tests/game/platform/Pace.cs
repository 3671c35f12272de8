using Game.Tests.Framework;
using Practice.Tests;

namespace Game.Tests.Platform;

/// <summary>Frames at the pace of those with whom the app works: a server, a browser, a camera.</summary>
internal static class Pace
{
    static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(0.1);

    /// <param name="clock">Of the server. A fast one keeps step with the app; in real time nobody waits for anybody.</param>
    public static void Until(Func<bool> condition, TestClock clock, double seconds)
    {
        var isFast = clock.Speed > 1;
        var atMost = isFast ? longestFrame : TimeSpan.FromHours(1);
        clock.Step(atMost);
        // By the clock, not by the frames seen here: the condition may wait for something itself.
        var start = clock.GetTimestamp();
        while (!condition())
        {
            if (clock.GetElapsedTime(start).TotalSeconds > seconds)
                throw new TimeoutException($"Not within {seconds} s. Log:\n" + string.Join('\n', RecordingLog.Current?.Lines.TakeLast(40).Select(line => line.Message) ?? []));
            Thread.Sleep(1);
            Loop.Step((float)clock.Step(atMost).TotalSeconds, draws: !isFast);
        }

        clock.Run();
    }
}
