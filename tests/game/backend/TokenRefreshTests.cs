/*
 * Follows an authorised call that the back end refuses: a 401 leads to a token refresh that
 * waiting calls share and to a second sending, while some error codes go straight to a handler.
 * The test class is that handler itself; it passes itself to RestServiceBuilder as account
 * suspender, maintenance service and location check, and notes what they are told in one list with
 * the log-outs. The constructor starts the refresh context and stores the tokens "old" and
 * "refresh-1", from which the tests set out. Replies are scripted per path with Line.At.
 */
using System.Buffers.Text;
using System.Text;
using Newtonsoft.Json;
using Xunit;

namespace Game.Tests.Backend;

public sealed class TokenRefreshTests : IDisposable, IAccountSuspender, IMaintenanceServiceInternal, IGeoCheckService
{
    const string Refresh = "/api/auth/refresh";

    readonly TestClient client = new();
    readonly RefreshTokenSyncContext refresh;
    readonly IJentriRestService service;
    readonly List<string> happened = [];

    public TokenRefreshTests()
    {
        LogoutGate.Reset();
        // The field initialisers have already built the client, whose constructor resets the
        // Mediator; a handler subscribed before that would be lost.
        Mediator.Subscribe<OpenLogOut>(message => happened.Add($"log-out {message.Reason}"));
        refresh = new RefreshTokenSyncContext(Builder(), client.Clock);
        refresh.Initialise();
        service = Builder().AuthorisedRestService(delayed: true);
        TokenStorage.SaveAccessToken("old");
        TokenStorage.SaveRefreshToken("refresh-1");
    }

    public void Dispose()
    {
        // Goes before the client, since it was built on the client's factory.
        refresh.Dispose();
        client.Dispose();
    }

    [Fact]
    public void Calls_that_fail_together_share_one_refresh_and_are_sent_again()
    {
        var fresh = Jwt(minutes: 15);
        client.Line
            .At("/api/a").Answers(401, "").Answers(200, """{"data": "a"}""")
            .At("/api/b").Answers(401, "").Answers(200, """{"data": "b"}""")
            .At(Refresh).AnswersLater(out var pair);
        var answers = TestClient.Run(async () =>
        {
            var calls = new[] { service.Get<string>("/api/a"), service.Post<string>("/api/b") };
            // Gives both calls a frame to be refused and to meet in the one refresh before its
            // answer is let go.
            await Wait.NextFrame();
            pair.SetResult(Pair(fresh, "refresh-2"));
            return await Task.WhenAll(calls);
        });

        Assert.Equal(["a", "b"], answers.Select(answer => answer.Data));
        Assert.Equal("""{"refreshToken":"refresh-1"}""", Assert.Single(Sent(Refresh)).Body);
        Assert.Equal(["Bearer old", "Bearer " + fresh], Sent("/api/b").Select(sent => sent.Headers["Authorization"]));
        Assert.True(TokenStorage.IsCurrent("refresh-2"));
        Assert.Empty(happened);
    }

    [Fact]
    public void A_dead_pair_ends_in_one_log_out()
    {
        // 0.05 minutes leave the new token 3 seconds, too few to count as usable, although the
        // refresh itself answers 200.
        client.Line.Answers(401, "").At(Refresh).Answers(200, Pair(Jwt(minutes: 0.05), "refresh-2"));
        var answers = TestClient.Run(() => Task.WhenAll(service.Get<string>("/api/a"), service.Get<string>("/api/b"), service.Get<string>("/api/c")));

        // The sign-in form says why.
        Assert.All(answers, answer => Assert.Equal((false, true, null), (answer.Success, answer.HandledError, answer.ErrorMessage)));
        var at = Sent(Refresh).ConvertAll(sent => sent.At);
        Assert.Equal(3, at.Count);
        // Three tries with about half a second between the first and the last, shared by all three
        // calls.
        Assert.InRange(at[2] - at[0], 0.47, 0.55);
        Assert.Equal(["log-out SessionExpired"], happened);
        Assert.False(TokenStorage.HasRefreshToken || TokenStorage.HasAccessToken);

        // Signed out, a refusal is only a refusal.
        Assert.Equal([401], TestClient.Run(() => service.Get<string>("/api/a")).ErrorCodes);
        Assert.Equal((3, 1), (Sent(Refresh).Count, happened.Count));
    }

    [Theory]
    [InlineData(503)]
    [InlineData(0)]
    public void A_back_end_in_trouble_signs_nobody_out(int status)
    {
        // Status 0 is no HTTP status here but picks a broken connection. Either trouble is
        // scripted for the refresh path, which At has just selected.
        client.Line.Answers(401, "").At(Refresh);
        if (status == 0)
            client.Line.Breaks();
        else
            client.Line.Answers(status, "");
        Assert.True(TestClient.Run(() => service.Get<string>("/api/a")).IsUnanswered);
        Assert.Empty(happened);
        Assert.True(TokenStorage.IsCurrent("refresh-1"));
    }

