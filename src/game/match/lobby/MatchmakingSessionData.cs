namespace Game.Match;

public enum LobbyPhase
{
    Idle = 0,
    WaitingForOpponents = 1,

    /// <summary>The machine's screen stands behind the lobby.</summary>
    MachineAssigned = 2,

    HandedOffToMachine = 3,
}

/// <summary>What is known of the match that the player is getting into.</summary>
public sealed class MatchmakingSessionData
{
    public IPlayerModel? LocalPlayer { get; set; }

    /// <summary>The entry is paid: from here on there is no way back.</summary>
    public bool Charged { get; set; }

    /// <summary>The player has come back, and nobody has said yet whether he has paid.</summary>
    public bool IsChargeAssumed { get; set; }

    public string? MatchId { get; set; }
    public LobbyPhase Phase { get; set; }
}
