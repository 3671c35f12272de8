using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Game.Session;

/// <summary>The one store of the back end's access and refresh token, with a copy of each in memory.</summary>
public static class TokenStorage
{
    private const string AccessTokenKey = "accessToken";
    private const string RefreshTokenKey = "refreshToken";

    private static SecretStore? secrets;
    private static string? cachedAccessToken;
    private static string? cachedRefreshToken;

    public static bool HasAccessToken => TryGetAccessToken(out _);

    public static bool HasRefreshToken => TryGetRefreshToken(out _);

    private static SecretStore Secrets => secrets ??= new SecretStore(Path.Combine(Application.DataFolder, "secrets"));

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
        Secrets.Set(AccessTokenKey, token);
    }

    public static void SaveRefreshToken(string token)
    {
        cachedRefreshToken = token;
        Secrets.Set(RefreshTokenKey, token);
    }

    public static void DeleteAccessToken()
    {
        cachedAccessToken = "";
        Secrets.Set(AccessTokenKey, null);
    }

    public static void DeleteRefreshToken()
    {
        cachedRefreshToken = "";
        Secrets.Set(RefreshTokenKey, null);
    }

    /// <summary>Forgets what is in memory and takes another store, as a new start of the app would.</summary>
    public static void Reset(SecretStore? store = null)
    {
        secrets = store;
        cachedAccessToken = cachedRefreshToken = null;
    }

    private static bool TryGet(string key, ref string? cached, [NotNullWhen(true)] out string? token)
    {
        if (string.IsNullOrEmpty(cached))
            cached = Secrets.Get(key);
        token = cached;
        return !string.IsNullOrWhiteSpace(token);
    }
}
