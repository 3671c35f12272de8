namespace Game.Session;

/// <summary>Whether both session tokens are there; what they say is not looked at.</summary>
public sealed class SessionTokenGate
{
    public bool HasValidTokens() => TokenStorage.TryGetAccessToken(out _) && TokenStorage.TryGetRefreshToken(out _);
}

public interface ISessionInteractor
{
    bool HasValidSessionTokens();

    Task<bool> TryRestoreSessionAsync();

    Task<bool> TryQuickReloginAsync(CancellationToken token);

    Task OfferQuickReloginAsync(CancellationToken token);

    /// <summary>Loads the player's data and tells what the session is worth.</summary>
    Task<SessionOutcome> ResolveCurrentSessionAsync();
}

public sealed class SessionInteractor(
    IAuthService authFlow, IPlayerManager playerManager, IPlayerModel playerModel, SessionTokenGate tokenGate, IQuickReloginService quickRelogin) : ISessionInteractor
{
    public bool HasValidSessionTokens() => tokenGate.HasValidTokens();

    public Task<bool> TryRestoreSessionAsync() => authFlow.TryToRestorePreviousSession();

    public Task<bool> TryQuickReloginAsync(CancellationToken token) => quickRelogin.TryReloginAsync(token);

    public Task OfferQuickReloginAsync(CancellationToken token) => quickRelogin.OfferAsync(token);

    public async Task<SessionOutcome> ResolveCurrentSessionAsync()
    {
        if (!HasValidSessionTokens())
            return SessionOutcome.SessionLost;
        var loaded = await playerManager.SetPlayerData();
        // A refresh that failed meanwhile has taken the tokens away.
        if (!HasValidSessionTokens())
            return SessionOutcome.SessionLost;
        if (!loaded)
            return SessionOutcome.LoadFailed;
        return string.IsNullOrWhiteSpace(playerModel.Profile?.Nickname) ? SessionOutcome.NeedsUsername : SessionOutcome.LoggedIn;
    }
}
