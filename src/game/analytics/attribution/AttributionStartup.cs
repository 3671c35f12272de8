/*
 * Starts the attribution SDK on request, unless the token is already cancelled; nothing is
 * awaited, so the returned task has ended by then.
 */
namespace Game.Analytics;

/// <summary>Starts measuring which campaign brought the player.</summary>
public interface IAttributionStartup
{
    Task RunAsync(CancellationToken token);
}

public sealed class AttributionStartup(IAttributionSdkWrapper attribution) : IAttributionStartup
{
    public Task RunAsync(CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);
        attribution.StartSdk();
        return Task.CompletedTask;
    }
}
