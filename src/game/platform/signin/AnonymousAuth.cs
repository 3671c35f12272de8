/*
 * Signs in at the identity service with the provider guest and turns any failure into a logged
 * error and null; a subclass changes only the label in that log.
 */
namespace Game.Platform;

/// <summary>Signs a guest in.</summary>
public class AnonymousAuth(string label = "Guest") : IAuthStrategy
{
    public async Task<AuthStrategyResult?> SignIn(IdentityService identity)
    {
        try
        {
            var user = await identity.SignInAsync("guest");
            return new AuthStrategyResult(user, SignInProfile.Of(user, providerId: null));
        }
        catch (Exception failure)
        {
            Debug.LogError($"{label} Sign in failed: {failure.Message}");
            return null;
        }
    }
}
