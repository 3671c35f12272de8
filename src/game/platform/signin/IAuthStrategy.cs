namespace Game.Platform;

/// <summary>One way to sign in.</summary>
public interface IAuthStrategy
{
    /// <summary>Null when it failed, which is then logged; a cancellation when the player gave up.</summary>
    Task<AuthStrategyResult?> SignIn(IdentityService identity);
}
