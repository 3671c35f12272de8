using System.Text.Json;

namespace Game.Platform;

/// <summary>The values that hold until the remote configuration has been fetched.</summary>
public static class RemoteConfigDefaults
{
    public static IReadOnlyDictionary<string, string> Defaults { get; } =
        (BuiltInFiles.Load<Dictionary<string, JsonElement>>("config/remote-defaults") ?? []).ToDictionary(entry => entry.Key, entry => entry.Value.ToString());
}
