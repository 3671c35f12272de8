namespace Engine;

/// <summary>Brings awaited work back to the frame loop: from another thread in the next frame, from the loop itself still in this one.</summary>
sealed class LoopContext : SynchronizationContext
{
    public override void Post(SendOrPostCallback callback, object? state) => Loop.Post(() =>
    {
        // An answer may come after the app that asked for it has ended.
        if (Loop.Context == this)
            callback(state);
    });

    public override void Send(SendOrPostCallback callback, object? state) =>
        throw new NotSupportedException("Nothing waits for the frame loop.");
}
