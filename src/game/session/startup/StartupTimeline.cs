using System.Diagnostics;

namespace Game.Session;

/// <summary>Logs, at debug level, when the stages of a start are reached. Left out unless the build defines STARTUP_TIMELINE_IN_PROD.</summary>
public static class StartupTimeline
{
    const string Tag = "[Startup]", NeverDefined = "STARTUP_TIMELINE_IN_PROD";

    static Stopwatch? sinceFirstMark;
    static double processUptimeAtFirstMark;

    [Conditional(NeverDefined)]
    public static void Mark(string stage)
    {
        if (sinceFirstMark is null)
        {
            sinceFirstMark = Stopwatch.StartNew();
            processUptimeAtFirstMark = GetProcessUptimeSeconds();
            Debug.Log(processUptimeAtFirstMark >= 0
                ? $"{Tag} process start to first app code: {processUptimeAtFirstMark:F2}s"
                : $"{Tag} process start time n/a on this platform, t counts from the first mark");
        }

        Debug.LogFormat("{0} {1} t={2:F2}s frame={3}", Tag, stage, Math.Max(processUptimeAtFirstMark, 0) + sinceFirstMark.Elapsed.TotalSeconds, Clock.Frame);
    }

    /// <summary>The same at the end of this frame.</summary>
    [Conditional(NeverDefined)]
    public static void MarkNextFrame(string stage)
    {
        MarkAsync().Forget();

        async Task MarkAsync()
        {
            await Wait.EndOfFrame();
            Mark(stage);
        }
    }

    /// <summary>-1 where the system does not tell.</summary>
    public static double GetProcessUptimeSeconds()
    {
        try
        {
            using var process = Process.GetCurrentProcess();
            return (DateTime.Now - process.StartTime).TotalSeconds;
        }
        catch (Exception)
        {
            return -1;
        }
    }
}
