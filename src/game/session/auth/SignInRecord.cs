using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;

namespace Game.Session;

/// <summary>Reads what was kept about a sign-in. A damaged record counts as none; the next one replaces it.</summary>
internal static class SignInRecord
{
    public static bool TryRead<T>(string key, [NotNullWhen(true)] out T? record)
        where T : class
    {
        record = null;
        if (!SecureStorage.TryGet(key, out var text))
            return false;
        try
        {
            record = Json.Read<T>(text);
        }
        catch (JsonException failure)
        {
            Debug.LogWarning($"[AUTH] Stored {key} unreadable: {failure.Message}");
        }

        return record is not null;
    }
}
