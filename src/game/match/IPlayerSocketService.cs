namespace Game.Match;

/// <summary>The player's one real-time connection to the back end.</summary>
public interface IPlayerSocketService
{
    /// <summary>After every connection, the later ones too.</summary>
    event Action Connected;

    /// <summary>The handler gets the event's payload as JSON.</summary>
    void On(string eventName, Action<string?> handler);

    void Off(string eventName, Action<string?> handler);
}
