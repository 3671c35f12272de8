/*
 * Makes async callers take turns: Enter hands out a ticket, at once or after a wait in the queue,
 * and disposing of it lets the next one in.
 */
namespace Engine;

/// <summary>Lets one caller in at a time, in order of asking. Waiters go on inside the release.</summary>
public sealed class AsyncLock
{
    readonly LinkedList<TaskCompletionSource> waiting = [];
    bool isTaken;

    public async Task<IDisposable> Enter(CancellationToken token = default)
    {
        token.ThrowIfCancellationRequested();
        if (isTaken)
        {
            var turn = new TaskCompletionSource();
            waiting.AddLast(turn);
            using var givingUp = token.Register(() =>
            {
                // A turn already given has left the list, so cancelling it then changes nothing.
                if (waiting.Remove(turn))
                    turn.TrySetCanceled(token);
            });
            await turn.Task;
        }

        isTaken = true;
        return new Ticket(this);
    }

    void Release()
    {
        // Stays taken while somebody waits, so no newcomer slips in before them.
        isTaken = waiting.Count > 0;
        if (waiting.First is not { } next)
            return;
        waiting.RemoveFirst();
        next.Value.TrySetResult();
    }

    sealed class Ticket(AsyncLock owner) : IDisposable
    {
        AsyncLock? owner = owner;

        public void Dispose()
        {
            var release = owner;
            // Cleared first, so a second Dispose can't release somebody else's turn.
            owner = null;
            release?.Release();
        }
    }
}
