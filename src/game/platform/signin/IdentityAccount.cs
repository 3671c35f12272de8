namespace Game.Platform;

/// <summary>An account on this phone with which one can sign in.</summary>
public sealed record IdentityAccount(string AccountId, string DisplayName, string Email);
