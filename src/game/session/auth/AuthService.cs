/*
 * Signs players in, restores their last session, links providers and starts the sign-out. A login
 * first gets an identity from IHostedAuth, then trades its token for the back end's pair, which
 * TryStore checks and puts into TokenStorage. All sign-outs run through one SignOutSequence; login
 * and restore wait for its end both before they begin and before they store anything, so that an
 * old sign-out does not meet a new session. Linking takes two calls, GetProviderRequest and then
 * AddProvider.
 */
namespace Game.Session;

public sealed class AuthService : IAuthService
{
    const int HTTP_BAD_REQUEST = 400;

    readonly IPlayerManager playerManager;
    readonly IAuthResource authResource;
    readonly IHostedAuth hostedAuth;
    readonly IGeoCheckService geoCheckService;
    readonly TimeProvider clock;
    readonly IDeviceAttributionProvider deviceAttribution;
    readonly SignOutSequence signOut;

    public AuthService(
        IPlayerManager playerManager,
        IRestServiceBuilder builder,
        IHostedAuth hostedAuth,
        IGeoCheckService geoCheckService,
        TimeProvider clock,
        IDeviceAttributionProvider deviceAttribution,
        CancellationToken ended = default)
    {
        this.playerManager = playerManager;
        authResource = new AuthResource(builder.AuthorisedRestService(delayed: true));
        this.hostedAuth = hostedAuth;
        this.geoCheckService = geoCheckService;
        this.clock = clock;
        this.deviceAttribution = deviceAttribution;
        signOut = new SignOutSequence(playerManager, authResource, hostedAuth);
        // This is how an OpenLogOut raised anywhere, as by the settings, becomes a sign-out. The
        // subscription is bound to the ended token; with the default token it is not cancelled.
        Mediator.Subscribe<OpenLogOut>(OnLogoutRequest, ended);
    }

    public async Task<LoginResolution> Login(LogInType logInType)
    {
        await signOut.WhenEnded();
        IHostedUser? user;
        try
        {
            user = await hostedAuth.SignIn(Strategy(logInType));
        }
        catch (OperationCanceledException)
        {
            Debug.LogInfo("[AUTH] SignIn cancelled by user");
            // HandledError with an empty message tells the caller that the login failed but there
            // is nothing to show.
            return new(false, "", HandledError: true);
        }

        if (user is null)
            return Failed(null);

        Debug.LogInfo($"[AUTH] {logInType} has confirmed the identity");
        // Saved before the back end is asked, so the profile is kept even if the login is then
        // refused.
        SignInProfileStorage.Save(user.UserId, user.Profile);
        return await LoginToBackendAsync(logInType, user, await user.TokenAsync(forceRefresh: false), signOutHostedOnFailure: true);
    }

    /// <summary>
    /// Logs in with an identity that is already there, without asking the player to sign in again.
    /// It forces a new identity token, and a failure leaves the hosted user signed in, unlike in
    /// Login.
    /// </summary>
    public async Task<LoginResolution> ReloginAsync(LogInType logInType, IHostedUser? user)
    {
        await signOut.WhenEnded();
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
        await signOut.WhenEnded();
        if (!TokenStorage.TryGetRefreshToken(out var refreshToken) || !TokenStorage.HasAccessToken)
        {
            // One token without the other is of no use here, so what is left of the pair goes too.
            DeleteTokens();
            return false;
        }

        var response = await ShortWait.For(limit => authResource.RefreshToken(refreshToken, limit));
        if (!response.Success)
        {
            // Only a refusal ends the session; after any other failure the tokens stay for a later
            // try. The check on the current token keeps a late refusal from ending a session that
            // has begun since.
            if (response.IsRefusal && TokenStorage.IsCurrent(refreshToken))
                LogoutGate.EndSession();
            return false;
        }

        // Signed out meanwhile, or refreshed by somebody else: this pair comes too late.
        await signOut.WhenEnded();
        // The late pair is dropped, but the answer is still true if whoever replaced it has left
        // both tokens.
        if (!TokenStorage.IsCurrent(refreshToken))
            return TokenStorage.HasRefreshToken && TokenStorage.HasAccessToken;

        return TryStore(response.Data!);
    }

    public Task SignOut() => signOut.Run(LogOutReason.UserRequest);

    public Task<IHostedUser?> GetSignedInHostedUserAsync() => hostedAuth.GetSignedInUserAsync();

    public Task<Response<ProviderModel>> DeleteProvider(LogInType logInType, CancellationToken token) =>
        authResource.DeleteProviderAsync(NameOf(logInType), token);

    public Task<Response<ExistingAccountModel>> GetExistingProfileDetails(string hostedUid, CancellationToken token) =>
        authResource.GetExistingProfile(hostedUid, token);

    /// <summary>
    /// The first half of linking. A returned request leaves the link open, and the caller must pass
    /// it to AddProvider, which ends it. If the player cancels, the result is null; if nobody is
    /// confirmed, an exception reaches the caller. In both cases the link is ended here.
    /// </summary>
    public async Task<ProviderRequestDto?> GetProviderRequest(LogInType logInType)
    {
        await hostedAuth.BeginLinkAsync();
        ProviderRequestDto? request = null;
        try
        {
            var user = await hostedAuth.SignIn(Strategy(logInType)) ?? throw new InvalidOperationException($"{logInType} has confirmed nobody");
            request = new ProviderRequestDto(NameOf(logInType), await user.TokenAsync(forceRefresh: false), user.UserId);
        }
        catch (OperationCanceledException)
        {
            Debug.LogInfo("[AUTH] Provider request cancelled by user");
        }
        finally
        {
            if (request is null)
                await hostedAuth.EndLinkAsync(isLinked: false);
        }

        return request;
    }

