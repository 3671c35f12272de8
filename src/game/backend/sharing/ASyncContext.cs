using System.Runtime.ExceptionServices;

namespace Game.Backend;

/// <summary>How a shared piece of work ended for one of those who waited for it.</summary>
public readonly record struct SyncOutcome<T>(bool Success, bool IsLeader, T? Result);

/// <summary>Runs a piece of work once for all who ask for it while it runs.</summary>
public abstract class ASyncContext<T>
{
    readonly Lock lockObj = new();
    Round? current;

    protected abstract bool IsSuccess(T? result);

    /// <summary>The first caller's work serves everybody; a token ends only its own caller's wait, and the last one to leave ends the work.</summary>
    public virtual async Task<SyncOutcome<T>> RunOnceOrWait(Func<CancellationToken, Task<T?>> leader, CancellationToken outsideToken = default)
    {
        Round round;
        bool isLeader;
        lock (lockObj)
        {
            isLeader = current is null;
            round = current ??= new Round();
            round.Subscribers++;
        }

        if (isLeader)
            _ = StartWork(leader, round);

        T? result;
        try
        {
            result = await round.Completion.Task.WaitAsync(outsideToken);
        }
        finally
        {
            Leave(round);
        }

        if (isLeader)
            round.Error?.Throw();
        return new SyncOutcome<T>(IsSuccess(result), isLeader, result);
    }

    void Leave(Round round)
    {
        lock (lockObj)
        {
            if (--round.Subscribers > 0 || current != round)
                return;
            // Whoever comes now must not join work that is being cancelled.
            current = null;
        }

        // The work still runs, so its source is not disposed yet; its continuations may come back here.
        round.WorkCts.Cancel();
    }

    async Task StartWork(Func<CancellationToken, Task<T?>> leader, Round round)
    {
        T? result = default;
        try
        {
            result = await leader(round.WorkCts.Token);
        }
        catch (Exception failure)
        {
            round.Error = ExceptionDispatchInfo.Capture(failure);
        }

        lock (lockObj)
        {
            if (current == round)
                current = null;
        }

        round.Completion.SetResult(result);
    }

    sealed class Round
    {
        public TaskCompletionSource<T?> Completion { get; } = new();
        public CancellationTokenSource WorkCts { get; } = new();
        public int Subscribers { get; set; }
        public ExceptionDispatchInfo? Error { get; set; }
    }
}
