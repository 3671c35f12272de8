namespace Game.Platform;

/// <summary>The way in that only Apple's own phones have.</summary>
public sealed class IosToAppleAuth : IAuthStrategy
{
    public Task<AuthStrategyResult?> SignIn(IdentityService identity)
    {
        Debug.LogError("Apple Sign in failed: You are trying to use Apple Sign In on a non-iOS platform.");
        return Task.FromResult<AuthStrategyResult?>(null);
    }
}
