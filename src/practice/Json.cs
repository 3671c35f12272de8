/*
 * Keeps one set of JSON rules for text, data files and, through Apply, the web framework's own
 * options, so that endpoints and files agree.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Practice;

/// <summary>How everything is written on the wire and read from the data files.</summary>
public static class Json
{
    public static readonly JsonSerializerOptions Options = Apply(new JsonSerializerOptions(JsonSerializerDefaults.Web));

    /// <summary>
    /// Changes the options it is given and returns that same object.
    /// </summary>
    public static JsonSerializerOptions Apply(JsonSerializerOptions options)
    {
        options.Converters.Add(new JsonStringEnumConverter(JsonNamingPolicy.CamelCase));
        options.ReadCommentHandling = JsonCommentHandling.Skip;
        // A null for a member declared non-nullable fails here instead of surfacing later.
        options.RespectNullableAnnotations = true;
        options.RespectRequiredConstructorParameters = true;
        return options;
    }

    /// <summary>
    /// The JSON text "null" parses without an error but yields null, which becomes an exception
    /// here.
    /// </summary>
    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException($"Empty {typeof(T).Name}");

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    /// <summary>One of the files that describe the practice world.</summary>
    public static T File<T>(string name) => Read<T>(System.IO.File.ReadAllText(DataPath(name)));

    public static string DataPath(string name) => Path.Combine(AppContext.BaseDirectory, "practice", name);
}
