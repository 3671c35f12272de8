using Engine;
using FenloLib.NavigationLayer;
using Game.Boosters;
using Game.Content;
using Game.Games;
using Game.Machines.MachineSystem;
using Game.Matchmaking;
using Game.Session;
using Game.Video;
using Toolkit.PoolManagerFolder;

namespace Game.Machines;

/// <summary>
/// The screen of one match at a live claw machine. It knows nothing of the game: the machine controller drives its parts.
/// Taken from a pool for each match, and given back when it has closed.
/// </summary>
public sealed partial class MachinePanel : GenericPopup
{
    [Inject] readonly IMachineController machineController = null!;
    [Inject] readonly ILobbyService lobbyService = null!;
    [Inject] readonly IRewardIconsService rewardIconsService = null!;
    [Inject] readonly IPlayerModel playerModel = null!;
    [Inject] readonly IMatchBoostersService matchBoostersService = null!;

    public override string BusinessName => "Machine";

    /// <summary>Makes the screen ready for one match.</summary>
    public void Initialise(GameModel game)
    {
        base.Initialise();
        // The last match may have ended behind them.
        Settings.Initialise();
        Header.Initialise(lobbyService, rewardIconsService, playerModel.PlayerId);
        Header.OnSeatClicked = machineController.AvatarChangeRequest;
        Controls.Initialise(lobbyService, matchBoostersService);
        points.SetBallValues(game.BallValues);
        StreamView.ShowLoading();
        machineController.Init(this, game);
        machineController.Close += Close;
    }

    public void StartSession(MachineStreamModel stream) => machineController.StartSession(stream);

    public Task OnShow(PushMode pushMode) => NavigationManager.PushAsync(this, pushMode, instant: false);

    protected override void OnFocus(bool gained)
    {
        if (gained)
            machineController.HandleFocusGained();
    }

    protected override void OnDestroy() => machineController.Close -= Close;

    void Close(bool instant) => CloseAsync(instant).Forget();

    async Task CloseAsync(bool instant)
    {
        machineController.Close -= Close;
        machineController.EndVisit();
        await NavigationManager.CloseAsync(this, instant);
        Controls.OnClose();
        Header.OnClose();
        PoolManager.Return(this);
    }
}
