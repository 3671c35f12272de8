/*
 * Runs on the frame loop beside the hosted services. It puts network, focus and quit state into
 * the crash report keys, and starts a refresh of the remote configuration whenever one is due and
 * none is running.
 */
namespace Game.Platform;

/// <summary>Keeps the state of the app in its crash reports, and the remote configuration fresh.</summary>
internal sealed class HostedServicesCoreRunner : Component
{
    const double IntervalSeconds = 300, RandomJitter = 3;

    /// <summary>
    /// Null at first, so the first frame reports whatever the state is.
    /// </summary>
    Reachability? reported;
    bool isFetching;
    double nextDueAt;

    protected override void OnCreate()
    {
        Report("core-quit", false);
        ScheduleNextFetch();
        Application.Quitting += OnQuit;
    }

    protected override void OnFrame()
    {
        if (Application.Reachability != reported)
        {
            reported = Application.Reachability;
            HostedCrashReports.Instance.SetCustomKey("core-network", reported.ToString()!);
        }
        if (!isFetching && Clock.Now >= nextDueAt)
            RefreshAsync().Forget();
    }

    protected override void OnFocus(bool gained) => Report("core-focus", gained);

    protected override void OnDestroy() => Application.Quitting -= OnQuit;

    static void Report(string key, bool value) => HostedCrashReports.Instance.SetCustomKey(key, value.ToString());

    static void OnQuit()
    {
        Report("core-quit", true);
        // SetCustomKey only posts its report to the loop, which may not run again; this sends the
        // keys directly and waits up to a second.
        HostedCrashReports.Instance.SendLast(null);
    }

    async Task RefreshAsync()
    {
        isFetching = true;
        try
        {
            await HostedRemoteConfig.Instance.BringOnlineAsync();
        }
        finally
        {
            isFetching = false;
            // Counts from the end of the attempt, failed ones included: 300 to 303 seconds on,
            // when values fetched just now have passed their five minutes.
            ScheduleNextFetch();
        }
    }

    // Not all devices at the same moment.
    void ScheduleNextFetch() => nextDueAt = Clock.Now + IntervalSeconds + Random.Shared.NextDouble() * RandomJitter;
}
