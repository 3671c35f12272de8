namespace Game.Backend;

/// <summary>Buys a new token pair, once for all who need it at the same time.</summary>
public interface IRefreshTokenSyncContext
{
    /// <summary>Without work of the caller's own this is one refresh.</summary>
    Task<SyncOutcome<string>> RunOnceOrWait(Func<CancellationToken, Task<string?>>? leader = null, CancellationToken outsideToken = default);

    /// <summary>One refresh: the new access token, which is then stored, or null.</summary>
    Task<string?> RefreshAndStore(CancellationToken token);

    /// <summary>The newest refresh was refused, or brought a pair that was dead already: only a new sign-in helps.</summary>
    bool IsRefused { get; }
}

public sealed class RefreshTokenSyncContext(IRestServiceBuilder builder, TimeProvider clock)
    : ASyncContext<string>, IRefreshTokenSyncContext, IOnInitialise, IDisposable
{
    // No token, no refresh and no retries of its own: a refresh must not wait for itself.
    readonly IJentriRestService rest = builder.JentriRestService().Suspended().Throw().Build();

    /// <summary>The app's one refresh, there while its scope lives.</summary>
    public static IRefreshTokenSyncContext? Instance { get; private set; }

    public bool IsRefused { get; private set; }

    public void Initialise() => Instance ??= this;

    public void Dispose()
    {
        if (Instance == this)
            Instance = null;
    }

    public override Task<SyncOutcome<string>> RunOnceOrWait(Func<CancellationToken, Task<string?>>? leader, CancellationToken outsideToken) =>
        base.RunOnceOrWait(leader ?? RefreshAndStore, outsideToken);

    public async Task<string?> RefreshAndStore(CancellationToken token)
    {
        IsRefused = false;
        if (!TokenStorage.TryGetRefreshToken(out var refreshToken))
            return null;

        var response = await rest.Post<RefreshTokenDto>("/api/auth/refresh", new RefreshTokenRequest(refreshToken), token: token);
        if (!response.Success)
        {
            if (response.HandledError)
                throw new HandledNetworkException();
            IsRefused = response.IsRefusal;
            Debug.LogWarning("[RefreshTokenSyncContext]: token refresh failed");
            return null;
        }

        var pair = new RefreshTokenModel(response.Data);
        if (!pair.IsValid(clock.GetUtcNow()))
        {
            IsRefused = true;
            Debug.LogWarning("[RefreshTokenSyncContext]: fetched token is invalid");
            return null;
        }

        // The player may have signed out meanwhile, or another one in: the pair belongs to nobody then.
        if (!TokenStorage.IsCurrent(refreshToken))
            return null;

        TokenStorage.SaveRefreshToken(pair.RefreshToken!);
        TokenStorage.SaveAccessToken(pair.AccessToken!);
        LogoutGate.Reset();
        return pair.AccessToken;
    }

    protected override bool IsSuccess(string? accessToken) => !string.IsNullOrWhiteSpace(accessToken);
}

public sealed record RefreshTokenRequest(string RefreshToken);
