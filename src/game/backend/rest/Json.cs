using Newtonsoft.Json;

namespace Game.Backend;

/// <summary>Reads and writes what goes over the wire or onto the disk. Names are in camel case there; a member with another one says so.</summary>
public static class Json
{
    static readonly JsonSerializerSettings settings = new() { ContractResolver = new CustomRequiredJsonContract() };

    public static string Write(object? value) => JsonConvert.SerializeObject(value, settings);

    /// <summary>Fails with a <see cref="JsonException"/>; no text at all reads as nothing.</summary>
    public static T? Read<T>(string? text) => JsonConvert.DeserializeObject<T>(text ?? "", settings);
}
