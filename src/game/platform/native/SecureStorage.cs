using System.Diagnostics.CodeAnalysis;

namespace Utilities;

/// <summary>The device's store for small secrets: session tokens and sign-in records.</summary>
public static class SecureStorage
{
    static SecretStore Store => new(Path.Combine(Application.DataFolder, "secure"));

    /// <summary>Whether the disk has taken it. What a full one refuses is missing at the next start; it keeps nobody from playing now.</summary>
    public static bool Save(string key, string value)
    {
        try
        {
            Store.Set(key, value);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Debug.LogError($"\"{key}\" could not be stored: {failure.Message}");
            return false;
        }
    }

    public static bool TryGet(string key, [NotNullWhen(true)] out string? value) => (value = Store.Get(key)) is not null;

    public static void Delete(string key) => Store.Set(key, null);

    public static bool Exists(string key) => TryGet(key, out _);
}
