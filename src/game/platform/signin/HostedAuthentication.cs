/*
 * Turns sign-ins at one shared IdentityService into IHostedUser objects. A new sign-in runs the
 * given strategy against that service, while a restored session must first load its user and then
 * prove itself by a token. Restoring, signing in, beginning a link and signing out wait for the
 * hosted services; GetCurrentUser and EndLinkAsync do not wait and go straight to the identity
 * service.
 */
using System.Net;

namespace Game.Platform;

public sealed class HostedAuthentication : IHostedAuth
{
    readonly IdentityService identity = new();

    public IdentityUser? GetCurrentUser() => identity.CurrentUser;

    public async Task<IHostedUser?> GetSignedInUserAsync() =>
        await RestoreSessionAsync() && identity.CurrentUser is { } user ? new HostedSignedInUser(identity, user, SignInProfile.Empty) : null;

    public async Task<IHostedUser?> SignIn(IAuthStrategy authStrategy)
    {
        await HostedServicesCore.Instance.WhenReady();
        return await authStrategy.SignIn(identity) is { } result ? new HostedSignedInUser(identity, result.User, result.Profile) : null;
    }

    public async Task BeginLinkAsync()
    {
        await HostedServicesCore.Instance.WhenReady();
        await identity.BeginLinkAsync();
    }

    public Task EndLinkAsync(bool isLinked) => identity.EndLinkAsync(isLinked);

    public async Task SignOutAsync()
    {
        await HostedServicesCore.Instance.WhenReady();
        await identity.SignOutAsync();
    }

    public Task ClearProviderSession() => SignOutAsync();

    // The token that the service remembers may be the only thing wrong with the session.
    async Task ProveAsync()
    {
        try
        {
            // A remembered token is tried first; if that request fails, one with a forced refresh
            // decides, and its failure passes on to RestoreSessionAsync.
            await identity.GetTokenAsync(forceRefresh: false);
        }
        catch (HttpRequestException)
        {
            await identity.GetTokenAsync(forceRefresh: true);
        }
    }

    /// <summary>
    /// False means that no user was loaded or that a request failed. Only a 401 signs out; after a
    /// 503 or no answer the session stays for a later try.
    /// </summary>
    async Task<bool> RestoreSessionAsync()
    {
        await HostedServicesCore.Instance.WhenReady();
        try
        {
            if (await identity.LoadUserAsync() is null)
                return false;
            await ProveAsync();
            return true;
        }
        catch (HttpRequestException failure)
        {
            // Only the service itself may say that the user is gone: a guest who is signed out can never come back.
            if (failure.StatusCode == HttpStatusCode.Unauthorized)
                await identity.SignOutAsync();
            else
                Debug.LogWarning($"[HostedAuthentication] The session could not be restored now: {failure.Message}");
            return false;
        }
    }
}
