using Game.Machines.MachineSystem.Networking;

namespace Game.Match;

/// <summary>Brings a player back into the match that he was in when the app ended.</summary>
public interface ISessionRejoinService
{
    /// <summary>A match waits to be gone on with.</summary>
    bool HasActiveMatch { get; }

    /// <summary>Ends when the back end has said where the player stands, or after a few seconds without a word.</summary>
    Task WaitForInitialMatchStateAsync(CancellationToken token = default);

    /// <summary>Hands the waiting match over, once.</summary>
    ActiveMatchModel? ConsumeActiveMatch();
}
