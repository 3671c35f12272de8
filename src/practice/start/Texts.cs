/*
 * Loads texts.json once, as language, then key, then text, and writes it out as UTF-8 JSON or CSV
 * on each call.
 */
using System.Text;

namespace Practice.Start;

/// <summary>Texts that take the place of the app's own, for each language.</summary>
public sealed class Texts
{
    readonly Dictionary<string, Dictionary<string, string>> texts = Json.File<Dictionary<string, Dictionary<string, string>>>("texts.json");

    public byte[] AsJson() => Encoding.UTF8.GetBytes(Json.Write(texts));

    public byte[] AsCsv()
    {
        var csv = new StringBuilder("Key,English (EN)");
        // Header and rows both walk this one list, which keeps each text under its language.
        var others = texts.Keys.Where(language => language != "en").ToList();
        others.ForEach(language => csv.Append(',').Append(language));
        // English decides the rows: a key found only in another language is left out, and one
        // missing there gives an empty quoted cell.
        foreach (var (key, english) in texts["en"])
        {
            csv.Append('\n').Append(key).Append(',').Append(Quoted(english));
            others.ForEach(language => csv.Append(',').Append(Quoted(texts[language].GetValueOrDefault(key, ""))));
        }

        return Encoding.UTF8.GetBytes(csv.Append('\n').ToString());
    }

    /// <summary>
    /// Inner quotes are doubled, so say "hi" becomes "say ""hi""", and commas or line breaks stay
    /// inside the cell.
    /// </summary>
    static string Quoted(string text) => $"\"{text.Replace("\"", "\"\"")}\"";
}
