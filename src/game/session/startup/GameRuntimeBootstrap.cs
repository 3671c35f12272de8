namespace Game.Session;

/// <summary>The start of the app: what must stand before the first scene does, and the scenes themselves.</summary>
public static class GameRuntimeBootstrap
{
    const string HasLaunchedBefore = "HasLaunchedBefore";

    /// <summary>Call once, on the frame loop, with preferences open.</summary>
    public static void Start()
    {
        if (FenloLibManager.IsTestMode)
            DebugConsole.Collect();
        OnAfterAssembliesLoaded();
        OnBeforeSceneLoad();
        Debug.LogInfo($"{AppDeclinationManager.AppDeclination.AppName} {AppVersion.Get()} plays against {AppDeclinationManager.AppDeclination.ActiveUrl}");
        StartupTimeline.Mark("before the first scene");
        DefineScenes();
        Scene.LoadAsync("Boot").Forget();
        StartupTimeline.MarkNextFrame("first scene");
    }

    static void OnAfterAssembliesLoaded() => LoggerInitialiser.Init();

    static void OnBeforeSceneLoad()
    {
        LoggerInitialiser.BeforeSceneLoad();
        ActiveHostedAuthentication.BeforeSceneLoad();
        HandleFirstLaunch();
    }

    static void DefineScenes()
    {
        Scene.Define("Boot", scene =>
        {
            var manager = new SceneObject("Game");
            manager.Add<FenloLibManager>();
            manager.Add<GameAudioManager>();
            manager.Add<GameLifetimeScope>();
            scene.Add(manager);
        });
        Scene.Define("Main", scene =>
        {
            var scope = new SceneObject("Scope");
            scope.Add<MainLifetimeScope>(s => s.Parent = Scene.FindFirst<GameLifetimeScope>());
            scene.Add(scope);
        });
    }

    // Secrets may outlive the app on a phone: a new installation must not find its forerunner's player signed in.
    static void HandleFirstLaunch()
    {
        if (Preferences.GetInt(HasLaunchedBefore) != 0)
            return;
        Preferences.Set(HasLaunchedBefore, 1);
        // Damaged preferences have lost the mark, and their player must not be lost with it.
        if (Preferences.AreNew)
        {
            TokenStorage.DeleteAccessToken();
            TokenStorage.DeleteRefreshToken();
            LastSignInStorage.Delete();
            ActiveHostedAuthentication.Instance.ClearProviderSession().Forget();
            Debug.Log("First launch");
        }

        Preferences.Save();
    }
}
