/*
 * Keeps the user and profile of one sign-in, while each token is asked anew of the shared identity
 * service.
 */
namespace Game.Platform;

public sealed class HostedSignedInUser(IdentityService identity, IdentityUser user, SignInProfile profile) : IHostedUser
{
    public string UserId => user.UserId;

    public SignInProfile Profile => profile;

    public Task<string> TokenAsync(bool forceRefresh) => identity.GetTokenAsync(forceRefresh);
}
