using Practice.Control;

namespace Practice.Sockets;

/// <summary>Tells everybody who is connected when maintenance begins and ends.</summary>
public sealed class MaintenanceNews(SwitchBoard switches, Lines lines, TimeProvider clock) : IHostedService
{
    public Task StartAsync(CancellationToken ended)
    {
        switches.Changed += Tell;
        return Task.CompletedTask;
    }

    public Task StopAsync(CancellationToken ended)
    {
        switches.Changed -= Tell;
        return Task.CompletedTask;
    }

    void Tell(Switches before, Switches after)
    {
        if (before.Maintenance == after.Maintenance)
            return;
        if (after.Maintenance is { } maintenance)
        {
            lines.SendToAll("maintenance:enabled", new { maintenance.Message, maintenance.ExpectedEndAt, ChangedAt = clock.GetUtcNow() });
        }
        else
        {
            lines.SendToAll("maintenance:disabled", new { });
        }
    }
}
