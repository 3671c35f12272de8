/*
 * Turns the text of a CSV file into texts by language and key. ReadRows first splits the
 * characters into rows of fields and resolves the quotes; Parse then finds the key and language
 * columns in the first row and files the cells of the later rows under them. A file without rows,
 * without a key column, without an English column or with an unclosed quote ends in a
 * FormatException, while short rows, empty cells and unknown columns are skipped.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Game.Content;

/// <summary>Reads the sheet that translators fill: a column of keys, and one for each language.</summary>
public static partial class TranslationsCsvParser
{
    const string KeyHeader = "Key";
    const string SourceLocale = "en";

    /// <summary>Texts by language and key; a <see cref="FormatException"/> when the sheet cannot be read.</summary>
    public static Dictionary<string, Dictionary<string, string>?> Parse(string csv)
    {
        var rows = ReadRows(csv);
        if (rows.Count == 0)
            throw new FormatException("The file is empty");

        var header = rows[0].ConvertAll(cell => cell.Trim());
        var keyColumn = header.FindIndex(cell => cell.Equals(KeyHeader, StringComparison.OrdinalIgnoreCase));
        if (keyColumn < 0)
            throw new FormatException($"No \"{KeyHeader}\" column in the header: {string.Join(',', header)}");

        var texts = new Dictionary<string, Dictionary<string, string>?>();
        var columns = new List<(int Index, Dictionary<string, string> Texts)>();
        for (var i = 0; i < header.Count; i++)
        {
            if (i == keyColumn || LocaleHeader().Match(header[i]) is not { Success: true } match)
                continue;
            // Group 1 is a code in parentheses, group 2 a bare one: "French (FR)" and "fr" both
            // give "fr".
            var locale = (match.Groups[1].Success ? match.Groups[1] : match.Groups[2]).Value.ToLowerInvariant();
            // Two columns of the same language share one dictionary, so for the same key the later
            // non-empty cell wins.
            columns.Add((i, texts[locale] = texts.GetValueOrDefault(locale) ?? []));
        }

        if (!texts.ContainsKey(SourceLocale))
            throw new FormatException($"No English column in the header: {string.Join(',', header)}");

        foreach (var row in rows.Skip(1))
        {
            var key = keyColumn < row.Count ? row[keyColumn].Trim() : "";
            if (key.Length == 0)
                continue;
            foreach (var (index, column) in columns)
            {
                // An empty cell leaves the key out of that language instead of storing an empty
                // text.
                if (index < row.Count && row[index].Length > 0)
                    column[key] = row[index];
            }
        }

        return texts;
    }

    static List<List<string>> ReadRows(string csv)
    {
        var rows = new List<List<string>>();
        var row = new List<string>();
        var field = new StringBuilder();
        var isQuoted = false;
        // Skips a byte order mark, which Trim would not remove and which would keep a leading
        // "Key" cell from matching.
        for (var i = csv.StartsWith('\uFEFF') ? 1 : 0; i < csv.Length; i++)
        {
            var letter = csv[i];
            if (isQuoted)
            {
                if (letter != '"')
                    field.Append(letter);
                else if (i + 1 < csv.Length && csv[i + 1] == '"')
                    field.Append(csv[i++]);
                else
                    isQuoted = false;
            }
            else if (letter == '"' && field.Length == 0)
            {
                // A quote opens a quoted field only at its start; in 5" it is an ordinary
                // character.
                isQuoted = true;
            }
            else if (letter == ',')
            {
                EndField();
            }
            else if (letter is '\n' or '\r')
            {
                if (letter == '\r' && i + 1 < csv.Length && csv[i + 1] == '\n')
                    i++;
                EndRow();
            }
            else
            {
                field.Append(letter);
            }
        }

        if (isQuoted)
            throw new FormatException("Unterminated quoted field at the end of the file");
        // Closes a last row that has no line break; after a final line break it yields only a
        // blank row, which EndRow drops.
        EndRow();
        return rows;

        void EndField()
        {
            row.Add(field.ToString());
            field.Clear();
        }

        void EndRow()
        {
            EndField();
            // A blank line is one empty field and is left out, so an empty text gives no rows at
            // all.
            if (row is not [""])
                rows.Add(row);
            // A new list, because rows now holds the old one.
            row = [];
        }
    }

    // "English (EN)" or "fr".
    [GeneratedRegex(@"^(?:.*\(\s*([a-z]{2})\s*\)|([a-z]{2}))$", RegexOptions.IgnoreCase)]
    private static partial Regex LocaleHeader();
}
