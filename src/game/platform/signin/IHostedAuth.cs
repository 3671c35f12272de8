namespace Game.Platform;

/// <summary>Signs players in and out with the identity service. Everything that asks it waits until the hosted services are up.</summary>
public interface IHostedAuth
{
    IdentityUser? GetCurrentUser();

    /// <summary>The user of an earlier run; null when there is none or the service cannot be reached.</summary>
    Task<IHostedUser?> GetSignedInUserAsync();

    /// <summary>Null when it failed; a cancellation when the player gave up.</summary>
    Task<IHostedUser?> SignIn(IAuthStrategy authStrategy);

    /// <summary>The next sign-in only tries an account that the player wants to add; he stays who he is until that is done.</summary>
    Task BeginLinkAsync();

    /// <summary>Without a link the player is again who he was.</summary>
    Task EndLinkAsync(bool isLinked);

    Task SignOutAsync();

    /// <summary>Forgets whoever an earlier installation left signed in.</summary>
    Task ClearProviderSession();
}
