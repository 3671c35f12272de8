using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Game.Session;

/// <summary>Who signed in last and how, and what he said to quick re-login.</summary>
public sealed record LastSignIn(
    [property: JsonConverter(typeof(StringEnumConverter))] LogInType Provider,
    [property: JsonProperty("uid")] string HostedUserId,
    [property: JsonProperty("quickRelogin")] bool QuickReloginEnabled = false,
    [property: JsonProperty("quickReloginAnswered")] bool QuickReloginOfferAnswered = false);

/// <summary>Outlives an expired session, but not a player who asks to leave.</summary>
public static class LastSignInStorage
{
    const string KEY = "lastSignIn";

    /// <summary>The choice about quick re-login stays with the same person, whatever way he comes in.</summary>
    public static void SaveSignIn(LogInType provider, string hostedUserId)
    {
        if (string.IsNullOrEmpty(hostedUserId))
            Delete();
        else if (TryGet(out var before) && before.HostedUserId == hostedUserId)
            Write(before with { Provider = provider });
        else
            Write(new LastSignIn(provider, hostedUserId));
    }

    public static void SaveQuickReloginChoice(bool enabled, bool answered)
    {
        if (TryGet(out var lastSignIn))
            Write(lastSignIn with { QuickReloginEnabled = enabled, QuickReloginOfferAnswered = answered });
    }

    public static bool TryGet([NotNullWhen(true)] out LastSignIn? lastSignIn) =>
        SignInRecord.TryRead(KEY, out lastSignIn) && !string.IsNullOrEmpty(lastSignIn.HostedUserId);

    public static void Delete() => SecureStorage.Delete(KEY);

    static void Write(LastSignIn lastSignIn) => SecureStorage.Save(KEY, Json.Write(lastSignIn));
}
