namespace Game.Match;

/// <summary>Brings a player back into the match that he was in when the app ended.</summary>
public interface ISessionRejoinService
{
    /// <summary>A match waits to be gone on with.</summary>
    bool HasActiveMatch { get; }
}
