namespace Game.Platform;

/// <summary>The hosted identity service. It remembers the user of this device over restarts.</summary>
public sealed class IdentityService
{
    const string SignOutPending = "identity-sign-out-pending";

    /// <summary>As last heard from the service.</summary>
    public IdentityUser? CurrentUser { get; private set; }

    public async Task<IdentityUser?> LoadUserAsync()
    {
        await FinishSignOutAsync();
        return CurrentUser = await HostedConnection.CallAsync<IdentityUser>(HttpMethod.Get, "identity/user");
    }

    public async Task<IReadOnlyList<IdentityAccount>> GetAccountsAsync(string provider) =>
        (await HostedConnection.CallAsync<IdentityAccount[]>(HttpMethod.Get, $"identity/accounts?provider={provider}"))!;

    public async Task<IdentityUser> SignInAsync(string provider, string? accountId = null)
    {
        await FinishSignOutAsync();
        return CurrentUser = (await HostedConnection.CallAsync<IdentityUser>(HttpMethod.Post, "identity/sign-in", new { provider, accountId }))!;
    }

    /// <summary>A signed token that proves to the back end who the user is.</summary>
    public async Task<string> GetTokenAsync(bool forceRefresh) =>
        (await HostedConnection.CallAsync<Answer>(HttpMethod.Post, "identity/token", new { forceRefresh }))!.Token;

    /// <summary>Counts at once and for good; a service that is away hears of it later.</summary>
    public async Task SignOutAsync()
    {
        CurrentUser = null;
        Preferences.Set(SignOutPending, 1);
        Preferences.Save();
        try
        {
            await FinishSignOutAsync();
        }
        catch (HttpRequestException failure)
        {
            Debug.LogWarning($"[Identity] The sign-out could not be sent yet: {failure.Message}");
        }
    }

    static async Task FinishSignOutAsync()
    {
        if (!Preferences.Has(SignOutPending))
            return;
        await HostedConnection.CallAsync(HttpMethod.Post, "identity/sign-out", new { });
        Preferences.Delete(SignOutPending);
        Preferences.Save();
    }

    sealed record Answer(string Token);
}
