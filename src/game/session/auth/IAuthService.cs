namespace Game.Session;

/// <summary>How a sign-in ended. A handled error has been shown already, or was the player's own wish.</summary>
public readonly record struct LoginResolution(bool Success, string ErrorMessage, bool HandledError);

/// <summary>Signs players in and out. Whoever comes in waits while somebody is still leaving.</summary>
public interface IAuthService
{
    Task<LoginResolution> Login(LogInType logInType);

    Task SignOut();

    /// <summary>False when there is no session, or none that can be had now; only in the first case are the tokens gone.</summary>
    Task<bool> TryToRestorePreviousSession();

    /// <summary>Signs in again whom the identity service still knows.</summary>
    Task<LoginResolution> ReloginAsync(LogInType logInType, IHostedUser? user);

    Task<IHostedUser?> GetSignedInHostedUserAsync();

    Task<Response<ProviderModel>> DeleteProvider(LogInType logInType, CancellationToken token);

    /// <summary>The account that an identity belongs to already.</summary>
    Task<Response<ExistingAccountModel>> GetExistingProfileDetails(string hostedUid, CancellationToken token);

    /// <summary>
    /// Lets the player sign in with what he wants to add to the account; null when he does not. The request must go to
    /// <see cref="AddProvider"/>, which ends the matter.
    /// </summary>
    Task<ProviderRequestDto?> GetProviderRequest(LogInType logInType);

    /// <summary>Whatever comes of it but success, the player stays who he was.</summary>
    Task<Response<ProviderModel>> AddProvider(ProviderRequestDto request, CancellationToken token);

    /// <summary>What the player is called where he signs in.</summary>
    SignInProfile GetSignInProfile();
}
