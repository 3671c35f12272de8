namespace Game.Platform;

/// <summary>The hosted identity service. It remembers the user of this device over restarts.</summary>
public sealed class IdentityService
{
    const string LastUser = "identity-user", SignOutPending = "identity-sign-out-pending", UserBeforeLink = "identity-user-before-link";

    bool isLinking;

    /// <summary>As last heard from the service.</summary>
    public IdentityUser? CurrentUser
    {
        get;
        private set
        {
            field = value;
            if (value is null)
                return;
            // Whoever leaves is named, also after a restart.
            Preferences.Set(LastUser, value.UserId);
            Preferences.Save();
        }
    }

    public async Task<IdentityUser?> LoadUserAsync()
    {
        await FinishAsync();
        return CurrentUser = await HostedConnection.CallAsync<IdentityUser>(HttpMethod.Get, "identity/user");
    }

    public async Task<IReadOnlyList<IdentityAccount>> GetAccountsAsync(string provider) =>
        (await HostedConnection.CallAsync<IdentityAccount[]>(HttpMethod.Get, $"identity/accounts?provider={provider}"))!;

    public async Task<IdentityUser> SignInAsync(string provider, string? accountId = null)
    {
        await FinishAsync();
        return CurrentUser = (await HostedConnection.CallAsync<IdentityUser>(HttpMethod.Post, "identity/sign-in", new { provider, accountId }))!;
    }

    /// <summary>A signed token that proves to the back end who the user is.</summary>
    public async Task<string> GetTokenAsync(bool forceRefresh) =>
        (await HostedConnection.CallAsync<Answer>(HttpMethod.Post, "identity/token", new { forceRefresh }))!.Token;

    /// <summary>Counts at once and for good; a service that is away hears of it later.</summary>
    public async Task SignOutAsync()
    {
        (CurrentUser, isLinking) = (null, false);
        Preferences.Delete(UserBeforeLink);
        Preferences.Set(SignOutPending, 1);
        Preferences.Save();
        await TryToFinishAsync();
    }

    /// <summary>
    /// From now on a sign-in only tries an account. Unless the link is made the present user comes back, also when the app
    /// is closed on the way: a guest has no other key to what he owns.
    /// </summary>
    public async Task BeginLinkAsync()
    {
        var user = await LoadUserAsync();
        Preferences.Set(UserBeforeLink, user?.UserId ?? "");
        Preferences.Save();
        isLinking = true;
    }

    public async Task EndLinkAsync(bool isLinked)
    {
        isLinking = false;
        if (isLinked)
            Forget(UserBeforeLink);
        else
            await TryToFinishAsync();
    }

    static void Forget(string key)
    {
        Preferences.Delete(key);
        Preferences.Save();
    }

    async Task TryToFinishAsync()
    {
        try
        {
            await FinishAsync();
        }
        catch (HttpRequestException failure)
        {
            Debug.LogWarning($"[Identity] The service hears of it later: {failure.Message}");
        }
    }

    // What the service could not be told when it happened.
    async Task FinishAsync()
    {
        if (Preferences.Has(SignOutPending))
        {
            await HostedConnection.CallAsync(HttpMethod.Post, "identity/sign-out", new { userId = Preferences.GetString(LastUser) });
            Forget(SignOutPending);
        }

        if (!isLinking && Preferences.Has(UserBeforeLink))
        {
            CurrentUser = await HostedConnection.CallAsync<IdentityUser>(HttpMethod.Get, "identity/user");
            if ((CurrentUser?.UserId ?? "") != Preferences.GetString(UserBeforeLink))
                CurrentUser = await HostedConnection.CallAsync<IdentityUser>(HttpMethod.Post, "identity/back", new { });
            Forget(UserBeforeLink);
        }
    }

    sealed record Answer(string Token);
}
