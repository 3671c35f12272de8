namespace Game.Compliance;

public enum GeoCheckInvalidationReason
{
    LogIn,
    IpChange,
    SuspiciousActivity,
}

/// <summary>The check of the player's whereabouts that games for cash ask for.</summary>
public interface IGeoCheckService
{
    /// <param name="reasonCode">Why the back end wants to know.</param>
    Task<GeoCheckResult> RunFullCheckCycleAsync(string? reasonCode, CancellationToken token = default);

    /// <summary>The next game for cash asks anew.</summary>
    Task InvalidateSessionAsync(GeoCheckInvalidationReason reason, CancellationToken token = default);
}
