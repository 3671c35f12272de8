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
    Task<GeoCheckResult> RunFullCheckCycleAsync(string? reasonCode, CancellationToken token = default);

    void StartIpMonitoring();

    void StopIpMonitoring();

    Task InvalidateSessionAsync(GeoCheckInvalidationReason reason, CancellationToken token = default);
}
