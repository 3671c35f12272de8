/*
 * Stands in for a location check by passing each request at once and leaving monitoring and
 * invalidation without effect.
 */
namespace Game.Compliance;

/// <summary>Believes everyone, as long as there is no check.</summary>
public sealed class NoGeoCheck : IGeoCheckService
{
    /// <summary>
    /// Neither the reason code nor the token is looked at.
    /// </summary>
    public Task<GeoCheckResult> RunFullCheckCycleAsync(string? reasonCode, CancellationToken token) => Task.FromResult(GeoCheckResult.Passed());

    public void StartIpMonitoring()
    {
    }

    public void StopIpMonitoring()
    {
    }

    public Task InvalidateSessionAsync(GeoCheckInvalidationReason reason, CancellationToken token) => Task.CompletedTask;
}
