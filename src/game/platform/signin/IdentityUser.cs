namespace Game.Platform;

/// <summary>Who is signed in with the identity service.</summary>
public sealed record IdentityUser(string UserId, string? DisplayName, IReadOnlyList<IdentityProvider> Providers, IReadOnlyDictionary<string, string> Profile);

/// <summary>A way in that the user has, and his name there.</summary>
public sealed record IdentityProvider(string ProviderId, string? DisplayName);
