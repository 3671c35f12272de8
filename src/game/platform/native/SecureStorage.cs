using System.Diagnostics.CodeAnalysis;

namespace Utilities;

/// <summary>The device's store for small secrets: session tokens and sign-in records.</summary>
public static class SecureStorage
{
    static SecretStore Store => new(Path.Combine(Application.DataFolder, "secure"));

    public static void Save(string key, string value) => Store.Set(key, value);

    public static bool TryGet(string key, [NotNullWhen(true)] out string? value) => (value = Store.Get(key)) is not null;

    public static void Delete(string key) => Store.Set(key, null);

    public static bool Exists(string key) => TryGet(key, out _);
}
