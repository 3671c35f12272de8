using Engine;

namespace Game.Video;

/// <summary>Runs a retry after a delay that grows with each attempt, until the attempts are used up.</summary>
public sealed class RetryScheduler(int maxAttempts, int baseDelayMs) : IDisposable
{
    CancellationTokenSource? waiting;

    public int MaxAttempts { get; } = maxAttempts;
    public int Attempt { get; private set; }
    public bool IsPending => waiting != null;

    /// <summary>Replaces a retry that still waits. False, and nothing scheduled, after the last attempt.</summary>
    public bool TrySchedule(Action retry, out int delayMs)
    {
        Cancel();
        Attempt++;
        delayMs = Attempt > MaxAttempts ? 0 : baseDelayMs * Attempt;
        if (delayMs == 0)
            return false;
        waiting = new CancellationTokenSource();
        RunLater(retry, delayMs, waiting).Forget();
        return true;
    }

    public void Cancel()
    {
        CancellationTokenSource? waiting = this.waiting;
        this.waiting = null;
        waiting?.Cancel();
        waiting?.Dispose();
    }

    public void ResetAttempts() => Attempt = 0;

    public void Dispose() => Cancel();

    async Task RunLater(Action retry, int delayMs, CancellationTokenSource own)
    {
        await Wait.Seconds(delayMs / 1000.0, own.Token);
        if (waiting != own)
            return;
        waiting = null;
        own.Dispose();
        retry();
    }
}
