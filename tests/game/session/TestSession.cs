/*
 * Builds the account, player and maintenance services on top of a TestClient and passes itself to
 * them as identity service, device data and dialogs. Requests go out over Line, where tests script
 * the answers; messages and dialog texts come back in Happened. Tests steer the rest through
 * SignsIn, SignsOut, DialogClosed and PushToken, which are read at the moment of the call and so
 * can be changed during a test. Tokens and profiles lie in static storage, which SignedIn fills.
 */
using System.Buffers.Text;
using System.Text;
using Game.Tests.Backend;
using Newtonsoft.Json;

namespace Game.Tests.Session;

/// <summary>The signed-in player's services over a line of the test's own; identity service, dialogs and pictures do as they are told.</summary>
internal sealed class TestSession : IHostedAuth, IHostedUser, IDeviceAttributionProvider, IPopupController, IIconsService, IDisposable
{
    readonly TestClient client = new();
    readonly CancellationTokenSource ended = new();

    public TestSession()
    {
        // The gate is static and would otherwise carry a logout over from the test before.
        LogoutGate.Reset();
        Texts.SelectLocale(Texts.AvailableLocales[0]);
        Mediator.Subscribe<OpenLogOut>(message => Happened.Add("asked to leave: " + message.Reason));
        Mediator.Subscribe<UserLoggedOut>(_ => Happened.Add("left"));
        Mediator.Subscribe<PlayerDataChanged>(_ => Happened.Add("player changed"));
        Suspender = new AccountSuspender(this);
        // Comes before the first call of Builder(), which hands Suspender and Maintenance on and
        // would pass null any earlier. The Lazy has no factory and its type is an interface, so
        // reading its Value would throw.
        Maintenance = new MaintenanceService(new PublicResource(client.Factory), new Lazy<IPlayerSocketService>(), ended.Token);
        Players = new PlayerManager(new ProfileResource(Builder()), this, new PlayerModel());
        Auth = new AuthService(Players, Builder(), this, new Neighbours(), client.Clock, this);
    }

    public LocalizationService Texts { get; } = new();
    public AuthService Auth { get; }
    public PlayerManager Players { get; }
    public AccountSuspender Suspender { get; }
    public MaintenanceService Maintenance { get; }
    public Line Line => client.Line;
    /// <summary>
    /// One list for messages and dialogs, in the order they came. Tests compare it whole or by
    /// count, so a further subscription in the constructor changes what they expect.
    /// </summary>
    public List<string> Happened { get; } = [];

    /// <summary>What the identity service does when somebody signs in or out.</summary>
    public Func<Task<IHostedUser?>> SignsIn { get; set; } = () => Task.FromResult<IHostedUser?>(null);

    /// <summary>
    /// Serves both SignOutAsync and ClearProviderSession, so a delegate that counts or fails does
    /// so for either call.
    /// </summary>
    public Func<Task> SignsOut { get; set; } = () => Task.CompletedTask;

    /// <summary>Closes the dialog that is open.</summary>
    public TaskCompletionSource DialogClosed { get; set; } = new();

    public string? PushToken { get; set; }

    public string UserId => "u1";

    public SignInProfile Profile { get; } = new("Ann Example", "Ann", "u1");

    /// <summary>The back end's answer with a pair that holds so long.</summary>
    public string Pair(string refreshToken, double minutes = 15)
    {
        // The expiry counts from the client's clock, not the system's: 15 minutes give 900 seconds
        // from now, and a negative number gives a pair that has already expired. The refresh token
        // is also the session id.
        var claims = $$"""{"exp": {{client.Clock.Now.AddMinutes(minutes).ToUnixTimeSeconds()}}, "provider": "google", "sessionId": "{{refreshToken}}"}""";
        var accessToken = $"e30.{Base64Url.EncodeToString(Encoding.UTF8.GetBytes(claims))}.sig";
        // The access token has to stay the first property, because PlayerTests cuts it out by its
        // position.
        return JsonConvert.SerializeObject(new { data = new { accessToken, refreshToken, tokenType = "Bearer" } });
    }

