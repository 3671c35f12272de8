/*
 * Checks signing in, restoring a session and logging out against a scripted connection.
 * TestSession holds the service, the line whose answers are set for each path, and a list of what
 * happened; it also plays the hosted user. TestClient.Run carries the asynchronous work to its
 * end, and Clock shows how much time that took. Many tests hold an answer back and release it
 * later, to fix the order in which log-out, login and refresh meet.
 */
using Game.Tests.Backend;
using Xunit;

namespace Game.Tests.Session;

public sealed class AuthServiceTests : IDisposable
{
    const string Login = "/api/auth/login", Refresh = "/api/auth/refresh", LogOut = "/api/auth/logout";
    const string Refused = """{"errors": [{"code": 400, "message": "no"}]}""";

    readonly TestSession session = new();

    public void Dispose() => session.Dispose();

    [Theory]
    [InlineData("push", 2, "fcmToken\":\"push", "fcmToken\":null", "u1\"}")]
    [InlineData(null, 1, "fcmToken\":null", "u1\"}")]
    public void What_the_back_end_dislikes_about_the_device_is_left_out(string? pushToken, int refusals, params string[] bodies)
    {
        session.PushToken = pushToken;
        session.SignsIn = () => Task.FromResult<IHostedUser?>(session);
        session.Line.At(Login);
        // Each refusal makes the service try again with less about the device. With a push token
        // the three bodies carry the token, then null, then end right after the user id u1.
        // Without one the first step falls away, which leaves one refusal and two requests.
        for (var i = 0; i < refusals; i++)
            session.Line.Answers(422, Refused);
        session.Line.Answers(200, session.Pair("r1"));

        Assert.Equal(new LoginResolution(true, "", false), TestClient.Run(() => session.Auth.Login(LogInType.Google)));
        Assert.Equal(refusals + 1, session.Sent(Login).Count);
        foreach (var (sent, part) in session.Sent(Login).Zip(bodies))
            Assert.Contains(part, sent.Body);
        // Success also has to store the refresh token and remember who signed in and how.
        Assert.True(TokenStorage.IsCurrent("r1"));
        Assert.True(session.Players.IsGoogleConnected);
        Assert.True(LastSignInStorage.TryGet(out var last));
        Assert.Equal((LogInType.Google, "u1"), (last.Provider, last.HostedUserId));
    }

    [Theory]
    [InlineData("cancelled", "", true)]
    [InlineData("nobody", "Authentication failed. Please try again.", false)]
    [InlineData("refused", "Authentication failed. Please try again.", false)]
    [InlineData("dead pair", "Invalid Tokens. Please try again.", false)]
    public void A_failed_sign_in_always_has_something_to_say(string how, string message, bool handled)
    {
        session.SignsIn = how switch
        {
            "cancelled" => () => Task.FromCanceled<IHostedUser?>(new CancellationToken(true)),
            "nobody" => () => Task.FromResult<IHostedUser?>(null),
            _ => () => Task.FromResult<IHostedUser?>(session),
        };
        // 0.05 minutes is three seconds. The "dead pair" case gets a 200 with such a short-lived
        // pair, and it must be rejected although the login itself was accepted.
        session.Line.At(Login).Answers(how == "refused" ? 401 : 200, session.Pair("r1", minutes: 0.05));

        Assert.Equal(new LoginResolution(false, message, handled), TestClient.Run(() => session.Auth.Login(LogInType.Google)));
        Assert.False(TokenStorage.HasRefreshToken || TokenStorage.HasAccessToken);
    }

    [Theory]
    [InlineData(200, 15, true, "r2")]
    [InlineData(200, 0.05, false, null)]
    public void A_session_comes_back_and_a_dead_one_is_forgotten(int status, double minutes, bool restored, string? kept)
    {
        session.SignedIn();
        session.Line.At(Refresh).Answers(status, session.Pair("r2", minutes));
        Assert.Equal(restored, TestClient.Run(session.Auth.TryToRestorePreviousSession));
        // A good answer replaces r1 with r2. A pair that lasts three seconds leaves nothing
        // behind, neither the new token nor the old one.
        Assert.Equal(kept, TokenStorage.TryGetRefreshToken(out var token) ? token : null);
    }

    [Theory]
    [InlineData(400, null, true)]
    [InlineData(410, null, true)]
    [InlineData(422, 1702, true)]
    [InlineData(200, 1504, true)]
    [InlineData(422, 2800, false)]
    [InlineData(429, null, false)]
    [InlineData(502, null, false)]
    [InlineData(200, null, false)]
    public void Only_a_refusal_ends_a_session_and_the_player_is_told(int status, int? code, bool ends)
    {
        session.SignedIn();
        // Without a code the body is a web page, as a network's sign-in page would send. Even with
        // status 200 that is no refusal and the session stays, whereas a 200 that carries error
        // 1504 ends it.
        session.Line.At(Refresh).Answers(status, code is null ? "<html>Sign in to this network</html>" : $$"""{"errors": [{"code": {{code}}}]}""");
        Assert.False(TestClient.Run(session.Auth.TryToRestorePreviousSession));
        Assert.Equal(!ends, TokenStorage.IsCurrent("r1"));
        Assert.Equal(ends, session.Happened.Contains("asked to leave: SessionExpired"));
    }