    public async Task<Response<ProviderModel>> AddProvider(ProviderRequestDto request, CancellationToken token)
    {
        var isLinked = false;
        try
        {
            var response = await authResource.LinkProviderAsync(request, token);
            // When the first answer was lost on the way, its repetition finds the work done: the account has an owner, and nobody else.
            if (response.ErrorCodes.Contains((int)ApplicationErrorType.ProviderAlreadyAttached) && (await authResource.GetExistingProfile(request.UserId, token)).Success)
                response = new(new ProviderModel(true));
            // Success of the call is not enough: ProviderSuccess must be true as well before the
            // link counts as made.
            isLinked = response is { Success: true, Data.ProviderSuccess: true };
            // The request carries the name in small letters, as NameOf wrote it, so "google" has
            // to match Google.
            if (isLinked && EnumParseUtil.TryParseDefined<LogInType>(request.Provider, out var provider, ignoreCase: true))
                LastSignInStorage.SaveSignIn(provider, request.UserId);
            return response;
        }
        finally
        {
            // Closes what BeginLinkAsync opened, with false also when a call above throws.
            await hostedAuth.EndLinkAsync(isLinked);
        }
    }

    public SignInProfile GetSignInProfile()
    {
        var user = hostedAuth.GetCurrentUser();
        // Without a saved profile for this user, one is put together from what the hosted user
        // tells; with no user at all its name is null.
        return SignInProfileStorage.TryGet(user?.UserId, out var profile)
            ? profile
            : new SignInProfile(user?.DisplayName, null, SignInProfile.IdSuffixOf(user?.UserId));
    }

    // Somebody will show this: it must not be empty.
    static LoginResolution Failed(string? message) =>
        new(false, string.IsNullOrWhiteSpace(message) ? LocalizationService.Get(LocKeys.Error.Unauthorized) : message, HandledError: false);

    static string NameOf(LogInType logInType) => logInType.ToString().ToLowerInvariant();

    static IAuthStrategy Strategy(LogInType logInType) => logInType switch
    {
        LogInType.Google => new GoogleAuth(),
        LogInType.Apple => Native.IsIos ? new IosToAppleAuth() : new AndroidToAppleAuth(),
        LogInType.Facebook => new FacebookAuth(),
        _ => new AnonymousAuth(),
    };

    /// <summary>
    /// An error marked as handled does not count, so it leads to no second try.
    /// </summary>
    static bool IsBadRequest(Response response) =>
        !response.Success && !response.HandledError && response.ErrorCodes.Contains(HTTP_BAD_REQUEST);

    static void DeleteTokens()
    {
        TokenStorage.DeleteRefreshToken();
        TokenStorage.DeleteAccessToken();
    }

    /// <summary>
    /// Sends the login up to three times, each time with less about the device: all of it, without
    /// the FCM token, without attribution. Only a 400 leads to the next try. With an FCM token, two
    /// 400s mean three requests; without one, the first 400 leads straight to the last form.
    /// </summary>
    async Task<LoginResolution> LoginToBackendAsync(LogInType logInType, IHostedUser user, string token, bool signOutHostedOnFailure)
    {
        var attribution = await deviceAttribution.GetAsync();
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
            // Somebody without a name who is signed out there can never come back to what he owns.
            if (signOutHostedOnFailure && response.IsRefusal && logInType is LogInType.Google or LogInType.Apple)
                await hostedAuth.SignOutAsync();
            return Failed(response.ErrorMessage);
        }

        // A sign-out may have begun while the back end was answering. Storing before it ends could
        // let it take the new tokens away.
        await signOut.WhenEnded();
        // A successful answer can still bring an unusable pair; TryStore has then deleted the
        // stored tokens as well.
        if (!TryStore(response.Data!))
            return Failed(LocalizationService.Get(LocKeys.Error.InvalidTokens));

        Debug.LogInfo($"[AUTH] {logInType} SignIn successful");
        if (response.Data!.RefreshedAccessToken is { } claims)
            Debug.LogInfo($"[AUTH] Access token claims: provider={claims.Provider} iat={claims.Iat} exp={claims.Exp}");
        LogoutGate.Reset();
        LastSignInStorage.SaveSignIn(logInType, user.UserId);
        // Not awaited: the login is complete without it.
        geoCheckService.InvalidateSessionAsync(GeoCheckInvalidationReason.LogIn).Forget();
        return new(true, "", HandledError: false);

        Task<Response<RefreshTokenModel>> SendAsync(MarketingAttributionRequestDto? block) =>
            ShortWait.For(limit => authResource.Login(new LoginRequest(NameOf(logInType), token, user.UserId, block), limit));
    }

    /// <summary>
    /// Stores a pair only if it is valid now. Otherwise it deletes the tokens already stored, so a
    /// false result means that no session is left.
    /// </summary>
    bool TryStore(RefreshTokenModel pair)
    {
        if (!pair.IsValid(clock.GetUtcNow()))
        {
            DeleteTokens();
            return false;
        }

        // IsValid has made sure that both tokens are there, which is why neither is checked for
        // null again.
        TokenStorage.SaveRefreshToken(pair.RefreshToken!);
        TokenStorage.SaveAccessToken(pair.AccessToken!);
        if (pair.HasProvider)
            playerManager.AddConnectedPlatform(pair.Provider);
        return true;
    }

    /// <summary>
    /// Returns at once while the sign-out goes on; later logins wait for it through WhenEnded.
    /// </summary>
    void OnLogoutRequest(OpenLogOut request) => signOut.Run(request.Reason).Forget();
}
