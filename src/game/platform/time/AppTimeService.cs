namespace Game.Platform;

/// <summary>The app's own clock: set from online time, unharmed by changes of the device's clock.</summary>
public interface IAppTimeService
{
    /// <summary>In the device's time zone.</summary>
    DateTime CurrentDateTime { get; }

    /// <summary>The same moment, for what is compared with times of the back end.</summary>
    DateTime CurrentServerTime { get; }

    /// <summary>Negative when the time has passed.</summary>
    TimeSpan TimeUntilSpecified(DateTimeOffset time);
}

public sealed class AppTimeService(OnlineTimeManager online) : TimeProvider, IAppTimeService, IOnInitialise, IOnFrame, IDisposable
{
    static readonly TimeSpan RetryDelay = TimeSpan.FromSeconds(10), Precision = TimeSpan.FromSeconds(0.5), LargestHitch = TimeSpan.FromSeconds(1);

    readonly Latest synchronisation = new();
    DateTimeOffset anchor = System.GetUtcNow();
    double anchoredAt = Clock.Now;
    TimeSpan deviceAhead;

    public DateTime CurrentDateTime => GetUtcNow().LocalDateTime;

    public DateTime CurrentServerTime => CurrentDateTime;

    /// <summary>The device's clock, which its owner may change at any time.</summary>
    internal TimeProvider Device { get; init; } = System;

    public override DateTimeOffset GetUtcNow() => anchor.AddSeconds(Clock.Now - anchoredAt);

    public TimeSpan TimeUntilSpecified(DateTimeOffset time) => time - GetUtcNow();

    public void Initialise()
    {
        Application.FocusChanged += OnFocusChanged;
        SynchroniseAsync().Forget();
    }

    /// <summary>Asks again when the device's clock has jumped: it was set, or the device has slept, and ours stood still.</summary>
    public void Frame()
    {
        var before = deviceAhead;
        deviceAhead = Device.GetUtcNow() - GetUtcNow();
        if ((deviceAhead - before).Duration() > LargestHitch)
            SynchroniseAsync().Forget();
    }

    public void Dispose()
    {
        Application.FocusChanged -= OnFocusChanged;
        synchronisation.Stop();
    }

    // Asks until it is answered: after a sleep the clock may be hours behind.
    async Task SynchroniseAsync()
    {
        var latest = synchronisation.Start();
        DateTimeOffset? answer;
        while ((answer = await online.FetchAsync(latest)) is null)
        {
            latest.ThrowIfCancellationRequested();
            Debug.LogWarning($"[AppTime] Online time fetch failed — retrying in {RetryDelay.TotalSeconds}s.");
            await Task.Delay(RetryDelay, Clock.Real, latest);
        }

        latest.ThrowIfCancellationRequested();
        var time = answer.Value;
        // A device clock that agrees is more exact than the answer, which knows whole seconds only.
        var device = Device.GetUtcNow();
        anchor = (device - time).Duration() <= Precision ? device : time;
        anchoredAt = Clock.Now;
        deviceAhead = device - anchor;
        Debug.Log($"[AppTime] Set to {CurrentDateTime:O}");
    }

    void OnFocusChanged(bool gained)
    {
        if (gained)
            SynchroniseAsync().Forget();
    }
}
