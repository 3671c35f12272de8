/// <summary>Web pages inside the game, over the settings, and the card that stands there while one is open beside it.</summary>
static class WebPages
{
    public static void Page(SceneObject page) => Open(page);

    public static void GoneOn(SceneObject page)
    {
        var app = Open(page);
        // Open raises the panel at 1.4 seconds, so by 2.2 there is a first page to send on.
        Tween.After(2.2f, () => app.Browser.Pages[0].Go("http://practice.example:5480/cash-out"));
    }

    /// <summary>
    /// Set at once, while the panel opens only 1.4 seconds later, so the page is blank from its
    /// start. Elsewhere relies on the same gap.
    /// </summary>
    public static void Loading(SceneObject page) => Open(page).Browser.IsBlank = true;

    public static void Elsewhere(SceneObject page)
    {
        var app = Open(page);
        app.Browser.IsThere = false;
    }

    /// <summary>For the third time in a row.</summary>
    public static void Question(SceneObject page) => AskAgain(page, "Leave without saving?");

    public static void LongQuestion(SceneObject page) => AskAgain(page, string.Join("\n\n", Enumerable.Range(1, 30).Select(part =>
        $"{part}. What you have entered on this page will be lost when you leave it now, and you will have to enter it again.")));

    public static void Beside(SceneObject page)
    {
        Settings.Usual(page);
        Tween.After(1.4f, () => BackToGameCard.Show(() => { }));
    }

    /// <summary>
    /// Answers the first two questions with OK and leaves the third open, which is the state to be
    /// seen.
    /// </summary>
    static void AskAgain(SceneObject page, string text)
    {
        var app = Open(page);
        Tween.After(2.2f, () => AskAsync().Forget());

        async Task AskAsync()
        {
            for (var i = 0; i < 3; i++)
            {
                // The answer is kept and awaited only after the tap; awaiting it here would wait
                // for a tap that never comes.
                var answer = app.Browser.Pages[0].Asks!(text, true);
                if (i == 2)
                    break;
                // Gives the question a frame to appear, so that its button can be found.
                await Wait.NextFrame();
                TestInput.Tap(Scene.FindObject(LocalizationService.Get(LocKeys.Shared.Ok))!.Get<Button>()!);
                await answer;
            }
        }
    }

    /// <summary>
    /// Returns the app before the panel is open, so callers can still change the browser.
    /// </summary>
    static SampleApp Open(SceneObject page)
    {
        Settings.Usual(page);
        Tween.After(1.4f, () => Mediator.Raise(new OpenWebViewPanel("https://jentri.example/terms", PushMode.InFront)));
        return page.Get<SampleApp>()!;
    }
}
