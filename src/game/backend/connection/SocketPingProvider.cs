using System.Diagnostics;
using Engine;

namespace Game.Backend;

/// <summary>Measures the player's real-time connection by an event that the server acknowledges at once.</summary>
/// <param name="emitPing">Sends "latency:ping" and ends with its acknowledgement.</param>
public sealed class SocketPingProvider(Func<bool> isConnected, Func<string, Task> emitPing) : IPingProvider
{
    private const string PingEvent = "latency:ping";

    public async Task<int> GetPingAsync(int timeoutSeconds, CancellationToken token)
    {
        var failure = timeoutSeconds * 1000;
        if (!isConnected())
            return failure;

        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(token);
        var started = Stopwatch.GetTimestamp();
        var ping = emitPing(PingEvent);
        var first = await Task.WhenAny(ping, Wait.Seconds(timeoutSeconds, timeout.Token));
        var elapsed = Stopwatch.GetElapsedTime(started);
        timeout.Cancel();
        token.ThrowIfCancellationRequested();
        // A lost connection ends the wait at once, which is no good ping.
        if (first == ping && ping.IsCompletedSuccessfully && isConnected())
            return Math.Clamp((int)elapsed.TotalMilliseconds, 1, failure);

        global::Debug.LogWarning($"[SocketPingProvider] No '{PingEvent}' ack within {timeoutSeconds}s.");
        return failure;
    }
}
