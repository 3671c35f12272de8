using Engine;
using FenloLib.NavigationLayer;
using FenloLib.NavigationLayer.PopupManager.Abstraction;
using Game.Analytics;
using Game.Content;
using Game.Match;
using Game.Profile;

namespace Game.Session;

/// <summary>What the player sees from the first frame to the arena, and again after signing out.</summary>
public sealed partial class SplashScreenPanel : GenericPopup
{
#pragma warning disable CS0649 // filled by the scope
    [Inject] readonly IAuthService authService = null!;
    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IPlayerModel playerModel = null!;
    [Inject] readonly IPopupController popupController = null!;
    [Inject] readonly IGameLinksModel links = null!;
    [Inject] readonly ILocalizationService localizationService = null!;
    [Inject] readonly IPlayerBehaviorAnalytics analytics = null!;
    [Inject] readonly IUniqueUserNameController uniqueUserNameController = null!;
    [Inject] readonly IMainSceneLoader mainSceneLoader = null!;
    [Inject] readonly ISessionRejoinService sessionRejoinService = null!;
    [Inject] readonly IVersioningService versioningService = null!;
    [Inject] readonly ISoftUpdatePromptStorage softUpdatePromptStorage = null!;
    [Inject] readonly IMaintenanceService maintenanceService = null!;
    [Inject] readonly IAttributionStartup attributionStartup = null!;
    [Inject] readonly IStartupPermissions startupPermissions = null!;
    [Inject] readonly IQuickReloginService quickRelogin = null!;
#pragma warning restore CS0649

    SplashScreenController controller = null!;

    public override string BusinessName => "SplashScreen";

    public override void Initialise()
    {
        base.Initialise();
        view.Initialise(loadingBarView);
        loginView.Initialise(uniqueUserNameController.ValidateUsername, view.ShrinkHeroAndHideSectionsAsync);

        var tokenGate = new SessionTokenGate();
        var session = new SessionInteractor(authService, playerManager, playerModel, tokenGate, quickRelogin);
        var maintenanceGate = new MaintenanceGateInteractor(maintenanceService);
        var loginScreen = new LoginScreenController(
            loginView,
            session,
            maintenanceGate,
            new LoginInteractor(loginView, authService, analytics),
            new UsernameInteractor(loginView, uniqueUserNameController, playerManager, analytics, authService, tokenGate),
            new PolicyConsentInteractor(popupController, links, localizationService),
            popupController,
            localizationService,
            view.PlayLastStageAsync);

        controller = new SplashScreenController(popupController, localizationService, analytics, startupPermissions, attributionStartup);
        controller.Configure(
            view, loadingBarView, () => IsOpen, session, new PostLoginActivationInteractor(sessionRejoinService, mainSceneLoader),
            loginScreen, maintenanceGate, RunStartupChecksAsync(maintenanceGate), WaitUntilSeenAsync());
        controller.ReopenRequested += mode => ReopenAsync(mode).Forget();
        controller.CloseRequested += () => NavigationManager.CloseAsync(this, false).Forget();
        OnBeforeOpen += controller.ResetView;
        OnBeforeClose += controller.ResetView;

        NavigationManager.PushAsync(this, PushMode.InFront, true).Forget();
        controller.ResetView();
        controller.StartSequenceAsync().Forget();
    }

    protected override void OnCreate() => Initialise();

    protected override void OnDestroy() => controller.Dispose();

    async Task ReopenAsync(PushMode mode)
    {
        await NavigationManager.CloseAsync(this, false);
        controller.ResetView();
        await NavigationManager.PushAsync(this, mode, false);
        NavigationManager.CloseAllButFirst().Forget();
        controller.StartSequenceAsync().Forget();
    }

    async Task WaitUntilSeenAsync()
    {
        await Wait.EndOfFrame(Object.Destroyed);
        await Wait.NextFrame(Object.Destroyed);
    }

    async Task RunStartupChecksAsync(IMaintenanceGateInteractor maintenanceGate)
    {
        try
        {
            await CheckVersion();
            await maintenanceGate.WaitUntilAvailableAsync(Object.Destroyed);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Debug.LogException(e);
        }
    }

    async Task CheckVersion()
    {
        var result = await versioningService.CheckVersion(Object.Destroyed);
        if (result.State == VersionState.None) Debug.LogError("[SplashScreen] Versioning service failed]");
        var isSoft = result.State == VersionState.SoftUpdate;
        if (result.State != VersionState.HardUpdate && !(isSoft && ShouldShowSoftUpdate(result))) return;

        var dismissed = new TaskCompletionSource();
        updateEnforcerPanel.Dismissed += dismissed.SetResult;
        updateEnforcerPanel.Show(result);
        if (isSoft) softUpdatePromptStorage.MarkShown(result.NeededVersion?.ToString(), DateTime.UtcNow);
        await dismissed.Task.WaitAsync(Object.Destroyed);
        updateEnforcerPanel.Hide();
    }

    bool ShouldShowSoftUpdate(VersionResult result) => SoftUpdatePromptPolicy.ShouldShow(
        softUpdatePromptStorage.LastShownUtc, softUpdatePromptStorage.LastShownVersion, result.NeededVersion?.ToString(), result.SoftUpdateInterval, DateTime.UtcNow);
}
