/*
 * Compares the keys declared in LocKeys with the text file of each available language, and each
 * file's placeholders with the English ones.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Xunit;

namespace Game.Tests.Content;

public class TextsTests
{
    public static TheoryData<string> Languages => [.. StringDatabase.Instance.AvailableLocales.Select(locale => locale.Code)];

    [Theory]
    [MemberData(nameof(Languages))]
    public void Every_text_there_is_stands_in_every_language_with_the_same_placeholders(string language)
    {
        // GetRawConstantValue works for constants only, so any other public field in the nested
        // types would make this throw.
        var keys = typeof(LocKeys).GetNestedTypes().SelectMany(area => area.GetFields()).Select(field => (string)field.GetRawConstantValue()!);
        var (texts, english) = (Read(language), Read("en"));
        // Both sides are sorted alike, so a missing key fails as surely as a surplus one.
        Assert.Equal(keys.Order(StringComparer.Ordinal), texts.Keys.Order(StringComparer.Ordinal));
        Assert.DoesNotContain(texts, text => string.IsNullOrWhiteSpace(text.Value));
        Assert.Equal([], texts.Keys.Where(key => Placeholders(texts[key]) != Placeholders(english[key])));
    }

    /// <summary>
    /// Order and repetition do not count: "{1} of {0}, {0}" gives "{0} {1}". A placeholder with a
    /// format, such as {0:0}, is not matched.
    /// </summary>
    static string Placeholders(string text) => string.Join(' ', Regex.Matches(text, @"\{\d+\}").Select(match => match.Value).Distinct().Order());

    static Dictionary<string, string> Read(string language) =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "assets", "texts", language + ".json")))!;
}
