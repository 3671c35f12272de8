using System.Text;

namespace Game.Backend;

/// <summary>The body of a request. The default value is an empty JSON body.</summary>
public readonly record struct HttpPayload(byte[]? Bytes, ContentType Type)
{
    public static HttpPayload FromJson(string? json) => FromString(json, ContentType.Json);

    public static HttpPayload FromText(string? text) => FromString(text, ContentType.PlainText);

    public static HttpPayload FromBytes(byte[]? bytes, ContentType type) => new(bytes ?? [], type);

    static HttpPayload FromString(string? text, ContentType type) =>
        new(string.IsNullOrEmpty(text) ? [] : Encoding.UTF8.GetBytes(text), type);
}
