namespace Game.Machines.MachineSystem;

/// <summary>Runs the machine's screen: one visit at a time, each from <see cref="Init"/> to <see cref="EndVisit"/>.</summary>
public interface IMachineController
{
    /// <summary>The screen has to close; true: at once.</summary>
    event Action<bool>? Close;

    /// <summary>The visit is over.</summary>
    event Action? Closed;

    /// <summary>The match that has started on this screen.</summary>
    string? CurrentMatchId { get; }

    /// <summary>Where the prize belongs.</summary>
    RectTransform? RewardIconRect { get; }

    void Init(MachinePanel screen);

    void StartSession(MachineStreamModel stream);

    /// <summary>From now on this screen tells the player what goes wrong in his match.</summary>
    void TakeOver();

    /// <summary>Opens the first grab.</summary>
    void StartGame();

    /// <summary>In hundredths.</summary>
    void UpdateRewardAmount(int amount);

    /// <summary>Shows a player's card in place of the controls; for the local player the controls.</summary>
    void AvatarChangeRequest(string? playerId);

    /// <summary>Takes up a match that runs already.</summary>
    void HandleRejoin(ActiveMatchModel match);

    /// <summary>The player is back from another program.</summary>
    void HandleFocusGained();

    void ForceTeardown();

    void EndVisit();
}
