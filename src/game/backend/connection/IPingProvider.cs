namespace Game.Backend;

public interface IPingProvider
{
    /// <summary>The way there and back in milliseconds, at least 1; the whole time-out when nothing came back.</summary>
    Task<int> GetPingAsync(int timeoutSeconds, CancellationToken token);
}
