/*
 * Opens the machine screen and the reward arena from pooled panels and passes the other requests
 * on to the machine controller, which also raises Closed. The stage keeps no state of its own;
 * ShowArena reads the game from the lobby.
 */
namespace Game.Machines.MachineSystem;

public sealed class MatchStage(IMachineController machineController, IMatchmakingService matchmaking, ILobbyService lobby) : IMatchStage
{
    static readonly Template<MachinePanel> MachineTemplate = new("Machine", MachinePanel.Create);
    static readonly Template<ARewardArenaPanel> StandardArenaTemplate = new("RewardArena", StandardRewardArenaPanel.Create);
    static readonly Template<ARewardArenaPanel> SpinArenaTemplate = new("SpinRewardArena", SpinRewardArenaPanel.Create);

    public event Action? Closed
    {
        add => machineController.Closed += value;
        remove => machineController.Closed -= value;
    }

    public void OpenMachine(MachineStreamModel stream)
    {
        var screen = PoolManager.InstantiatePooledObject(MachineTemplate);
        screen.Prepare();
        screen.OnShow(PushMode.Behind).Forget();
        screen.StartSession(stream);
    }

    /// <summary>
    /// The lobby must hold a game by now. A failure of the panel is caught here, so the caller's
    /// task still completes; one from TakeOver or the lobby reaches the caller.
    /// </summary>
    public async Task ShowArena()
    {
        machineController.TakeOver();
        var game = lobby.GetGameModel()!;
        try
        {
            await PoolManager.InstantiatePooledObject(game.IsSpinArena ? SpinArenaTemplate : StandardArenaTemplate).OnShow(PushMode.Behind);
        }
        catch (Exception failure)
        {
            // The player has paid: he gets his match, if without the show.
            Debug.LogException(failure);
            // Without the arena, the reward amount, the ready acknowledgement and the start are
            // issued from here, the start last.
            machineController.UpdateRewardAmount(game.RewardValue);
            matchmaking.AckMatchConfirmReady().Forget();
            machineController.StartGame();
        }
    }

    public void HandleRejoin(ActiveMatchModel match) => machineController.HandleRejoin(match);

    public void ForceTeardown() => machineController.ForceTeardown();
}
