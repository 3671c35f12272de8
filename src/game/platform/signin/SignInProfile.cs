namespace Game.Platform;

/// <summary>What to show of somebody who has just signed in. Texts that are not known are empty.</summary>
public sealed record SignInProfile
{
    const int IdSuffixLength = 4;

    public SignInProfile(string? name, string? givenName, string? idSuffix) => (Name, GivenName, IdSuffix) = (name ?? "", givenName ?? "", idSuffix ?? "");

    public static SignInProfile Empty { get; } = new(null, null, null);

    public string Name { get; }

    public string GivenName { get; }

    public string IdSuffix { get; }

    /// <param name="providerId">The way in that was taken; null for a guest.</param>
    public static SignInProfile Of(IdentityUser user, string? providerId) => new(
        NameForProvider(providerId, user.DisplayName, user.Providers),
        new[] { "given_name", "first_name", "firstName" }.Select(key => user.Profile.GetValueOrDefault(key)?.Trim()).FirstOrDefault(name => name is { Length: > 0 }),
        IdSuffixOf(user.UserId));

    /// <summary>The last letters and digits of an id, to tell players without a name apart.</summary>
    public static string IdSuffixOf(string? userId)
    {
        var plain = string.Concat((userId ?? "").Where(char.IsAsciiLetterOrDigit));
        return plain[Math.Max(0, plain.Length - IdSuffixLength)..];
    }

    /// <summary>The name that the provider knows; else the user's own, unless it came from another provider.</summary>
    public static string NameForProvider(string? providerId, string? userDisplayName, IReadOnlyList<IdentityProvider> providers)
    {
        if (providers.FirstOrDefault(provider => provider.ProviderId == providerId)?.DisplayName?.Trim() is { Length: > 0 } name)
            return name;
        var own = userDisplayName?.Trim() ?? "";
        return providers.Any(provider => provider.ProviderId != providerId && provider.DisplayName?.Trim() == own) ? "" : own;
    }
}
