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

    public override Floor Floor => Floor.Match;

    /// <summary>Makes the screen ready for one match.</summary>
    public void Prepare()
    {
        // The last match may have ended behind them.
        Settings.CloseGenericPanel(true, 0).Forget();
        Header.Initialise(lobbyService, rewardIconsService, playerModel.PlayerId);
        Header.OnSeatClicked = machineController.AvatarChangeRequest;
        Controls.Initialise(lobbyService, matchBoostersService);
        points.SetBallValues(lobbyService.GetGameModel()!.BallValues);
        StreamView.ShowLoading();
        machineController.Init(this);
        machineController.Close += Leave;
    }

    public void StartSession(MachineStreamModel stream) => machineController.StartSession(stream);

    public Task OnShow(PushMode pushMode) => OpenAsync(pushMode);

    protected override void OnFocus(bool gained)
    {
        if (gained)
            machineController.HandleFocusGained();
    }

    protected override void OnDestroy() => machineController.Close -= Leave;

    void Leave(bool instant) => CloseAsync(instant).Forget();

    async Task CloseAsync(bool instant)
    {
        machineController.Close -= Leave;
        machineController.EndVisit();
        await NavigationManager.CloseAsync(this, instant);
        Controls.OnClose();
        Header.OnClose();
        PoolManager.Return(this);
    }
}
