/// <summary>The tools for testers.</summary>
static class Tools
{
    public static void Menu(SceneObject page) => Open(page, () => { });

    public static void Wallet(SceneObject page) => Open(page, () => Tap("Wallet and items"));

    /// <summary>
    /// The second button is looked up only after the first has been clicked, so the order must
    /// stay.
    /// </summary>
    public static void Odds(SceneObject page) => Open(page, () =>
    {
        Tap("Machines");
        Tap("Table of odds");
    });

    public static void Widget(SceneObject page) => Open(page, () =>
    {
        Mediator.Raise(new UserLoggedIn());
        Tap("Home widget");
    });

    public static void Permissions(SceneObject page) => Open(page, () => Tap("Permissions"));

    public static void Video(SceneObject page) => Open(page, () => Tap("Video"));

    /// <summary>
    /// The page is closed last, because Tap looks for its buttons on that page.
    /// </summary>
    public static void Floating(SceneObject page) => Open(page, () =>
    {
        Tap("i-clock");
        Tap("Show Floating Language");
        Tap("Show Floating Console");
        Tap("i-close");
    });

    public static void Console(SceneObject page) => Open(page, () =>
    {
        // The error gives the console a line to show, long enough to test how it is laid out. The
        // tenth of a second after it lets the line arrive before it is looked up.
        Debug.LogError("[Gallery] A line to be read: " + new string('x', 300));
        Tween.After(0.1f, () =>
        {
            var console = Scene.FindFirst<DebugConsole>()!.Object;
            // The mover is tapped before an item is clicked; both handlers are called directly,
            // without a pointer.
            console.InChildren<DebugMover>()!.Tapped!();
            console.InChildren<DebugConsoleItem>()!.Object.Get<Button>()!.Clicked!();
        });
    });

    public static void Stream(SceneObject page) => Open(page, () =>
    {
        Mediator.Raise(new OpenMachineDebugStream("m2"));
        // The picture follows half a second after the stream was asked for, when there is
        // something to show it.
        Tween.After(0.5f, () => page.Get<SampleApp>()!.ShowPicture(Machine.Picture));
    });

    public static void HalfWheel(SceneObject page) => Open(page, () => Mediator.Raise(new OpenHalfWheel(PushMode.InFront, new() { SliceLabelOffset = 0.85f }, 10)));

    /// <summary>
    /// HasTools is set while the app is being added. The menu follows on the next turn of the loop,
    /// the page of tools at 0.6 seconds and the action at 1.4, so Tap must not be called before
    /// that.
    /// </summary>
    static void Open(SceneObject page, Action then)
    {
        page.Add<SampleApp>(app => app.HasTools = true);
        Loop.Post(() => Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel))));
        Tween.After(0.6f, () => Mediator.Raise(new ShowDebugPage()));
        Tween.After(1.4f, then);
    }

    /// <summary>
    /// Calls the handler of the first button with exactly this name. It throws if the page, the
    /// button or its handler is missing, so a renamed button breaks the pages that tap it.
    /// </summary>
    static void Tap(string button) => Scene.FindFirst<DebugPageView>()!.Object.AllInChildren<Button>().First(one => one.Name == button).Clicked!();
}
