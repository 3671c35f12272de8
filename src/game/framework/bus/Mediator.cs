/// <summary>The app's message bus: a message reaches every handler of its type at once, in the order of subscription. Main loop only.</summary>
public static class Mediator
{
    internal static event Action? Cleared;

    public static void Subscribe<T>(Action<T>? handler) where T : ISystemEvent => MediatorChannel<T>.InSubscribe(handler);

    /// <summary>Hears the message until the token ends.</summary>
    public static void Subscribe<T>(Action<T> handler, CancellationToken until) where T : ISystemEvent
    {
        Subscribe(handler);
        until.Register(() => UnSubscribe(handler));
    }

    /// <summary>Hears the message for as long as the component's object lives.</summary>
    public static void Listen<T>(this Component listener, Action<T> handler) where T : ISystemEvent =>
        Subscribe(handler, listener.Object.Destroyed);

    public static void UnSubscribe<T>(Action<T>? handler) where T : ISystemEvent => MediatorChannel<T>.InUnSubscribe(handler);

    public static void Raise<T>(T message) where T : ISystemEvent => MediatorChannel<T>.InRaise(message);

    /// <summary>Forgets every handler, so that one test does not hear another's screens.</summary>
    public static void Reset() => Cleared?.Invoke();
}
