namespace Practice.Hosted;

/// <summary>Ends a server that an app has started, a minute after the last app has gone.</summary>
public sealed class EndWithApps(Apps apps, TimeProvider clock, IHostApplicationLifetime server) : BackgroundService
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    protected override async Task ExecuteAsync(CancellationToken ended)
    {
        using var everySecond = new PeriodicTimer(TimeSpan.FromSeconds(1), clock);
        while (await everySecond.WaitForNextTickAsync(ended))
        {
            if (apps.AreGone && clock.GetUtcNow() - apps.LastSeen >= Patience)
            {
                server.StopApplication();
                return;
            }
        }
    }
}
