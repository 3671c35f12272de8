using System.Text.Encodings.Web;
using System.Text.Json;

namespace Engine;

/// <summary>Small settings of this installation, whole numbers and texts by key; usable from any thread.</summary>
public static class Preferences
{
    static readonly JsonSerializerOptions Readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    static readonly Lock Gate = new();
    static SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    static string? file;
    static bool changed;

    static Preferences() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Save();

    /// <summary>None had been kept when they were opened, not even any that could not be read.</summary>
    public static bool AreNew { get; private set; } = true;

    /// <summary>Reads the settings kept in a file, which later saves replace; without a file they live in memory alone.</summary>
    public static void Open(string? path)
    {
        lock (Gate)
        {
            file = path;
            changed = false;
            values = new(StringComparer.Ordinal);
            AreNew = !File.Exists(path) && !Files.HasBeenSetAside(path);
            if (!File.Exists(path))
                return;
            try
            {
                foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(path)) ?? [])
                {
                    if (value.ValueKind == JsonValueKind.String)
                        values[key] = value.GetString()!;
                    else if (value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number))
                        values[key] = number;
                }
            }
            catch (Exception damage) when (damage is JsonException or IOException or UnauthorizedAccessException)
            {
                Files.SetAside(path, damage);
            }
        }
    }

    public static int GetInt(string key, int other = 0)
    {
        lock (Gate)
            return values.GetValueOrDefault(key) is int number ? number : other;
    }

    public static string GetString(string key, string other = "")
    {
        lock (Gate)
            return values.GetValueOrDefault(key) is string text ? text : other;
    }

    public static void Set(string key, int value) => Put(key, value);

    public static void Set(string key, string value) => Put(key, value);

    public static bool Has(string key)
    {
        lock (Gate)
            return values.ContainsKey(key);
    }

    public static void Delete(string key)
    {
        lock (Gate)
            changed |= values.Remove(key);
    }

    /// <summary>Writes to disk at once; it also happens when the program ends. A disk that is full only costs what is not written: the next call tries again.</summary>
    public static void Save()
    {
        lock (Gate)
        {
            if (!changed || file is null)
                return;
            try
            {
                Files.WriteWhole(file, JsonSerializer.SerializeToUtf8Bytes(values, Readable));
                changed = false;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                EngineLog.Write(LogType.Error, $"The preferences could not be written: {failure.Message}");
            }
        }
    }

    static void Put(string key, object value)
    {
        lock (Gate)
        {
            changed |= !value.Equals(values.GetValueOrDefault(key));
            values[key] = value;
        }
    }
}
