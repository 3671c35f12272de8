namespace Game.Match;

/// <summary>The signed-in player's one real-time connection. Everything here happens on the frame loop.</summary>
public interface IPlayerSocketService
{
    event Action Connected;

    /// <summary>The connection was lost and comes back by itself; not raised when the player leaves, nor for one that is only renewed.</summary>
    event Action Disconnected;

    bool IsConnected { get; }

    /// <summary>The handler gets the JSON of the event's first value, or null when it has none. It also hears what later connections bring.</summary>
    void On(string name, Action<string?> handler);

    void Off(string name, Action<string?> handler);

    /// <summary>For events that want an answer: the second argument sends it, whenever that may be.</summary>
    void OnWithAck(string name, Action<string?, Func<Task>> handler);

    void OffWithAck(string name, Action<string?, Func<Task>> handler);

    void Emit(string name, params object[] data);

    /// <summary>The server's answer; the default of the type when there is none, because the connection ended or too much time passed.</summary>
    Task<T?> EmitWithAck<T>(string name, params object[] data);

    /// <summary>Makes the server say anew how things stand, as it does at the start of every connection.</summary>
    void Reconnect();

    Task WaitForConnection(CancellationToken token);
}