    public void SignedIn(string refreshToken = "r1")
    {
        // This token has no claims; a test that needs an expiry or a session id must store one
        // made by Pair.
        TokenStorage.SaveAccessToken("a1");
        TokenStorage.SaveRefreshToken(refreshToken);
        LastSignInStorage.SaveSignIn(LogInType.Google, UserId);
        SignInProfileStorage.Save(UserId, Profile);
    }

    /// <summary>
    /// Matches the end of the address, so "/api/profile" does not find "/api/profile/update".
    /// </summary>
    public List<Sent> Sent(string path) => Line.Sent.FindAll(sent => sent.Url.EndsWith(path));

    /// <summary>
    /// Each call gives a new builder over the same line, suspender and maintenance service, so a
    /// resource made by a test shares the script and its effects with the session's own services.
    /// </summary>
    public RestServiceBuilder Builder() =>
        new(client.Factory, new Neighbours(), client.ConnectionIssues, new ResponseMessageProcessor(), Suspender, Maintenance);

    public void Dispose()
    {
        // Cancelling comes first, so that waiting under this token ends before the service is
        // disposed. The client goes last because the services were built on its factory.
        ended.Cancel();
        Maintenance.Dispose();
        Texts.Dispose();
        client.Dispose();
    }

    IdentityUser? IHostedAuth.GetCurrentUser() => null;

    Task<IHostedUser?> IHostedAuth.GetSignedInUserAsync() => SignsIn();

    Task<IHostedUser?> IHostedAuth.SignIn(IAuthStrategy authStrategy) => SignsIn();

    Task IHostedAuth.BeginLinkAsync() => Task.CompletedTask;

    Task IHostedAuth.EndLinkAsync(bool isLinked) => Task.CompletedTask;

    Task IHostedAuth.SignOutAsync() => SignsOut();

    Task IHostedAuth.ClearProviderSession() => SignsOut();

    Task<string> IHostedUser.TokenAsync(bool forceRefresh) => Task.FromResult("id-token");

    Task<DeviceAttributionModel> IDeviceAttributionProvider.GetAsync(CancellationToken token) =>
        Task.FromResult(new DeviceAttributionModel(null, null, null, null, null, "Phone", "app", null, PushToken));

    /// <summary>
    /// Ends only when DialogClosed does, just like ShowInfoAndWait; title and button are not
    /// recorded.
    /// </summary>
    Task IPopupController.ShowInfo(string text, string? title, string? button) => ShowInfoAndWait(text);

    /// <summary>
    /// No answer is prepared for questions, so code that asks one gets an exception instead of a
    /// silent yes or no.
    /// </summary>
    Task<bool> IPopupController.ShowQuestion(string? questionTitle, string text, string yes, string no, bool highlightYes, bool yesIsLeft, CancellationToken over) => throw new NotSupportedException();

    Task<bool> IPopupController.ShowConfirmation(string title, string text, string confirm) => throw new NotSupportedException();

    Task IPopupController.ShowInfoAndWait(string text, string? title, string? button, CancellationToken over) => ShowInfoAndWait(text);

    Sprite? IIconsService.GetSprite(string? iconPath, FallbackCategory category) => null;

    Sprite? IIconsService.GetSprite(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category) => null;

    Task<Sprite?> IIconsService.GetSpriteAsync(string? iconPath, CancellationToken token, FallbackCategory category) => Task.FromResult<Sprite?>(null);

    Task<Sprite?> IIconsService.GetSpriteAsync(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category, CancellationToken token) =>
        Task.FromResult<Sprite?>(null);

    Task IIconsService.PreloadAsync(RemoteImageModel? image, FallbackCategory category, CancellationToken token) => Task.CompletedTask;

    /// <summary>
    /// The text is recorded before the wait, so a test can see the dialog while its caller is still
    /// held. A completed DialogClosed also lets later dialogs through at once; to hold the next
    /// one, a test must set a new source.
    /// </summary>
    Task ShowInfoAndWait(string text)
    {
        Happened.Add(text);
        return DialogClosed.Task;
    }
}
