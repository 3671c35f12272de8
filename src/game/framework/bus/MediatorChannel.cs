/// <summary>The handlers of one message type.</summary>
internal static class MediatorChannel<T> where T : ISystemEvent
{
    static readonly HashSet<Action<T>> set = [];

    // Replaced on every change and never modified: a delivery under way keeps the list it began with.
    static Action<T>[] chain = [];

    static MediatorChannel() => Mediator.Cleared += () =>
    {
        set.Clear();
        chain = [];
    };

    public static void InSubscribe(Action<T>? handler)
    {
        if (handler is not null && set.Add(handler))
            chain = [.. chain, handler];
    }

    public static void InUnSubscribe(Action<T>? handler)
    {
        if (handler is not null && set.Remove(handler))
            chain = [.. chain.Where(other => other != handler)];
    }

    public static void InRaise(T message)
    {
        foreach (var handler in chain)
            handler(message);
    }
}
