namespace Game.Match;

/// <summary>
/// The screens that the lobby hands a match over to. Until <see cref="ShowArena"/> the lobby tells the player what goes
/// wrong and takes the machine away again; from then on the machine's screen does both.
/// </summary>
public interface IMatchStage
{
    /// <summary>The machine's screen that was opened last has closed.</summary>
    event Action Closed;

    /// <summary>Puts the machine's screen behind the lobby, if there is one, and starts its video.</summary>
    void OpenMachine(MachineStreamModel stream);

    /// <summary>Ends when the reveal of the prize stands behind the lobby, which closes then. The reveal starts the game; without one it starts at once.</summary>
    Task ShowArena();

    /// <summary>Brings the open machine up to date with a match that runs already, and lets the player steer.</summary>
    void HandleRejoin(ActiveMatchModel match);

    /// <summary>Closes the machine's screen at once, if there is one.</summary>
    void ForceTeardown();
}
