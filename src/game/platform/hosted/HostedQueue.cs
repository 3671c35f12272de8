using System.Net;

namespace Game.Platform;

/// <summary>Sends reports in order once it is started, those that gather meanwhile together. While the service is away it keeps the newest.</summary>
internal sealed class HostedQueue<T>(Func<IReadOnlyList<T>, Task> send)
{
    const int Kept = 1000;
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    readonly LinkedList<(T Report, TaskCompletionSource Arrived)> waiting = [];
    bool isStarted, isSending;

    /// <summary>Ends when the report has arrived; fails when it was refused, or given up for newer ones. Nobody has to wait for it.</summary>
    public Task Add(T report)
    {
        var arrived = new TaskCompletionSource();
        waiting.AddLast((report, arrived));
        if (waiting.Count > Kept)
        {
            Fail(waiting.First!.Value.Arrived, new TimeoutException("The service was away for too long."));
            waiting.RemoveFirst();
        }

        if (isStarted && !isSending)
            SendAsync().Forget();
        return arrived.Task;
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
                await send([.. batch.Select(one => one.Report)]);
                foreach (var (_, arrived) in batch)
                    arrived.TrySetResult();
            }
            catch (HttpRequestException failure) when (failure.StatusCode is null or >= HttpStatusCode.InternalServerError)
            {
                foreach (var report in batch.Reverse().Take(Kept - waiting.Count))
                    waiting.AddFirst(report);
                await Task.Delay(Pause, Clock.Real);
            }
            catch (Exception refusal)
            {
                // For good; the next ones may pass. Not logged here: a log line may be what was refused.
                foreach (var (_, arrived) in batch)
                    Fail(arrived, refusal);
            }
        }

        isSending = false;
    }

    static void Fail(TaskCompletionSource arrived, Exception reason)
    {
        arrived.TrySetException(reason);
        // Seen, though most callers do not look.
        _ = arrived.Task.Exception;
    }
}
