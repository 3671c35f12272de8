/// <summary>The settings, with and without an account.</summary>
static class Settings
{
    public static void Usual(SceneObject page) => Open(page, () => { }, "google");

    /// <summary>
    /// Position is set after the panel has opened, since List finds nothing before that.
    /// </summary>
    public static void End(SceneObject page) => Open(page, () => List.Position = Vector2.Zero, "google");

    public static void Guest(SceneObject page) => Open(page, () => { }, "guest");

    public static void UpdateIsDue(SceneObject page)
    {
        Open(page, () => { }, "google", "apple");
        page.Get<SampleApp>()!.BackEnd.Answers("GET /api/app-config/startup", new { appVersion = new { minSupportedVersion = "0.0.0.0", minRecommendedVersion = "99.0.0.0" } });
    }

    public static void Busy(SceneObject page) => Open(page, () =>
    {
        var toggles = List.Object.AllInChildren<Toggle>();
        foreach (var toggle in toggles)
            toggle.SetSilently(false);
        // The fourth switch in the order of the children is the one left on and busy, so with
        // fewer than four this throws.
        toggles[3].SetSilently(true);
        toggles[3].Object.Get<SwitchMotion>()!.IsBusy = true;
    }, "google");

    public static void Language(SceneObject page) => Open(page, () => Mediator.Raise(new OpenLanguageSelection()), "google");

    /// <summary>
    /// Null until OpenSettings has put the panel in the scene, so use it only inside the action
    /// given to Open.
    /// </summary>
    static ScrollView List => Scene.FindFirst<SettingsPanel>()!.Object.InChildren<ScrollView>()!;

    static void Open(SceneObject page, Action then, params string[] providers)
    {
        page.Add<SampleApp>(app => app.BackEnd.Player(providers: providers));
        Loop.Post(() => Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel))));
        // Settings open 0.6 seconds in, over a menu that is already there, and the action follows
        // 0.8 seconds later, when the panel can be found.
        Tween.After(0.6f, () => Mediator.Raise(new OpenSettings()));
        Tween.After(1.4f, then);
    }
}