    [Theory]
    [InlineData(Login)]
    [InlineData(Refresh)]
    public void Nobody_waits_long_for_an_answer_and_the_request_ends_with_the_wait(string path)
    {
        session.SignsIn = () => Task.FromResult<IHostedUser?>(session);
        session.SignedIn();
        session.Line.At(path).Hangs();
        // Both paths are reduced to whether the player got in, and with a hanging line he must
        // not.
        Assert.False(TestClient.Run(async () => path == Refresh ? await session.Auth.TryToRestorePreviousSession() : (await session.Auth.Login(LogInType.Google)).Success));
        Assert.InRange(Clock.Now, 20, 40);
        // Giving up must also close the request, not just stop waiting for it.
        Loop.StepUntil(() => session.Line.Open == 0);
        // Silence is not a refusal, so the stored session stays for a later try.
        Assert.True(TokenStorage.IsCurrent("r1"));
    }

    [Theory]
    [InlineData(LogOutReason.UserRequest, false, false)]
    [InlineData(LogOutReason.UserRequest, true, false)]
    [InlineData(LogOutReason.SessionExpired, false, true)]
    public void Whatever_fails_on_the_way_out_the_player_is_gone(LogOutReason reason, bool allHang, bool remembered)
    {
        session.SignedIn();
        // The hosted sign-out either never ends or throws, and the back end's log-out hangs in
        // each case.
        session.SignsOut = () => allHang ? new TaskCompletionSource().Task : throw new HttpRequestException("away");
        session.Line.At(LogOut).Hangs();
        Assert.False(TestClient.Run(() =>
        {
            // The log-out is asked for twice and a restore follows at once. The player must leave
            // only once, and the restore must fail without sending a refresh.
            Mediator.Raise(new OpenLogOut(reason));
            Mediator.Raise(new OpenLogOut(reason));
            return session.Auth.TryToRestorePreviousSession();
        }));
        // The way out has a limit of its own, so even with everything hanging it is over within 11
        // seconds.
        Assert.InRange(Clock.Now, 0, 11);
        Assert.Empty(session.Sent(Refresh));
        Assert.False(TokenStorage.HasRefreshToken || TokenStorage.HasAccessToken);
        // Leaving on request also forgets the last sign-in and its profile. An expired session
        // keeps both, so the player can be offered a quick return.
        Assert.Equal((remembered, remembered), (LastSignInStorage.TryGet(out _), SignInProfileStorage.TryGet(null, out _)));
        Assert.Equal("left", Assert.Single(session.Happened, happened => happened == "left"));
    }

    [Fact]
    public void Who_asks_to_leave_while_his_session_expires_is_forgotten_too()
    {
        session.SignedIn();
        session.Line.At(LogOut).AnswersLater(out var late);
        Assert.False(TestClient.Run(() =>
        {
            Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
            // The second request comes while the first log-out still waits for its answer. Its
            // stronger reason must count, so the remembered sign-in goes too.
            Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
            late.SetResult("""{"data": {}}""");
            return session.Auth.TryToRestorePreviousSession();
        }));
        Assert.False(LastSignInStorage.TryGet(out _));
    }

    [Fact]
    public void The_next_player_waits_for_the_former_one_and_stays()
    {
        session.SignedIn();
        session.SignsIn = () => Task.FromResult<IHostedUser?>(session);
        session.Line.At(Login).Answers(200, session.Pair("r2")).At(LogOut).AnswersLater(out var late);
        TestClient.Run(async () =>
        {
            Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
            var login = session.Auth.Login(LogInType.Google);
            await Wait.RealSeconds(5);
            // Five seconds on, the login has still not been sent, because it waits for the running
            // log-out. Otherwise the end of that log-out could remove the new player's tokens.
            Assert.Empty(session.Sent(Login));
            late.SetResult("""{"data": {}}""");
            return await login;
        });
        Assert.True(TokenStorage.IsCurrent("r2"));
    }

    [Fact]
    public void A_session_that_ends_while_it_is_restored_stays_ended()
    {
        session.SignedIn();
        session.Line.At(LogOut).Answers(200, """{"data": {}}""").At(Refresh).AnswersLater(out var late);
        Assert.False(TestClient.Run(async () =>
        {
            var restored = session.Auth.TryToRestorePreviousSession();
            Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
            await Wait.RealSeconds(1);
            // The refresh succeeds only after the player has left. Its r2 must be dropped, or it
            // would bring the ended session back.
            late.SetResult(session.Pair("r2"));
            return await restored;
        }));
        Assert.False(TokenStorage.HasRefreshToken || TokenStorage.HasAccessToken);
    }

    [Theory]
    [InlineData(LogInType.Apple, "u1", true)]
    [InlineData(LogInType.Google, "u2", false)]
    public void The_choice_about_quick_re_login_belongs_to_the_person(LogInType provider, string userId, bool kept)
    {
        LastSignInStorage.SaveQuickReloginChoice(true, true);
        // No sign-in is known yet, so the choice has nobody to belong to and is not stored.
        Assert.False(LastSignInStorage.TryGet(out _));
        LastSignInStorage.SaveSignIn(LogInType.Google, "u1");
        LastSignInStorage.SaveQuickReloginChoice(true, true);
        LastSignInStorage.SaveSignIn(provider, userId);
        Assert.True(LastSignInStorage.TryGet(out var last));
        // The user id decides: u1 keeps the choice even when coming through Apple, while u2 starts
        // with both flags off.
        Assert.Equal(new LastSignIn(provider, userId, kept, kept), last);
    }
}
