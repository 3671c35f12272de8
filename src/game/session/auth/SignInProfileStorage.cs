/*
 * Keeps one profile in secure storage together with the id of the user it belongs to, so that
 * TryGet can refuse it to somebody else. Save and TryGet translate between SignInProfile and the
 * private stored record.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;

namespace Game.Session;

/// <summary>What the player is called where he signed in, for the next start.</summary>
public static class SignInProfileStorage
{
    const string PROFILE_KEY = "signInProfile";

    public static void Save(string hostedUserId, SignInProfile profile) => SecureStorage.Save(PROFILE_KEY,
        Json.Write(new StoredProfile(hostedUserId, profile.Name, profile.GivenName, profile.IdSuffix)));

    /// <summary>Without an id it takes whoever is there.</summary>
    public static bool TryGet(string? hostedUserId, [NotNullWhen(true)] out SignInProfile? profile)
    {
        // A null id is replaced by the stored one, which then equals itself. With "b" stored,
        // asking for "a" gives null.
        profile = SignInRecord.TryRead<StoredProfile>(PROFILE_KEY, out var stored) && stored.HostedUserId == (hostedUserId ?? stored.HostedUserId)
            ? new SignInProfile(stored.Name, stored.GivenName, stored.IdSuffix)
            : null;
        return profile is not null;
    }

    public static void Delete() => SecureStorage.Delete(PROFILE_KEY);

    sealed record StoredProfile(
        [property: JsonProperty("uid")] string HostedUserId,
        string? Name,
        string? GivenName,
        string? IdSuffix);
}
