using Engine;
using FenloLib.NavigationLayer;
using Game.GameFlow;
using Game.Games;
using Game.Machines.MachineSystem.Networking;
using Game.Matchmaking;
using Game.Video;
using Toolkit.PoolManagerFolder;

namespace Game.Machines.MachineSystem;

public sealed class MatchStage(IMachineController machineController) : IMatchStage
{
    static readonly Template<MachinePanel> MachineTemplate = new("Machine", MachinePanel.Create);
    static readonly Template<ARewardArenaPanel> StandardArenaTemplate = new("RewardArena", StandardRewardArenaPanel.Create);
    static readonly Template<ARewardArenaPanel> SpinArenaTemplate = new("SpinRewardArena", SpinRewardArenaPanel.Create);

    public event Action? Closed
    {
        add => machineController.Closed += value;
        remove => machineController.Closed -= value;
    }

    public void OpenMachine(GameModel game, MachineStreamModel stream)
    {
        var screen = PoolManager.InstantiatePooledObject(MachineTemplate);
        screen.Initialise(game);
        screen.OnShow(PushMode.Behind).Forget();
        screen.StartSession(stream);
    }

    public Task ShowArena(GameModel game)
    {
        machineController.TakeOver();
        return PoolManager.InstantiatePooledObject(game.IsSpinArena ? SpinArenaTemplate : StandardArenaTemplate).OnShow(game, PushMode.Behind);
    }

    public void HandleRejoin(ActiveMatchModel match) => machineController.HandleRejoin(match);

    public void ForceTeardown() => machineController.ForceTeardown();
}