    [Fact]
    public void A_late_pair_of_the_former_player_changes_nothing_for_the_next_one()
    {
        client.Line.Answers(401, "").At(Refresh).AnswersLater(out var late);
        TestClient.Run(async () =>
        {
            var call = service.Get<string>("/api/a");
            await Wait.NextFrame();
            // The tokens change while the refresh of "refresh-1" is still under way, so its answer
            // belongs to a token that is no longer current and must not overwrite these.
            TokenStorage.SaveRefreshToken("next player's");
            TokenStorage.SaveAccessToken("next player's too");
            late.SetResult(Pair(Jwt(minutes: 15), "refresh-2"));
            return await call;
        });
        Assert.True(TokenStorage.IsCurrent("next player's"));
        Assert.Single(Sent(Refresh));
        Assert.Empty(happened);
    }

    /// <summary>
    /// The second row carries two errors, and the one that matters comes last, so looking at the
    /// first alone would miss it.
    /// </summary>
    [Theory]
    [InlineData(401, """{"code": 1705, "details": {"nickname": "Sam"}}""", "suspended Sam")]
    [InlineData(422, """{"code": 1302}, {"code": 2800, "details": {"message": "Back soon"}}""", "maintenance Back soon")]
    [InlineData(412, """{"code": 2300, "details": {"reason": "7"}}""", "location 7")]
    public void Some_refusals_are_dealt_with_on_the_spot(int status, string error, string happened)
    {
        client.Line.Answers(status, $$"""{"errors": [{{error}}]}""");
        var answer = TestClient.Run(() => service.Get<string>("/api/a"));
        Assert.Equal((false, true, null), (answer.Success, answer.HandledError, answer.ErrorMessage));
        Assert.Equal([happened], this.happened);
        Assert.Single(client.Line.Sent);
    }

    [Fact]
    public void A_passed_location_check_sends_the_call_again_but_only_once()
    {
        // The check passes, so the call goes out again. The 412 repeats, and this second refusal
        // must start neither another check nor a third sending.
        passes = true;
        client.Line.Answers(412, """{"errors": [{"code": 2300}]}""");
        var answer = TestClient.Run(() => service.Post<string>("/api/a"));
        Assert.False(answer.Success);
        Assert.Equal((2, 1), (client.Line.Sent.Count, happened.Count));
    }

    /// <summary>
    /// 9,999,999,999 is read as seconds and lies in the year 2286; one more is read as milliseconds
    /// and lies in April 1970, long before the clock's 2030. Zero and negative ends are not valid
    /// either.
    /// </summary>
    [Theory]
    [InlineData(9_999_999_999, true)]
    [InlineData(10_000_000_000, false)]
    [InlineData(0, false)]
    [InlineData(-5, false)]
    public void Ends_of_tokens_are_read_in_seconds_or_milliseconds(long exp, bool valid)
    {
        var pair = new RefreshTokenModel(new RefreshTokenDto { AccessToken = Jwt(exp, "GOOGLE"), RefreshToken = "r" });
        Assert.Equal((valid, LogInType.Google), (pair.IsValid(client.Clock.Now), pair.Provider));
        Assert.Equal(!valid, AccessTokenExpiry.IsExpiringWithin(pair.AccessToken, client.Clock.Now, TimeSpan.FromSeconds(30)));
    }

    /// <summary>
    /// Decides how the location check ends; left false, it is cancelled and the call is not sent
    /// again.
    /// </summary>
    bool passes;

    Task IAccountSuspender.Suspend(ErrorsDetails? details)
    {
        details!.TryGetDetailForCode<string>(1705, "nickname", out var nickname);
        happened.Add("suspended " + nickname);
        return Task.CompletedTask;
    }

    void IMaintenanceServiceInternal.Enable(MaintenanceModel model) => happened.Add("maintenance " + model.Message);

    Task<GeoCheckResult> IGeoCheckService.RunFullCheckCycleAsync(string? reasonCode, CancellationToken token)
    {
        happened.Add("location " + reasonCode);
        return Task.FromResult(passes ? GeoCheckResult.Passed() : GeoCheckResult.Cancelled());
    }

    Task IGeoCheckService.InvalidateSessionAsync(GeoCheckInvalidationReason reason, CancellationToken token) => Task.CompletedTask;

    RestServiceBuilder Builder() =>
        new(client.Factory, this, client.ConnectionIssues, new ResponseMessageProcessor(), this, this);

    List<Sent> Sent(string path) => client.Line.Sent.FindAll(sent => sent.Url.EndsWith(path));

    /// <summary>
    /// Counts from the test's clock in 2030, not from real time.
    /// </summary>
    string Jwt(double minutes) => Jwt(client.Clock.Now.AddMinutes(minutes).ToUnixTimeSeconds(), "google");

    /// <summary>
    /// Only the middle part varies; it is Base64Url without padding, as the form of a JWT demands.
    /// </summary>
    static string Jwt(long exp, string provider) =>
        $"e30.{Base64Url.EncodeToString(Encoding.UTF8.GetBytes($$"""{"exp": {{exp}}, "provider": "{{provider}}"}"""))}.sig";

    /// <summary>
    /// The parameter names become the JSON keys, so renaming one changes the reply.
    /// </summary>
    static string Pair(string accessToken, string refreshToken) =>
        JsonConvert.SerializeObject(new { data = new { accessToken, refreshToken, tokenType = "Bearer" } });
}
