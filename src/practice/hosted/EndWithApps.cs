using Practice.Machines;

namespace Practice.Hosted;

/// <summary>Ends a server that an app has started, a minute after the last app has gone. Whoever only watches a machine counts as one.</summary>
public sealed class EndWithApps(Apps apps, MachineHall hall, TimeProvider clock, IHostApplicationLifetime server) : BackgroundService
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    protected override async Task ExecuteAsync(CancellationToken ended)
    {
        var lastSeen = clock.GetUtcNow();
        using var everySecond = new PeriodicTimer(TimeSpan.FromSeconds(1), clock);
        while (await everySecond.WaitForNextTickAsync(ended))
        {
            if (!apps.AreGone || hall.Machines.Any(machine => machine.IsWatched))
            {
                lastSeen = clock.GetUtcNow();
            }
            else if (clock.GetUtcNow() - lastSeen >= Patience)
            {
                server.StopApplication();
                return;
            }
        }
    }
}
