namespace Game.Analytics;

/// <summary>Starts measuring which campaign brought the player.</summary>
public interface IAttributionStartup
{
    Task RunAsync(CancellationToken token);
}
