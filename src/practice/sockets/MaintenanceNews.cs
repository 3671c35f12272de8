/*
 * Follows SwitchBoard.Changed from StartAsync until StopAsync and compares the maintenance setting
 * before and after each change. News of it goes through Lines to the players connected at that
 * moment. When maintenance begins, Arcade also calls off the matches, after the news has been
 * handed to the sockets.
 */
using Practice.Control;
using Practice.Matches;

namespace Practice.Sockets;

/// <summary>Tells everybody who is connected when maintenance begins and ends. Matches under way are called off and paid back.</summary>
public sealed class MaintenanceNews(SwitchBoard switches, Lines lines, Arcade arcade, TimeProvider clock) : IHostedService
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
            // Matches are called off only on the step from none to some; a new message or end time
            // during maintenance is just announced again.
            if (before.Maintenance is null)
                arcade.CallOffAll("The machines are being serviced.");
        }
        else
        {
            lines.SendToAll("maintenance:disabled", new { });
        }
    }
}
