namespace Game.Session;

/// <summary>What the player sees from the first frame to the arena, and again after signing out.</summary>
public sealed partial class SplashScreenPanel : GenericPopup
{
    [Inject] readonly SplashScreenController controller = null!;
    [Inject] readonly IUniqueUserNameController uniqueUserNameController = null!;
    [Inject] readonly IVersioningService versioningService = null!;
    [Inject] readonly ISoftUpdatePromptStorage softUpdatePromptStorage = null!;

    // From the moment in which it begins to close.
    bool hasClosed;

    public override string BusinessName => "SplashScreen";

    public override Floor Floor => Floor.SignIn;

    protected override void OnReady()
    {
        view.Initialise(loadingBarView);
        loginView.Initialise(uniqueUserNameController.ValidateUsername, view.ShrinkHeroAndHideSectionsAsync);

        var splashVisible = LaunchScreenOverlay.HideWhenSplashIsVisibleAsync();
        controller.Configure(() => !hasClosed, CheckVersion(), splashVisible);
        controller.ReopenRequested += mode => ReopenAsync(mode).Forget();
        controller.CloseRequested += Leave;
        this.Listen<UserLoggedIn>(_ => CloseAllOthers());
        OnBeforeOpen += controller.ResetView;
        // The picture stays as it is while it fades.
        OnBeforeClose += controller.CancelSequence;

        NavigationManager.PushAsync(this, PushMode.InFront, true).Forget();
        controller.ResetView();
        StartWhenSeenAsync(splashVisible).Forget();
    }

    // The frames in which the app was put together took long: an intro that had begun in them would jump.
    async Task StartWhenSeenAsync(Task splashVisible)
    {
        await splashVisible;
        StartupTimeline.Mark("splash");
        Debug.LogInfo($"[Startup] First picture {LaunchScreenOverlay.SeenAfter:0.00} s after the start of the program, moving after {StartupTimeline.GetProcessUptimeSeconds():0.00} s");
        await controller.StartSequenceAsync();
    }

    void Leave()
    {
        hasClosed = true;
        Close();
    }

    async Task ReopenAsync(PushMode mode)
    {
        hasClosed = false;
        await NavigationManager.CloseAsync(this, false);
        controller.ResetView();
        await NavigationManager.PushAsync(this, mode, false);
        CloseAllOthers();
        controller.StartSequenceAsync().Forget();
    }

    // What has opened for a player who has gone, if ever so late, and what he was told.
    void CloseAllOthers()
    {
        while (NavigationManager.Top is { } dialog && dialog != this)
            NavigationManager.CloseAsync(dialog, instant: false).Forget();
        NavigationManager.CloseAllButFirst().Forget();
    }

    // An answer that comes late still counts: the dialog stands above everything. A mere invitation must not burst into a game.
    async Task CheckVersion()
    {
        try
        {
            var answer = versioningService.CheckVersion(Object.Destroyed);
            var update = OfferUpdateAsync(answer);
            if (await answer.IsOverWithin(StartupSequenceTiming.OptionalLimit, "the versions that are wanted", Object.Destroyed))
                await update;
            else
                update.Forget();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Debug.LogException(e);
        }
    }

    async Task OfferUpdateAsync(Task<VersionResult> answer)
    {
        var result = await answer;
        if (result.State == VersionState.None)
            Debug.LogError("[SplashScreen] Versioning service failed]");
        var isSoft = result.State == VersionState.SoftUpdate;
        if (result.State != VersionState.HardUpdate && !(isSoft && !hasClosed && ShouldShowSoftUpdate(result)))
            return;

        Debug.LogInfo($"[SplashScreen] {result.State} from {result.CurrVersion} to {result.NeededVersion}");
        var dismissed = new TaskCompletionSource();
        updateEnforcerPanel.Dismissed += () => dismissed.TrySetResult();
        updateEnforcerPanel.Show(result);
        if (isSoft)
            softUpdatePromptStorage.MarkShown(result.NeededVersion?.ToString(), DateTime.UtcNow);
        await dismissed.Task.WaitAsync(Object.Destroyed);
        updateEnforcerPanel.Hide();
    }

    bool ShouldShowSoftUpdate(VersionResult result) => SoftUpdatePromptPolicy.ShouldShow(
        softUpdatePromptStorage.LastShownUtc, softUpdatePromptStorage.LastShownVersion, result.NeededVersion?.ToString(), result.SoftUpdateInterval, DateTime.UtcNow);
}
