using System.Diagnostics;

namespace Game.Backend;

/// <summary>Measures the player's real-time connection by an event that the server acknowledges at once.</summary>
public sealed class SocketPingProvider(IPlayerSocketService socket) : IPingProvider
{
    const string PingEvent = "latency:ping";

    public async Task<int> GetPingAsync(int timeoutSeconds, CancellationToken token)
    {
        var failure = timeoutSeconds * 1000;
        if (!socket.IsConnected)
            return failure;

        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(token);
        var started = Stopwatch.GetTimestamp();
        var ping = socket.EmitWithAck<object>(PingEvent);
        var first = await Task.WhenAny(ping, Wait.Seconds(timeoutSeconds, timeout.Token));
        var elapsed = Stopwatch.GetElapsedTime(started);
        timeout.Cancel();
        token.ThrowIfCancellationRequested();
        // A lost connection ends the wait at once, which is no good ping.
        if (first == ping && ping.IsCompletedSuccessfully && socket.IsConnected)
            return Math.Clamp((int)elapsed.TotalMilliseconds, 1, failure);

        global::Debug.LogWarning($"[SocketPingProvider] No '{PingEvent}' ack within {timeoutSeconds}s.");
        return failure;
    }
}
