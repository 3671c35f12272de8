/*
 * Opens the player's profile in a sample app and leads it to a state with taps, typing and
 * messages at set times. Open adds the app, lets the state change the back end and then posts the
 * message for the profile. Edit, SeeMore and Withdrawal go on from there to the editor, the full
 * history and the withdrawal panel. Steps are timed and not awaited, so each delay has to be long
 * enough for what it touches to exist. The properties look up their views at each use and throw
 * while these are missing.
 */
using Autofac;

/// <summary>The player's own pages.</summary>
static class Profile
{
    public static void Matches(SceneObject page) => Open(page);

    public static void Transactions(SceneObject page)
    {
        Open(page);
        Tween.After(1, () => TestInput.Tap(Tabs.All[1].Button));
    }

    public static void Guest(SceneObject page) => Open(page, app =>
    {
        app.BackEnd.Player(providers: "guest");
        app.BackEnd.Identity("pending");
    });

    public static void NotVerified(SceneObject page) => Open(page, app => app.BackEnd.Identity("pending"));

    public static void InReview(SceneObject page)
    {
        // The request for the state fails, so the review is made known by the message a second
        // later and not by an answer.
        Open(page, app => app.BackEnd.Fails("GET /api/kyc/checkpoints/state"));
        Tween.After(1, () => Mediator.Raise(new EnableInReviewState()));
    }

    /// <summary>
    /// The request stays open and does not fail, so the page keeps waiting to learn the state.
    /// </summary>
    public static void Unknown(SceneObject page) => Open(page, app => app.BackEnd.Hangs("GET /api/kyc/checkpoints/state"));

    public static void WithoutWithdrawals(SceneObject page)
    {
        // Guest has already opened the profile, so only the message is left to send.
        Guest(page);
        Tween.After(1, () => Mediator.Raise(new HideDebugKYCSection()));
    }

    public static void NewPlayer(SceneObject page) => Open(page, app => app.BackEnd.Answers("GET /api/games/history", new { items = Array.Empty<object>(), total = 0 }));

    /// <summary>
    /// Left hanging, the history is still on its way in the picture; Unreachable lets the same
    /// request fail instead.
    /// </summary>
    public static void Waiting(SceneObject page) => Open(page, app => app.BackEnd.Hangs("GET /api/games/history"));

    public static void Unreachable(SceneObject page) => Open(page, app => app.BackEnd.Fails("GET /api/games/history"));

    public static void AllMatches(SceneObject page) => SeeMore(page, 0);

    public static void AllTransactions(SceneObject page) => SeeMore(page, 1);

    /// <summary>For the clock.</summary>
    public static void ManyMatches(SceneObject page) => SeeMore(page, 0, app => app.BackEnd.Matches(40));

    public static void Avatars(SceneObject page)
    {
        Edit(page);
        // The seventh item, so the sample player needs at least seven avatars.
        Tween.After(1, () => TestInput.Tap(Items[6]));
    }

    public static void Borders(SceneObject page)
    {
        Edit(page);
        Tween.After(0.8f, () => TestInput.Tap(EditorTabs.All[1].Button));
        // Comes after the tap on the second tab, and Items is read only now, so the index counts
        // what that tab shows.
        Tween.After(1.2f, () => TestInput.Tap(Items[2]));
    }

