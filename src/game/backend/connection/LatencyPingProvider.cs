namespace Game.Backend;

/// <summary>Asks over the player's socket, and over plain HTTP where that does not answer.</summary>
public sealed class LatencyPingProvider(IPingProvider socketProbe, IPingProvider httpProbe) : IPingProvider
{
    public async Task<int> GetPingAsync(int timeoutSeconds, CancellationToken token)
    {
        var ping = await socketProbe.GetPingAsync(timeoutSeconds, token);
        return ping < timeoutSeconds * 1000 ? ping : await httpProbe.GetPingAsync(timeoutSeconds, token);
    }
}
