using Engine;
using Game.Analytics;
using Game.Backend;
using Game.Compliance;
using Game.Content;
using Game.Platform;

namespace Game.Session;

public sealed class AuthService : IAuthService, IDisposable
{
    private const int HTTP_BAD_REQUEST = 400;

    // The player waits for it in front of the sign-in form.
    private static readonly TimeSpan AnswerLimit = TimeSpan.FromSeconds(20);

    private readonly IPlayerManager _playerManager;
    private readonly IAuthResource _authResource;
    private readonly IHostedAuth _hostedAuth;
    private readonly IGeoCheckService _geoCheckService;
    private readonly TimeProvider _clock;
    private readonly IDeviceAttributionProvider _deviceAttribution;
    private readonly SignOutSequence _signOut;

    public AuthService(
        IPlayerManager playerManager,
        IRestServiceBuilder builder,
        IHostedAuth hostedAuth,
        IGeoCheckService geoCheckService,
        TimeProvider clock,
        IDeviceAttributionProvider deviceAttribution)
    {
        _playerManager = playerManager;
        _authResource = new AuthResource(builder.AuthorisedRestService(delayed: true));
        _hostedAuth = hostedAuth;
        _geoCheckService = geoCheckService;
        _clock = clock;
        _deviceAttribution = deviceAttribution;
        _signOut = new SignOutSequence(playerManager, _authResource, hostedAuth);
        Mediator.Subscribe<OpenLogOut>(OnLogoutRequest);
    }

    public void Dispose() => Mediator.UnSubscribe<OpenLogOut>(OnLogoutRequest);

    public async Task<LoginResolution> Login(LogInType logInType)
    {
        await _signOut.WhenEnded();
        IHostedUser? user;
        try
        {
            user = await _hostedAuth.SignIn(Strategy(logInType));
        }
        catch (OperationCanceledException)
        {
            Debug.LogInfo("[AUTH] SignIn cancelled by user");
            return new(false, "", HandledError: true);
        }

        if (user is null)
            return Failed(null);

        Debug.LogInfo($"[AUTH] {logInType} has confirmed the identity");
        SignInProfileStorage.Save(user.UserId, user.Profile);
        return await LoginToBackendAsync(logInType, user, await user.TokenAsync(forceRefresh: false), signOutHostedOnFailure: true);
    }

    public async Task<LoginResolution> ReloginAsync(LogInType logInType, IHostedUser? user)
    {
        await _signOut.WhenEnded();
        if (user is null)
            return Failed(null);
        string token;
        try
        {
            token = await user.TokenAsync(forceRefresh: true);
        }
        catch (Exception failure)
        {
            Debug.LogWarning("[AUTH] Quick re-login: ID token refresh failed: " + failure.Message);
            return Failed(null);
        }

        return await LoginToBackendAsync(logInType, user, token, signOutHostedOnFailure: false);
    }

    public async Task<bool> TryToRestorePreviousSession()
    {
        await _signOut.WhenEnded();
        if (!TokenStorage.TryGetRefreshToken(out var refreshToken) || !TokenStorage.HasAccessToken)
        {
            DeleteTokens();
            return false;
        }

        var response = await _authResource.RefreshToken(refreshToken, CancellationToken.None);
        if (!response.Success)
            return false;

        // Signed out meanwhile, or refreshed by somebody else: this pair comes too late.
        await _signOut.WhenEnded();
        if (!TokenStorage.IsCurrent(refreshToken))
            return TokenStorage.HasRefreshToken && TokenStorage.HasAccessToken;

        return TryStore(response.Data!);
    }

    public Task SignOut() => _signOut.Run(LogOutReason.UserRequest);

    public Task<IHostedUser?> GetSignedInHostedUserAsync() => _hostedAuth.GetSignedInUserAsync();

    public Task ClearProviderSession() => _hostedAuth.ClearProviderSession();

    public Task<Response<ProviderModel>> DeleteProvider(LogInType logInType) =>
        _authResource.DeleteProviderAsync(NameOf(logInType), CancellationToken.None);

    public Task<Response<ExistingAccountModel>> GetExistingProfileDetails(string hostedUid, CancellationToken token) =>
        _authResource.GetExistingProfile(hostedUid, token);

