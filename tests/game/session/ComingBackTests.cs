/*
 * Plays whole sign-in stories on a practice phone: guests, linked accounts, quick re-login and
 * maintenance, with the app closed and started again in between. StartApp builds a new service
 * container while the phone keeps what was stored, which is how the tests tell lasting state from
 * memory. phone.Switch sets the back end's faults, and an empty list clears them. Work that needs
 * taps is started with Begin, answered on screen and then awaited with PracticePhone.Until; other
 * work goes through PracticePhone.Run.
 */
using Autofac;
using Game.Tests.Platform;
using Xunit;

namespace Game.Tests.Session;

/// <summary>The services as the app puts them together, with the practice back end and its identity service.</summary>
public sealed class ComingBackTests : IDisposable
{
    /// <summary>
    /// The button of this account is found by both lines, the name and the address.
    /// </summary>
    const string Nina = "Nina Vale\nnina.vale@practice.example";

    readonly PracticePhone phone = new(speed: 20);
    /// <summary>
    /// StartApp replaces this container. The properties below resolve from it on each use, so after
    /// a restart they give the services of the new app.
    /// </summary>
    ILifetimeScope app = null!;

    IAuthService Auth => app.Resolve<IAuthService>();

    IQuickReloginService Quick => app.Resolve<IQuickReloginService>();

    IPlayerManager Players => app.Resolve<IPlayerManager>();

    public ComingBackTests() => StartApp();

    public void Dispose()
    {
        TokenStorage.Reset();
        phone.Dispose();
    }

    [Fact]
    public void A_guest_comes_back_signed_in_and_no_secret_lies_about()
    {
        Assert.Equal(new LoginResolution(true, "", false), PracticePhone.Run(() => Auth.Login(LogInType.Guest)));
        Assert.True(PracticePhone.Run(Players.SetPlayerData));
        var guest = Players.ModelReadonly.PlayerId;
        Assert.True(Players.ModelReadonly.Balance!.Gems > 0);
        TokenStorage.TryGetAccessToken(out var accessToken);
        TokenStorage.TryGetRefreshToken(out var refreshToken);

        // Looks through the files in the data folder and the log lines as plain text. Tokens may
        // be stored there only in a form that does not show them.
        var plain = Directory.GetFiles(Application.DataFolder, "*", SearchOption.AllDirectories).Select(File.ReadAllText).Concat(phone.Log.Lines.Select(line => line.Message));
        Assert.DoesNotContain(plain, text => text.Contains(accessToken!) || text.Contains(refreshToken!));

        // The new app has nothing in memory, so getting the same player back depends on what was
        // stored.
        StartApp();
        Assert.True(PracticePhone.Run(Auth.TryToRestorePreviousSession));
        Assert.True(PracticePhone.Run(Players.SetPlayerData));
        Assert.Equal(guest, Players.ModelReadonly.PlayerId);
    }

    [Fact]
    public void Who_has_left_stays_away_although_the_app_was_closed_before_the_back_end_heard_of_it()
    {
        PracticePhone.Run(() => Auth.Login(LogInType.Guest));
        phone.Switch(new { faults = new[] { new { on = "POST /api/auth/logout", delayMs = 1000 } } });
        // The sign-out is started but not awaited, and a single step lets it begin. With the
        // log-out call delayed by a second, the app is then closed halfway, while the refresh
        // token is still there.
        Loop.Post(() => Auth.SignOut().Forget());
        Loop.Step();
        Assert.True(TokenStorage.HasRefreshToken);

        StartApp();
        phone.Switch(new { faults = Array.Empty<object>() });
        // The restart must finish what was begun: neither the back end's session nor the hosted
        // user may come back.
        Assert.False(PracticePhone.Run(Auth.TryToRestorePreviousSession));
        Assert.Null(PracticePhone.Run(Auth.GetSignedInHostedUserAsync));
    }

