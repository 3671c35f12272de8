/// <summary>The splash with its loading bar, the sign-in form and the nickname panel.</summary>
static class Splash
{
    /// <summary>
    /// Both calls only start their animations: Forget lets the bar run on after the method has
    /// returned, so the page is handed over while the bar still moves.
    /// </summary>
    public static void Loading(SceneObject page, int percent)
    {
        var (view, bar, _) = Create(page);
        view.StartBounce();
        bar.AnimateSectionAsync(0, percent, 0.1f, default).Forget();
    }

    public static void Form(SceneObject page, bool isSigningIn)
    {
        var (view, _, login) = Create(page);
        // The text holds {0} and {1} as plain marks, filled here by replacement with the two
        // addresses.
        login.SetTermsText(Game.Content.LocalizationService.Get("splash_terms_disclaimer").Replace("{0}", "https://a").Replace("{1}", "https://b"));
        login.ShowFormAsync(0.2f, view.PlayLastStageAsync).Forget();
        // The state comes a second after the form was told to show, so it meets a form that
        // already stands.
        if (isSigningIn)
            Tween.After(1, () => login.SetLoginInProgress(true));
    }

    /// <summary>
    /// Only null means a good name. Any other error, even an empty text, takes the branch that
    /// shows it and leaves the next button alone.
    /// </summary>
    public static void Nickname(SceneObject page, string name, string? error)
    {
        var (view, bar, login) = Create(page);
        bar.HideImmediately();
        login.ShowUsernamePanelAsync(name).Forget();
        if (error is not null)
            Tween.After(1, () => login.ShowInputError(error));
        else
            Tween.After(1, () => login.EnableNext(true));
    }

    public static void Saving(SceneObject page)
    {
        Nickname(page, "PixelFox", null);
        // Nickname enables the next button after 1 second; the saving state must come later, here
        // at 1.2, to be set on top of that.
        Tween.After(1.2f, () => Scene.FindFirst<LoginScreenView>()!.SetSaving(true));
    }

    public static void Update(SceneObject page, VersionState state)
    {
        Loading(page, 10);
        Loop.Post(() =>
        {
            var panel = UpdateEnforcerPanel.Create();
            page.Scene!.Add(panel.Object);
            panel.Show(new VersionResult(state, new Version(1, 4, 2, 1)));
        });
    }

    /// <summary>
    /// The bar gets its formatter before the view takes it over, and the form gets the view's
    /// method for shrinking the hero, so the three must be made together.
    /// </summary>
    static (SplashScreenView View, LoadingBarView Bar, LoginScreenView Login) Create(SceneObject page)
    {
        var view = SplashScreenView.New(Build.Group(page, "Under").Object.Add<CanvasGroup>().Fill().Object, page);
        var bar = LoadingBarView.New(page);
        var login = LoginScreenView.New(page);
        bar.SetProgressTextFormatter(percent => Game.Content.LocalizationService.Get("splash_loading_percent", percent));
        view.Initialise(bar);
        view.ResetLayout();
        login.Initialise(Accept, view.ShrinkHeroAndHideSectionsAsync);
        login.ResetLayout();
        return (view, bar, login);

        // Lets each name pass, so an error on these pages comes only from ShowInputError.
        static bool Accept(string? name, out string message, out UsernameErrorType type)
        {
            (message, type) = ("", UsernameErrorType.None);
            return true;
        }
    }
}
