/// <summary>Linking an account, over the home screen.</summary>
static class Accounts
{
    /// <summary>
    /// The providers are the accounts that the sample player has already linked. The panel is the
    /// same on this page and the next two, so they differ only in what it finds linked.
    /// </summary>
    public static void None(SceneObject page) => Open(page, new OpenRegisterAccountPanel(), "guest");

    public static void One(SceneObject page) => Open(page, new OpenRegisterAccountPanel(), "google");

    public static void Both(SceneObject page) => Open(page, new OpenRegisterAccountPanel(), "google", "apple");

    public static void BeforeDeposit(SceneObject page) => Open(page, new OpenRegisterBeforeDepositPanel(PushMode.InFront, _ => { }), "guest");

    /// <summary>
    /// The account that is already in use, with enough of its profile to draw face, frame and
    /// level.
    /// </summary>
    public static void Taken(SceneObject page) => Open(page, new OpenExistingAccount(PushMode.InFront, new(new()
    {
        Nickname = "FrogKing",
        Cosmetics = new() { Avatar = new() { Path = "avatar-frog" }, Border = new() { Path = "border-default" } },
        CurrentLevel = 14,
        CurrentXp = 510,
        XpToNextLevel = 1500,
    })), "guest");

    /// <summary>
    /// The type parameter hands the message to Mediator.Raise under its own type instead of as
    /// ISystemEvent.
    /// </summary>
    static void Open<T>(SceneObject page, T message, params string[] providers)
        where T : ISystemEvent
    {
        page.Add<SampleApp>(app => app.BackEnd.Player(providers: providers));
        Loop.Post(() => Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel))));
        // The home screen is raised first and gets a second to appear, so that the panel lies over
        // it.
        Tween.After(1, () => Mediator.Raise(message));
    }
}
