namespace Game.Analytics;

/// <summary>Starts measuring which campaign brought the player.</summary>
public interface IAttributionStartup
{
    Task RunAsync(CancellationToken token);
}

/// <summary>Has nothing to start yet.</summary>
public sealed class NoAttributionStartup : IAttributionStartup
{
    public Task RunAsync(CancellationToken token) => Task.CompletedTask;
}
