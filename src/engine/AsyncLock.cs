namespace Engine;

/// <summary>Lets one caller in at a time, in order of asking. Waiters go on inside the release.</summary>
public sealed class AsyncLock
{
    readonly LinkedList<TaskCompletionSource<IDisposable>> waiting = [];
    bool isTaken;

    public Task<IDisposable> Enter(CancellationToken token = default)
    {
        if (token.IsCancellationRequested) return Task.FromCanceled<IDisposable>(token);
        if (!isTaken)
        {
            isTaken = true;
            return Task.FromResult<IDisposable>(new Ticket(this));
        }

        var next = new TaskCompletionSource<IDisposable>();
        waiting.AddLast(next);
        if (token.CanBeCanceled)
        {
            token.Register(() =>
            {
                if (waiting.Remove(next)) next.TrySetCanceled(token);
            });
        }

        return next.Task;
    }

    void Release()
    {
        if (waiting.First is not { } next)
        {
            isTaken = false;
            return;
        }

        waiting.RemoveFirst();
        next.Value.TrySetResult(new Ticket(this));
    }

    sealed class Ticket(AsyncLock owner) : IDisposable
    {
        AsyncLock? owner = owner;

        public void Dispose()
        {
            var release = owner;
            owner = null;
            release?.Release();
        }
    }
}
