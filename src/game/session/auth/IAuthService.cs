namespace Game.Session;

/// <summary>How a sign-in ended. A handled error has been shown already, or was the player's own wish.</summary>
public readonly record struct LoginResolution(bool Success, string ErrorMessage, bool HandledError);

/// <summary>Signs players in and out. Everything here waits while a sign-out is under way.</summary>
public interface IAuthService
{
    Task<LoginResolution> Login(LogInType logInType);

    Task SignOut();

    /// <summary>False when there is no session, or none that can be had now; only in the first case are the tokens gone.</summary>
    Task<bool> TryToRestorePreviousSession();
}
