namespace Game.Session;

/// <summary>The picture of the splash, shown while the app behind it is still being put together.</summary>
public static class LaunchScreenOverlay
{
    const int AboveEverything = 2000;

    static Scene? scene;

    /// <summary>Seconds from the start of the program to its first picture; null when there was none.</summary>
    public static double? SeenAfter { get; private set; }

    /// <summary>Shows it, and comes back when it has been drawn.</summary>
    public static async Task ShowAsync()
    {
        var picture = new SceneObject("Launch screen");
        picture.Add<Canvas>(canvas => canvas.Order = AboveEverything);
        picture.Add<GameCanvasMatchWidthOrHeight>();
        SplashScreenView.AddArtwork(picture, picture);
        scene = Scene.Open("Launch");
        scene.Add(picture);
        await Wait.EndOfFrame();
        await Wait.NextFrame();
        SeenAfter = StartupTimeline.GetProcessUptimeSeconds();
    }

    /// <summary>The splash is on the screen for a frame before it is uncovered.</summary>
    public static async Task HideWhenSplashIsVisibleAsync()
    {
        await Wait.EndOfFrame();
        await Wait.NextFrame();
        Hide();
        await Wait.NextFrame();
    }

    static void Hide()
    {
        scene?.Unload();
        scene = null;
    }
}