    [Theory]
    [InlineData(503, null)]
    [InlineData(422, 1702)]
    public void A_guest_whose_session_has_ended_stays_who_he_is_although_the_back_end_does_not_take_him_now(int status, int? code)
    {
        PracticePhone.Run(() => Auth.Login(LogInType.Guest));
        PracticePhone.Run(Players.SetPlayerData);
        var guest = Players.ModelReadonly.PlayerId;
        // An expired session takes the tokens but must leave the guest's identity, since the next
        // guest login has to find the same player.
        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));

        phone.Switch(new { faults = new[] { new { on = "POST /api/auth/login", status, code } } });
        // The failed login must not make the service give up the stored identity and create a new
        // guest.
        Assert.False(PracticePhone.Run(() => Auth.Login(LogInType.Guest)).Success);
        phone.Switch(new { faults = Array.Empty<object>() });
        Assert.True(PracticePhone.Run(() => Auth.Login(LogInType.Guest)).Success);
        PracticePhone.Run(Players.SetPlayerData);
        Assert.Equal(guest, Players.ModelReadonly.PlayerId);
    }

    /// <summary>Each time his session ends, and he comes in as a guest again.</summary>
    [Fact]
    public void A_guest_who_fails_to_link_an_account_stays_who_he_is()
    {
        PracticePhone.Run(() => Auth.Login(LogInType.Guest));
        PracticePhone.Run(Players.SetPlayerData);
        var guest = Players.ModelReadonly.PlayerId;

        Assert.False(Link(LogInType.Google, "Cancel"));
        AssertSameGuest();

        // This account already belongs to another player, so the link fails and the existing-user
        // view opens.
        Assert.False(Link(LogInType.Apple, "Mika Lund\nmika.lund@practice.example"));
        PracticePhone.Until(() => Scene.FindFirst<ExistingUserView>()!.IsOpen);
        AssertSameGuest();

        phone.Switch(new { faults = new[] { new { on = "POST /api/auth/add-provider", status = 422, code = 1702 } } });
        Assert.False(Link(LogInType.Google, Nina));
        AssertSameGuest();

        // The call succeeds here, but a pending status is not yet a link, so the player must still
        // count as a guest.
        phone.Switch(new { faults = new[] { new { on = "POST /api/auth/add-provider", body = """{"data": {"status": "pending"}}""" } } });
        Assert.False(Link(LogInType.Google, Nina));
        Assert.True(Players.ModelReadonly.IsGuest);
        AssertSameGuest();

        // The app is closed while the back end still thinks about it.
        phone.Switch(new { faults = new[] { new { on = "POST /api/auth/add-provider", hang = true } } });
        BeginLink(LogInType.Google, Nina);
        // Waits until the hosted sign-in has moved to Nina while the back end's answer is still
        // open. A restart at this point would find the wrong hosted user if the guest's identity
        // were not kept apart.
        PracticePhone.Until(() => ActiveHostedAuthentication.Instance.GetCurrentUser()?.DisplayName == "Nina Vale");
        StartApp();
        AssertSameGuest();

        void AssertSameGuest()
        {
            // Clears the fault of the step before, so the guest login is judged without it. Each
            // check ends in a fresh guest session, from which the next attempt starts.
            phone.Switch(new { faults = Array.Empty<object>() });
            Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
            Assert.True(PracticePhone.Run(() => Auth.Login(LogInType.Guest)).Success);
            PracticePhone.Run(Players.SetPlayerData);
            Assert.Equal(guest, Players.ModelReadonly.PlayerId);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void A_link_whose_answers_are_lost_counts_and_leads_back_to_the_same_player(int times)
    {
        PracticePhone.Run(() => Auth.Login(LogInType.Guest));
        PracticePhone.Run(Players.SetPlayerData);
        var player = Players.ModelReadonly.PlayerId;
        // The back end's answer is dropped, so the app cannot tell from it whether the link was
        // made. The link must still be reported as done.
        phone.Switch(new { faults = new[] { new { on = "POST /api/auth/add-provider", drop = true, times } } });
        Assert.True(Link(LogInType.Google, Nina));
        Assert.False(Players.ModelReadonly.IsGuest);

        // Leaving on request and coming back through Google proves that the link exists on the
        // back end and not only in the app.
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
        var login = Begin(() => Auth.Login(LogInType.Google));
        PracticePhone.Tap(Nina);
        PracticePhone.Until(() => login.IsCompleted);
        PracticePhone.Run(Players.SetPlayerData);
        Assert.Equal(player, Players.ModelReadonly.PlayerId);
    }

    [Fact]
    public void A_link_goes_only_when_the_player_means_it_and_the_back_end_agrees()
    {
        PracticePhone.Run(() => Auth.Login(LogInType.Guest));
        PracticePhone.Run(Players.SetPlayerData);
        Link(LogInType.Google, Nina);

        // Three tries in order: the player cancels, the back end refuses, and both agree. After
        // the refusal the account must still be linked, and only the last try makes the player a
        // guest again.
        Assert.False(Disconnect(LocKeys.Account.Cancel));
        phone.Switch(new { faults = new[] { new { on = "DELETE /api/auth/provider", status = 422, code = 1701 } } });
        Assert.False(Disconnect(LocKeys.Account.Disconnect));
        Assert.False(Players.ModelReadonly.IsGuest);
        phone.Switch(new { faults = Array.Empty<object>() });
        Assert.True(Disconnect(LocKeys.Account.Disconnect));
        Assert.True(Players.ModelReadonly.IsGuest);

        bool Disconnect(string answer)
        {
            // The call waits for the player's answer, so it is started first and awaited after the
            // tap.
            var leaving = Begin(() => app.Resolve<IManageAccountController>().DisconnectProviderAsync(LogInType.Google));
            Answer(answer);
            PracticePhone.Until(() => leaving.IsCompleted);
            return leaving.Result;
        }
    }

    /// <summary>His session has ended, and the app starts anew.</summary>
    [Theory]
    [InlineData("Touch the sensor", true, true)]
    [InlineData("CANCEL", false, true)]
    [InlineData("new finger", false, false)]
    [InlineData("identity service away", false, true)]
    public void One_touch_brings_a_player_back_and_nothing_else_does(string what, bool isBack, bool staysOn)
    {
        var login = Begin(() => Auth.Login(LogInType.Google));
        PracticePhone.Tap(Nina);
        PracticePhone.Until(() => login.IsCompleted);
        // A normal sign-in makes quick re-login available but does not turn it on.
        Assert.Equal((true, false), (Quick.IsAvailable, Quick.IsEnabled));
        var enabling = Begin(() => Quick.EnableAsync(default));
        // A wrong finger does not end the prompt, so the right touch after it still enables the
        // feature.
        PracticePhone.Tap("Touch it with another finger");
        PracticePhone.Tap("Touch the sensor");
        PracticePhone.Until(() => enabling.IsCompleted);
        Assert.Equal(QuickReloginEnableResult.Enabled, enabling.Result);

        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
        StartApp();
        // With the session expired and the app restarted, the ordinary way back is closed and only
        // the quick one is left to test.
        Assert.False(PracticePhone.Run(Auth.TryToRestorePreviousSession));
        // Enrolling another finger turns the feature off for good, whereas an identity service
        // that is away only makes this one try fail.
        if (what == "new finger")
            PhoneSettings.Change(phone => phone.EnrolledFingers++);
        else if (what == "identity service away")
            phone.Switch(new { faults = new[] { new { on = "GET /hosted/identity/user", status = 503 } } });
        var coming = Begin(() => Quick.TryReloginAsync(default));
        // Only these two cases are answered on the prompt; the other two must end without a tap.
        if (what is "Touch the sensor" or "CANCEL")
            PracticePhone.Tap(what);
        PracticePhone.Until(() => coming.IsCompleted);
        // The result and the access token must agree: the player is back only after the right
        // touch.
        Assert.Equal((isBack, isBack, staysOn), (coming.Result, TokenStorage.HasAccessToken, Quick.IsEnabled));

        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
        PracticePhone.Run(Auth.GetSignedInHostedUserAsync);
        // Leaving on request closes the quick way too, even where it had worked a moment before.
        Assert.False(PracticePhone.Run(() => Quick.TryReloginAsync(default)));
    }

    [Theory]
    [InlineData("no", true)]
    [InlineData("CANCEL", true)]
    [InlineData("too many fingers", false)]
    public void The_offer_comes_again_only_when_its_prompt_failed(string answer, bool isAnswered)
    {
        // The answer to the offer is kept with the last sign-in, so one has to exist first.
        LastSignInStorage.SaveSignIn(LogInType.Google, "u1");
        // OfferAsync gives no result, so the continuation turns it into a Task<bool> that Begin
        // can take. It also completes when the offer fails or is cancelled, so the assertions
        // below rest on the stored flags.
        var offering = Begin(() => Quick.OfferAsync(default).ContinueWith(_ => true, TaskScheduler.Default));
        Answer(answer == "no" ? LocKeys.Splash.QuickLoginNotNow : LocKeys.Splash.QuickLoginEnable);
        if (answer == "CANCEL")
            PracticePhone.Tap(answer);
        // Five wrong touches make the prompt fail. That is not an answer, so the offer stays open,
        // while "not now" and CANCEL both count as one.
        for (var i = 0; i < 5 && answer == "too many fingers"; i++)
            PracticePhone.Tap("Touch it with another finger");
        PracticePhone.Until(() => offering.IsCompleted);
        Assert.True(LastSignInStorage.TryGet(out var last));
        Assert.Equal((false, isAnswered), (last.QuickReloginEnabled, last.QuickReloginOfferAnswered));
    }

    [Fact]
    public void Maintenance_covers_the_game_at_once_and_uncovers_it()
    {
        PracticePhone.Run(() => Auth.Login(LogInType.Guest));
        Mediator.Raise(new UserLoggedIn());
        // The news of maintenance has to reach a connected game, so the test waits for the socket
        // before switching it on.
        PracticePhone.Until(() => app.Resolve<IPlayerSocketService>().IsConnected);

        var screen = Scene.FindFirst<MaintenancePanel>()!;
        phone.Switch(new { maintenance = new { message = "Back soon", minutes = 5 } });
        PracticePhone.Until(() => screen.IsOpen);
        Assert.Contains(screen.Object.AllInChildren<Label>(), label => label.Text == "Back soon");
        // The cast gives the property a type, which a bare null in an anonymous object lacks.
        phone.Switch(new { maintenance = (object?)null });
        PracticePhone.Until(() => !screen.IsOpen);
    }

    /// <summary>Taps the question's button with this text, once it is there.</summary>
    static void Answer(string key)
    {
        var question = Scene.FindFirst<FenloLib.NavigationLayer.PopupManager.Implementation.QuestionPanelView>()!;
        Button? button = null;
        // The condition searches and also keeps its find, so the button is set once the wait ends.
        // It must be usable and within reach of a tap, which rules out a question that is still
        // moving in or covered.
        PracticePhone.Until(() => (button = question.Object.AllInChildren<Button>().FirstOrDefault(one => one.IsUsable && TestInput.Reaches(one) && one.Object.InChildren<Label>()?.Text == LocalizationService.Get(key))) is not null);
        TestInput.Tap(button!);
    }

    bool Link(LogInType provider, string account)
    {
        var linking = BeginLink(provider, account);
        PracticePhone.Until(() => linking.IsCompleted);
        return linking.Result;
    }

    /// <summary>
    /// Returns while the link is still running, so a test can close the app in the middle of it.
    /// Link is the same with the wait added.
    /// </summary>
    Task<bool> BeginLink(LogInType provider, string account)
    {
        var linking = Begin(() => app.Resolve<IManageAccountController>().ConnectProviderAsync(provider, "test"));
        PracticePhone.Tap(account);
        return linking;
    }

    static Task<T> Begin<T>(Func<Task<T>> work)
    {
        Task<T> task = null!;
        // The work has to start inside the app's loop. The step runs the posted action, and only
        // then is the task set, so it must come before the return.
        Loop.Post(() => task = work());
        Loop.Step();
        return task;
    }

    /// <summary>
    /// Starts the app as after a real restart. Static state of the former app goes first, then the
    /// phone and the services start, and the container is loaded last. TokenStorage.Reset clears
    /// only what is held in memory, since a session can still be restored afterwards.
    /// </summary>
    void StartApp()
    {
        Mediator.Reset();
        TokenStorage.Reset();
        phone.StartApp();
        ActiveHostedAuthentication.BeforeSceneLoad();
        phone.StartServices();

        app = RealScope.Load(_ => { }).Container;
    }
}
