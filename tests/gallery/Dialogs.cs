/*
 * Shows the dialogs over the page of controls, so that there is something behind them to cover.
 * Open builds that page, and one turn of the loop later it makes the three popups with a
 * PopupController and asks the question. Nobody waits for the answer, so the dialog stays open for
 * the picture. Location goes another way and lets the sample app's own service ask.
 */
using Autofac;

/// <summary>The standard dialogs over a screen.</summary>
static class Dialogs
{
    public static void Question(SceneObject page) =>
        Open(page, d => d.ShowQuestion("Leave the match?", "Your entry is not paid back and the others play on without you.", "YES", "NO", highlightYes: false, yesIsLeft: true));

    /// <summary>
    /// The opposite in all that can differ: no title, a long text, the other button highlighted and
    /// the sides changed over.
    /// </summary>
    public static void OtherWayRound(SceneObject page) =>
        Open(page, d => d.ShowQuestion(null, "Do you want to delete your account? Everything that you own goes with it, also what you have won.", "YES", "NO", highlightYes: true, yesIsLeft: false));

    /// <summary>Who plays for cash and keeps his whereabouts to himself is shown the way to the phone's settings.</summary>
    public static void Location(SceneObject page)
    {
        page.Add<SampleApp>();
        // Posted, so that the app has had its turn to start before its container is used.
        Loop.Post(() => Scene.FindFirst<SampleApp>()!.Container.Resolve<Game.Compliance.GeoCheckService>().OfferSettings().Forget());
    }

    public static void Info(SceneObject page) => Open(page, d => d.ShowInfo("The machine is busy.", null, null));

    /// <summary>
    /// Fourteen lines and a title wider than the dialog show what happens to text that does not
    /// fit.
    /// </summary>
    public static void LongInfo(SceneObject page) =>
        Open(page, d => d.ShowInfo(string.Join("\n", Enumerable.Range(1, 14).Select(i => $"{i}. Every rule of the game, one after the other.")), "A title that is far too long for a single line", null));

    public static void Confirmation(SceneObject page) =>
        Open(page, d => d.ShowConfirmation("Thank you!", "We have your message and answer within a day.", "OK"));

    public static void Spinner(SceneObject page)
    {
        Controls.Build(page);
        Loop.Post(() =>
        {
            // Both ways of showing that something loads, the spinner and the whole screen, lie on
            // one page.
            page.Scene!.Add(LoadingSpinner.Create().Object);
            LoadingScreen.Show();
        });
    }

    static void Open(SceneObject page, Func<IPopupController, Task> ask)
    {
        Controls.Build(page);
        Loop.Post(() =>
        {
            // The popups and the controller must share this one, or they would not know of each
            // other's place in the order.
            var stack = new NavigationManager();
            ask(new PopupController(Add(InfoPanelView.Create()), Add(QuestionPanelView.Create()), Add(ConfirmationPanelView.Create()), stack)).Forget();

            // The popup gets its navigation before it enters the scene, and is initialised only
            // once it is there. The type parameter gives it back as its own kind, which the
            // controller's constructor asks for.
            T Add<T>(T popup)
                where T : GenericPopup
            {
                popup.NavigationManager = stack;
                page.Scene!.Add(popup.Object);
                popup.Initialise();
                return popup;
            }
        });
    }
}
