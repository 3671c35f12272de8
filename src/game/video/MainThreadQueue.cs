namespace Game.Video;

/// <summary>Carries the callbacks of other threads to the main loop, in order.</summary>
public sealed class MainThreadQueue
{
    readonly Queue<Action> actions = [];

    /// <summary>From any thread.</summary>
    public void Enqueue(Action action)
    {
        lock (actions)
            actions.Enqueue(action);
    }

    /// <summary>Runs what is queued, also what is queued meanwhile. An action that fails ends it; those behind it stay for the next time.</summary>
    public void Drain()
    {
        while (TryTake(out var action))
            action();
    }

    bool TryTake([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Action? action)
    {
        lock (actions)
            return actions.TryDequeue(out action);
    }
}
