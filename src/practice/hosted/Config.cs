using System.Text.Json;
using Practice.Control;

namespace Practice.Hosted;

/// <summary>Remote configuration: every value travels as a text, also where it holds JSON.</summary>
public sealed class Config(SwitchBoard switches)
{
    readonly Dictionary<string, JsonElement> values = Json.File<Dictionary<string, JsonElement>>("config.json");

    public Dictionary<string, string> Values() =>
        values.Concat(switches.Current.Config).GroupBy(value => value.Key).ToDictionary(value => value.Key, value => value.Last().Value.ToString());
}
