/*
 * Starts the attribution SDK within the call itself; a token cancelled beforehand gives a
 * cancelled task and no start.
 */
using Game.Platform;

namespace Game.Analytics;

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
