namespace Game.Match;

/// <summary>Brings a player back into the match that he was in when the app ended.</summary>
public interface ISessionRejoinService
{
    /// <summary>A match waits to be gone on with.</summary>
    bool HasActiveMatch { get; }

    /// <summary>Ends with the first word on the matter after signing in, or without one after 5 s.</summary>
    Task WaitForInitialMatchStateAsync(CancellationToken token = default);
}
