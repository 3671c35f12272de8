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
        for (var passed = 0.0; !condition();)
        {
            if (passed > seconds)
                throw new TimeoutException($"Not within {seconds} s. Log:\n" + string.Join('\n', RecordingLog.Current?.Lines.TakeLast(40).Select(line => line.Message) ?? []));
            Thread.Sleep(1);
            var step = clock.Step(atMost).TotalSeconds;
            passed += step;
            Loop.Step((float)step, draws: !isFast);
        }

        clock.Run();
    }
}
