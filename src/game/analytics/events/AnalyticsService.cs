namespace Game.Analytics;

public interface IAnalyticsService
{
    /// <summary>Ends when the event has arrived; fails when it was refused.</summary>
    Task LogEventAsync(string eventName, IReadOnlyList<AnalyticsParam> parameters);

    /// <summary>Keeps the event on the device until it has arrived, also when the app ends before.</summary>
    void LogEventScheduled(string eventName, IReadOnlyList<AnalyticsParam> parameters);

    Task FlushScheduledEventsAsync();
}

public sealed class AnalyticsService(IHostedAnalytics analytics, CancellationToken ended) : IAnalyticsService, IOnStart
{
    const double FlushSeconds = 120;

    readonly List<ScheduledAnalyticsEvent> scheduledEvents = [.. ScheduledEventsStorage.Load()];
    bool isFlushing;

    public void Start() => FlushNowAndThen().Forget();

    public Task LogEventAsync(string eventName, IReadOnlyList<AnalyticsParam> parameters) =>
        analytics.LogEventAsync(eventName, [.. parameters.Select(parameter => parameter.ToEventParameter())]);

    public void LogEventScheduled(string eventName, IReadOnlyList<AnalyticsParam> parameters)
    {
        scheduledEvents.Add(new(eventName, DateTime.UtcNow, parameters));
        ScheduledEventsStorage.Save(scheduledEvents);
    }

    public async Task FlushScheduledEventsAsync()
    {
        if (isFlushing || scheduledEvents.Count == 0)
            return;
        isFlushing = true;
        try
        {
            await Task.WhenAll(scheduledEvents.ToArray().Select(SendAsync));
        }
        finally
        {
            isFlushing = false;
        }
    }

    // What has not arrived stays: here for the next flush, on the device for the next start.
    async Task SendAsync(ScheduledAnalyticsEvent scheduled)
    {
        await LogEventAsync(scheduled.EventName, scheduled.Parameters);
        scheduledEvents.Remove(scheduled);
        ScheduledEventsStorage.Save(scheduledEvents);
    }

    async Task FlushNowAndThen()
    {
        while (true)
        {
            try
            {
                await FlushScheduledEventsAsync();
            }
            catch (Exception failure)
            {
                Debug.LogWarning("[AnalyticsService] Failed to flush scheduled events: " + failure.Message);
            }

            await Wait.Seconds(FlushSeconds, ended);
        }
    }
}
