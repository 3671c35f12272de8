using Engine;
using FenloLib.NavigationLayer;
using FenloLib.NavigationLayer.PopupManager.Abstraction;
using Game.Backend;
using Game.Content;
using Game.Session;

namespace Game.Matchmaking;

/// <summary>The lobby. Opens and closes itself as the match that the player gets into demands.</summary>
public sealed partial class MatchmakingPanel : GenericPopup
{
    [Inject] readonly ILobbyService lobbyService = null!;
    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IMatchmakingService matchmaking = null!;
    [Inject] readonly IIconsService iconsService = null!;
    [Inject] readonly ILocalizationService localizationService = null!;
    [Inject] readonly IPopupController popupController = null!;
    [Inject] readonly IMaintenanceService maintenanceService = null!;
    [Inject] readonly IEndpointResource endpoints = null!;
    [Inject] readonly IMatchStage stage = null!;

    MatchmakingController? controller;

    public override string BusinessName => "Matchmaking";

    protected override void OnCreate()
    {
        Initialise();
        var session = new MatchmakingSessionData();
        var join = new MatchmakingJoinInteractor(view, lobbyService, matchmaking, new LobbyRosterBuilder(iconsService), session, playerManager);
        controller = new MatchmakingController(
            view, lobbyService, matchmaking, localizationService, popupController, maintenanceService, endpoints, playerManager, stage, join, session);
        controller.OpenRequested += mode => NavigationManager.PushAsync(this, mode, instant: false).Forget();
        controller.CloseRequested += () => NavigationManager.CloseAsync(this, instant: false).Forget();
        Application.Quitting += PutAway;
    }

    protected override void OnPause(bool paused) => controller?.HandleApplicationPause(paused);

    protected override void OnDestroy()
    {
        Application.Quitting -= PutAway;
        controller?.Dispose();
    }

    void PutAway() => controller?.HandleApplicationPause(true);
}