    public static void Refused(SceneObject page)
    {
        Edit(page, app => app.BackEnd.Refuses("PATCH /api/profile/update", ApplicationErrorType.NicknameConflict));
        // Finds the button by the text it shows, written out here and not taken from the
        // localization, so it has to read exactly SAVE.
        Tween.After(1, () => TestInput.Tap(Scene.FindFirst<EditProfilePanel>()!.Object.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == "SAVE")));
    }

    public static void NoItems(SceneObject page) => Edit(page, app => app.BackEnd.Answers("GET /api/player/items?group=avatar", new { items = Array.Empty<object>() }));

    public static void Nickname(SceneObject page)
    {
        Edit(page);
        Tween.After(0.8f, () => TestInput.Tap(Scene.FindFirst<EditProfileHeader>()!.EditNicknameButton));
    }

    public static void WrongNickname(SceneObject page)
    {
        Nickname(page);
        // Nickname taps at 0.8 seconds, which leaves one second for the field to open and take the
        // typing.
        Tween.After(1.8f, () => TestInput.Type("..Fox"));
    }

    public static void Withdraw(SceneObject page)
    {
        Withdrawal(page, new(PushMode.InFront, WithdrawalViewState.Withdrawal));
        // The panel is asked for at 0.6 seconds, the field is tapped at 1.3 and typed into at 1.5:
        // the tap has to give it the focus first.
        Tween.After(1.3f, () => TestInput.Tap(Amount));
        Tween.After(1.5f, () => TestInput.Type("25.00"));
    }

    public static void TooMuch(SceneObject page)
    {
        Withdrawal(page, new(PushMode.InFront, WithdrawalViewState.Withdrawal));
        Tween.After(1.3f, () => TestInput.Tap(Amount));
        Tween.After(1.5f, () =>
        {
            TestInput.Type("250.00");
            // Pressed right after the typing, in the same action, so the amount is in the field by
            // then.
            TestInput.Tap(Panel.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == LocalizationService.Get(LocKeys.Profile.Withdraw)));
        });
    }

    public static void WithdrawInfo(SceneObject page)
    {
        Withdrawal(page, new(PushMode.InFront, WithdrawalViewState.Withdrawal));
        // The panel's first button by position, so one placed before it would be tapped instead.
        Tween.After(1.3f, () => TestInput.Tap(Panel.AllInChildren<Button>()[0]));
    }

    public static void OnItsWay(SceneObject page) => Withdrawal(page, new(PushMode.InFront, WithdrawalViewState.Pending));

    /// <summary>
    /// Brings a reason with it, where Failed uses the same state without one.
    /// </summary>
    public static void Cancelled(SceneObject page) => Withdrawal(page, new(PushMode.InFront, WithdrawalViewState.Failed, LocKeys.Withdraw.Cancelled));

    public static void Failed(SceneObject page) => Withdrawal(page, new(PushMode.InFront, WithdrawalViewState.Failed));

    static SceneObject Panel => Scene.FindFirst<WithdrawalPanel>()!.Object;

    static InputField Amount => Panel.InChildren<InputField>()!;

    // With the limits that a tap on WITHDRAW has found out.
    static void Withdrawal(SceneObject page, OpenWithdrawalPanel message)
    {
        Open(page);
        Tween.After(0.6f, () =>
        {
            // For this state the message is only read, not raised: the flow service opens the
            // panel. The other states raise the message they were given.
            if (message.State == WithdrawalViewState.Withdrawal)
                Scene.FindFirst<SampleApp>()!.Container.Resolve<IWithdrawalFlowService>().RequestWithdrawal().Forget();
            else
                Mediator.Raise(message);
        });
    }

    /// <summary>
    /// The editor's own tabs; the property Tabs finds those of the history instead.
    /// </summary>
    static Tabs EditorTabs => Scene.FindFirst<EditProfilePanel>()!.Object.InChildren<Tabs>()!;

    static IReadOnlyList<CustomizationItem> Items => Scene.FindFirst<CustomizationPopulator>()!.Object.AllInChildren<CustomizationItem>();

    static void Edit(SceneObject page, Action<SampleApp>? change = null)
    {
        Open(page, change);
        // The short delay lets the posted message for the profile go first, so the editor opens
        // over it.
        Tween.After(0.1f, () => Mediator.Raise(new OpenEditProfile()));
    }

    static Tabs Tabs => Scene.FindFirst<HistorySelectorView>()!.Object.InChildren<Tabs>()!;

    static void SeeMore(SceneObject page, int tab, Action<SampleApp>? change = null)
    {
        Open(page, change);
        Tween.After(0.8f, () => TestInput.Tap(Tabs.All[tab].Button));
        // The last button of the history, taken after the tab has changed, so it leads on from the
        // list that was chosen.
        Tween.After(1.2f, () => TestInput.Tap(Scene.FindFirst<HistorySelectorView>()!.Object.AllInChildren<Button>()[^1]));
    }

    static void Open(SceneObject page, Action<SampleApp>? change = null)
    {
        var app = page.Add<SampleApp>();
        // Runs before the message is posted, so the profile's first requests already meet the
        // changed back end.
        change?.Invoke(app);
        Loop.Post(() => Mediator.Raise(new OpenProfile()));
    }
}
