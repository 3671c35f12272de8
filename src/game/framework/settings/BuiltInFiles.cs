using System.Text.Json;
using System.Text.Json.Serialization;

namespace FenloLib;

/// <summary>The configuration files that come with the app, read into typed records.</summary>
public static class BuiltInFiles
{
    // An unknown name is a typing mistake of whoever edited the file; better found at once than ignored.
    static readonly JsonSerializerOptions Checked = new(JsonSerializerOptions.Web)
    {
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>Reads "assets/{name}.json"; null when there is no such file.</summary>
    public static T? Load<T>(string name) where T : class
    {
        var path = Path.Combine(AppContext.BaseDirectory, "assets", name + ".json");
        if (!File.Exists(path))
            return null;
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), Checked);
        }
        catch (JsonException mistake)
        {
            throw new InvalidDataException($"assets/{name}.json: {mistake.Message}", mistake);
        }
    }
}
