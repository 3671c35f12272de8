using System.Text.Json.Nodes;
using Microsoft.Net.Http.Headers;

namespace Practice.Rules;

/// <summary>The data files speak English; what the player reads of them can be said in other languages.</summary>
public static class Words
{
    const string English = "en";

    static readonly Dictionary<string, Dictionary<string, string>> All = Json.File<Dictionary<string, Dictionary<string, string>>>("words.json");

    // Everything else is meant for the app, or the name of a player.
    static readonly HashSet<string> Read =
        ["title", "subtitle", "text", "name", "displayName", "description", "popupText1", "popupText2", "offerText1", "offerText2", "message"];

    /// <summary>Of the languages that a browser asks for the first that is known here, else English.</summary>
    public static string Choose(IEnumerable<StringWithQualityHeaderValue> wanted) => wanted
        .OrderByDescending(one => one.Quality ?? 1)
        .Select(one => one.Value.ToString().Split('-')[0])
        .FirstOrDefault(code => code == English || All.ContainsKey(code), English);

    public static string In(string? language, string english) =>
        language is not null && All.TryGetValue(language, out var words) ? words.GetValueOrDefault(english, english) : english;

    /// <summary>Changes the answer itself. What has no translation stays as it is.</summary>
    public static void Translate(JsonNode? answer, string? language)
    {
        if (language is not null && All.TryGetValue(language, out var words))
            Translate(answer, words);
    }

    static void Translate(JsonNode? node, Dictionary<string, string> words)
    {
        if (node is JsonArray list)
        {
            foreach (var one in list)
                Translate(one, words);
        }
        else if (node is JsonObject fields)
        {
            foreach (var (name, value) in fields.ToList())
            {
                if (value is not JsonValue)
                    Translate(value, words);
                else if (Read.Contains(name) && value.GetValueKind() == System.Text.Json.JsonValueKind.String && words.TryGetValue(value.GetValue<string>(), out var translated))
                    fields[name] = translated;
            }
        }
    }
}
