using System.Diagnostics.CodeAnalysis;

namespace Game.Session;

/// <summary>The one store of the back end's access and refresh token, with a copy of each in memory.</summary>
public static class TokenStorage
{
    const string AccessTokenKey = "accessToken";
    const string RefreshTokenKey = "refreshToken";

    /// <summary>After so many seconds a full disk is asked again whether it has room.</summary>
    const float RetryAfter = 10;

    static string? cachedAccessToken;
    static string? cachedRefreshToken;

    public static bool HasAccessToken => TryGetAccessToken(out _);

    public static bool HasRefreshToken => TryGetRefreshToken(out _);

    public static bool TryGetAccessToken([NotNullWhen(true)] out string? accessToken) =>
        TryGet(AccessTokenKey, ref cachedAccessToken, out accessToken);

    /// <summary>Never reads the disk: for code that may not wait.</summary>
    public static bool TryGetCachedAccessToken([NotNullWhen(true)] out string? accessToken)
    {
        accessToken = cachedAccessToken;
        return !string.IsNullOrEmpty(accessToken);
    }

    public static bool TryGetRefreshToken([NotNullWhen(true)] out string? refreshToken) =>
        TryGet(RefreshTokenKey, ref cachedRefreshToken, out refreshToken);

    /// <summary>Whether the session with this refresh token is still the present one.</summary>
    public static bool IsCurrent(string refreshToken) => TryGetRefreshToken(out var current) && current == refreshToken;

    public static void SaveAccessToken(string token)
    {
        cachedAccessToken = token;
        KeepAsync(AccessTokenKey, token, () => cachedAccessToken).Forget();
    }

    public static void SaveRefreshToken(string token)
    {
        cachedRefreshToken = token;
        KeepAsync(RefreshTokenKey, token, () => cachedRefreshToken).Forget();
    }

    public static void DeleteAccessToken()
    {
        cachedAccessToken = "";
        SecureStorage.Delete(AccessTokenKey);
    }

    public static void DeleteRefreshToken()
    {
        cachedRefreshToken = "";
        SecureStorage.Delete(RefreshTokenKey);
    }

    /// <summary>Forgets what is in memory, as a new start of the app would.</summary>
    public static void Reset() => cachedAccessToken = cachedRefreshToken = null;

    // At once, or as soon as the disk has room. Without it the next start would find a token that was renewed long ago.
    static async Task KeepAsync(string key, string token, Func<string?> current)
    {
        while (current() == token && !SecureStorage.Save(key, token))
            await Wait.RealSeconds(RetryAfter, Application.Exit);
    }

    static bool TryGet(string key, ref string? cached, [NotNullWhen(true)] out string? token)
    {
        if (string.IsNullOrEmpty(cached))
            SecureStorage.TryGet(key, out cached);
        token = cached;
        return !string.IsNullOrWhiteSpace(token);
    }
}
