/*
 * Lists the phone's accounts for the provider that the subclass names, lets the player choose one
 * and signs in with it. Callers must expect two bad ends: a cancellation is thrown, any other
 * failure gives null.
 */
namespace Game.Platform;

/// <summary>Signs in with an account that the player chooses on his phone.</summary>
public abstract class AccountAuth(string provider, string label) : IAuthStrategy
{
    public async Task<AuthStrategyResult?> SignIn(IdentityService identity)
    {
        try
        {
            var accounts = await identity.GetAccountsAsync(provider);
            // No choice is turned into a cancellation, so it is logged and rethrown below instead
            // of counting as a failure.
            if (await AccountChooser.ChooseAsync(label, accounts) is not { } account)
                throw new OperationCanceledException();
            var user = await identity.SignInAsync(provider, account.AccountId);
            return new AuthStrategyResult(user, SignInProfile.Of(user, provider));
        }
        catch (OperationCanceledException)
        {
            Debug.LogInfo($"{label} Sign in: cancelled by user");
            throw;
        }
        catch (Exception failure)
        {
            Debug.LogWarning($"{label} Sign in failed: {failure.Message}");
            return null;
        }
    }
}
