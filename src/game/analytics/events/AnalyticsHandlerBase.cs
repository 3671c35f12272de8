namespace Game.Analytics;

public enum AnalyticsPublishMode
{
    Immediate = 0,

    /// <summary>Kept on the device until it has arrived.</summary>
    Scheduled = 1,
}

/// <summary>A part of the catalogue of events: one line for each of them.</summary>
public abstract class AnalyticsHandlerBase(IAnalyticsService analyticsService)
{
    /// <summary>A value that is missing leaves out its key. The time comes last.</summary>
    protected Task Dispatch(string eventName, AnalyticsPublishMode mode, params ReadOnlySpan<(string Key, object? Value)> values)
    {
        var parameters = new List<AnalyticsParam>(values.Length + 1);
        foreach (var (key, value) in values)
        {
            if (value is not null)
                parameters.Add(new(key, value));
        }

        parameters.Add(new("timestamp", DateTime.UtcNow));
        if (mode != AnalyticsPublishMode.Scheduled)
            return analyticsService.LogEventAsync(eventName, parameters);
        analyticsService.LogEventScheduled(eventName, parameters);
        return Task.CompletedTask;
    }
}
