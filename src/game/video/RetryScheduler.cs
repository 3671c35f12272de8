namespace Game.Video;

/// <summary>Runs a retry after a delay that grows with each attempt, until the attempts are used up.</summary>
public sealed class RetryScheduler(int maxAttempts, int baseDelayMs) : IDisposable
{
    readonly Latest waiting = new();

    public int MaxAttempts { get; } = maxAttempts;
    public int Attempt { get; private set; }
    public bool IsPending => waiting.IsRunning;

    /// <summary>Replaces a retry that still waits. False, and nothing scheduled, after the last attempt.</summary>
    public bool TrySchedule(Action retry, out int delayMs)
    {
        Cancel();
        Attempt++;
        delayMs = Attempt > MaxAttempts ? 0 : baseDelayMs * Attempt;
        if (delayMs == 0)
            return false;
        RunLater(retry, delayMs, waiting.Start()).Forget();
        return true;
    }

    public void Cancel() => waiting.Stop();

    public void ResetAttempts() => Attempt = 0;

    public void Dispose() => Cancel();

    async Task RunLater(Action retry, int delayMs, CancellationToken replaced)
    {
        await Wait.Seconds(delayMs / 1000.0, replaced);
        waiting.Stop();
        retry();
    }
}
