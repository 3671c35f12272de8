using System.Collections.Concurrent;

namespace Game.Backend;

public interface IRequestCoalescer
{
    /// <summary>Sends once for all who ask for the same key while the answer is under way.</summary>
    Task<HttpResponse> RunOrWait(string key, Func<CancellationToken, Task<HttpResponse>> leader, CancellationToken token);

    /// <summary>Something has changed: whoever asks from now on does not join those who asked before.</summary>
    void StartAnew();
}

public sealed class RequestCoalescer : IRequestCoalescer
{
    const double LongestSharingSeconds = 5;

    readonly ConcurrentDictionary<string, HttpRequestSyncContext> inFlight = new(StringComparer.Ordinal);

    public async Task<HttpResponse> RunOrWait(string key, Func<CancellationToken, Task<HttpResponse>> leader, CancellationToken token)
    {
        // Whoever tries again after a while must not wait for an answer that may never come.
        if (inFlight.TryGetValue(key, out var context) && Clock.Now - context.Since > LongestSharingSeconds)
            Evict();
        context = inFlight.GetOrAdd(key, _ => new HttpRequestSyncContext());
        var outcome = await context.RunOnceOrWait(LeaderWithEviction, token);
        return outcome.Result;

        async Task<HttpResponse> LeaderWithEviction(CancellationToken workToken)
        {
            // A cancelled exchange may take a while to end; nobody who comes in the meantime may join it.
            await using var cancelled = workToken.Register(Evict);
            try
            {
                return await leader(workToken);
            }
            finally
            {
                Evict();
            }
        }

        void Evict() => inFlight.TryRemove(KeyValuePair.Create(key, context));
    }

    public void StartAnew() => inFlight.Clear();

    sealed class HttpRequestSyncContext : ASyncContext<HttpResponse>
    {
        public double Since { get; } = Clock.Now;

        protected override bool IsSuccess(HttpResponse response) => response.Success;
    }
}