    public async Task<Response<ProviderModel>?> AddProvider(ProviderRequestDto? request, CancellationToken token)
    {
        if (request is null)
            return null;
        var response = await _authResource.LinkProviderAsync(request, token);
        if (response is { Success: true, Data.ProviderSuccess: true } && Enum.TryParse<LogInType>(request.Provider, ignoreCase: true, out var provider))
            LastSignInStorage.SaveSignIn(provider, request.UserId);
        return response;
    }

    public async Task<ProviderRequestDto?> GetProviderRequest(LogInType logInType)
    {
        try
        {
            return await _hostedAuth.SignIn(Strategy(logInType)) is { } user
                ? new ProviderRequestDto(NameOf(logInType), await user.TokenAsync(forceRefresh: false), user.UserId)
                : null;
        }
        catch (OperationCanceledException)
        {
            Debug.LogInfo("[AUTH] Provider request cancelled by user");
            return null;
        }
    }

    public SignInProfile GetSignInProfile()
    {
        var user = _hostedAuth.GetCurrentUser();
        return SignInProfileStorage.TryGet(user?.UserId, out var profile)
            ? profile
            : new SignInProfile(user?.DisplayName, null, SignInProfile.IdSuffixOf(user?.UserId));
    }

    // Somebody will show this: it must not be empty.
    private static LoginResolution Failed(string? message) =>
        new(false, string.IsNullOrWhiteSpace(message) ? LocalizationService.Get(LocKeys.Error.Unauthorized) : message, HandledError: false);

    private static string NameOf(LogInType logInType) => logInType.ToString().ToLowerInvariant();

    private static IAuthStrategy Strategy(LogInType logInType) => logInType switch
    {
        LogInType.Google => new GoogleAuth(),
        LogInType.Apple => new AndroidToAppleAuth(),
        LogInType.Facebook => new FacebookAuth(),
        _ => new AnonymousAuth(),
    };

    private static bool IsBadRequest(Response response) =>
        !response.Success && !response.HandledError && response.ErrorCodes.Contains(HTTP_BAD_REQUEST);

    private static void DeleteTokens()
    {
        TokenStorage.DeleteRefreshToken();
        TokenStorage.DeleteAccessToken();
    }

    private async Task<LoginResolution> LoginToBackendAsync(LogInType logInType, IHostedUser user, string token, bool signOutHostedOnFailure)
    {
        var attribution = await _deviceAttribution.GetAsync();
        var response = await SendAsync(MarketingAttributionRequestDto.From(attribution));

        // What the back end does not like about the device must not keep the player out.
        if (IsBadRequest(response) && attribution.FcmToken is not null)
        {
            Debug.LogWarning("[AUTH] Login rejected with 400, retrying without fcmToken: " + response.ErrorMessage);
            response = await SendAsync(MarketingAttributionRequestDto.From(attribution.WithoutFcmToken()));
        }

        if (IsBadRequest(response))
        {
            Debug.LogWarning("[AUTH] Login rejected with 400, retrying without attribution: " + response.ErrorMessage);
            response = await SendAsync(null);
        }

        if (!response.Success)
        {
            if (response.HandledError)
                return new(false, "", HandledError: true);
            if (signOutHostedOnFailure)
                await _hostedAuth.SignOutAsync();
            return Failed(response.ErrorMessage);
        }

        await _signOut.WhenEnded();
        if (!TryStore(response.Data!))
            return Failed("Invalid Tokens. Please try again.");

        Debug.LogInfo($"[AUTH] {logInType} SignIn successful");
        LogoutGate.Reset();
        LastSignInStorage.SaveSignIn(logInType, user.UserId);
        _geoCheckService.InvalidateSessionAsync(GeoCheckInvalidationReason.LogIn).Forget();
        return new(true, "", HandledError: false);

        Task<Response<RefreshTokenModel>> SendAsync(MarketingAttributionRequestDto? block) =>
            _authResource.Login(new LoginRequest(NameOf(logInType), token, user.UserId, block)).WaitAsync(AnswerLimit, Clock.Real);
    }

    private bool TryStore(RefreshTokenModel pair)
    {
        if (!pair.IsValid(_clock.GetUtcNow()))
        {
            DeleteTokens();
            return false;
        }

        TokenStorage.SaveRefreshToken(pair.RefreshToken!);
        TokenStorage.SaveAccessToken(pair.AccessToken!);
        if (pair.HasProvider)
            _playerManager.AddConnectedPlatform(pair.Provider);
        return true;
    }

    private void OnLogoutRequest(OpenLogOut request) => _signOut.Run(request.Reason).Forget();
}
