namespace Game.Analytics;

public enum TrackingAuthorization
{
    /// <summary>The platform has no such question.</summary>
    NotApplicable,
    NotDetermined,
    Restricted,
    Denied,
    Authorized,
}

/// <summary>The player's answer to the platform's question about ad tracking.</summary>
public interface ITrackingConsent
{
    event Action<TrackingAuthorization> Answered;

    TrackingAuthorization Status { get; }

    Task<TrackingAuthorization> RequestAsync(CancellationToken token);
}

/// <summary>Android never asks.</summary>
public sealed class NoTrackingConsent : ITrackingConsent
{
    public event Action<TrackingAuthorization> Answered
    {
        add { }
        remove { }
    }

    public TrackingAuthorization Status => TrackingAuthorization.NotApplicable;

    public Task<TrackingAuthorization> RequestAsync(CancellationToken token) => Task.FromResult(TrackingAuthorization.NotApplicable);
}
