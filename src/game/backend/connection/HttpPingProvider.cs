/*
 * Times a GET to the back end's ping address and returns the milliseconds, whatever the status of
 * the answer. A failure or a time-out gives the whole time-out as the result. Only a cancellation
 * by the caller leaves as an exception.
 */
using System.Diagnostics;

namespace Game.Backend;

/// <summary>Measures the way to the back end by a plain request. Any answer will do, also a refusal.</summary>
public sealed class HttpPingProvider(ClientInfo client, HttpMessageHandler? handler = null) : IPingProvider
{
    /// <summary>
    /// The client's own limit is off, because each call sets its own through the linked token.
    /// </summary>
    readonly HttpClient http = handler is null ? Network.NewClient(Timeout.InfiniteTimeSpan) : new(handler) { Timeout = Timeout.InfiniteTimeSpan };

    public async Task<int> GetPingAsync(int timeoutSeconds, CancellationToken token)
    {
        var failure = timeoutSeconds * 1000;
        var url = client.BackEndUrl().TrimEnd('/') + "/api/ping";
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(token);
        timeout.CancelAfter(failure);
        var started = Stopwatch.GetTimestamp();
        try
        {
            // Only the headers are awaited, so the size of the body does not count.
            using var answer = await http.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, timeout.Token);
            // An answer after 0.4 ms counts as 1, and a late one never as more than the time-out.
            return Math.Clamp((int)Stopwatch.GetElapsedTime(started).TotalMilliseconds, 1, failure);
        }
        catch (Exception problem) when (!token.IsCancellationRequested)
        {
            global::Debug.LogWarning($"[HttpPingProvider] Ping to {url} got no response: {problem.Message}");
            return failure;
        }
    }
}
