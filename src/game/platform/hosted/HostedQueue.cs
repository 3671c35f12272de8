using System.Net;

namespace Game.Platform;

/// <summary>Sends reports in order once it is started, those that gather meanwhile together. While the service is away it keeps the newest.</summary>
internal sealed class HostedQueue<T>(Func<IReadOnlyList<T>, Task> send)
{
    const int Kept = 1000;
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    readonly LinkedList<T> waiting = [];
    bool isStarted, isSending;

    public void Add(T report)
    {
        waiting.AddLast(report);
        if (waiting.Count > Kept)
            waiting.RemoveFirst();
        if (isStarted && !isSending)
            SendAsync().Forget();
    }

    public void Start()
    {
        isStarted = true;
        SendAsync().Forget();
    }

    async Task SendAsync()
    {
        isSending = true;
        while (waiting.Count > 0)
        {
            var batch = waiting.ToArray();
            waiting.Clear();
            try
            {
                await send(batch);
            }
            catch (HttpRequestException failure) when (failure.StatusCode is null or >= HttpStatusCode.InternalServerError)
            {
                foreach (var report in batch.Reverse().Take(Kept - waiting.Count))
                    waiting.AddFirst(report);
                await Task.Delay(Pause, Clock.Real);
            }
            catch (Exception)
            {
                // Refused for good; the next ones may pass. Not logged: a log line may be what was refused.
            }
        }
        isSending = false;
    }
}
