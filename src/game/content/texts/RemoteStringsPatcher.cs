using System.Text.RegularExpressions;

namespace Game.Content;

/// <summary>Decides which downloaded texts may take the place of the app's own.</summary>
public sealed partial class RemoteStringsPatcher(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> textsByLocale)
{
    /// <param name="bundled">The app's own texts in this language.</param>
    /// <param name="known">A table with every key there is: downloaded texts never add one.</param>
    public IReadOnlyDictionary<string, string> Patch(
        string localeCode, IReadOnlyDictionary<string, string> bundled, IReadOnlyDictionary<string, string> known)
    {
        if (!textsByLocale.TryGetValue(localeCode, out var downloaded))
            return bundled;

        var patched = new Dictionary<string, string>(bundled);
        var updates = 0;
        var rejected = new List<string>();
        foreach (var (key, text) in downloaded)
        {
            var own = bundled.GetValueOrDefault(key);
            if (!known.ContainsKey(key) || string.IsNullOrWhiteSpace(text) || text == own)
                continue;
            if (!UsesKnownPlaceholders(text, own))
            {
                rejected.Add(key);
                continue;
            }

            patched[key] = text;
            updates++;
        }

        Debug.Log($"[RemoteStrings] {localeCode}: {updates} strings updated");
        if (rejected.Count > 0)
        {
            Debug.LogError($"[RemoteStrings] {localeCode}: kept the bundled text of {rejected.Count} keys whose downloaded text "
                + $"uses a placeholder the bundled one doesn't: {string.Join(", ", rejected)}");
        }

        return patched;
    }

    // Callers pass as many values as the app's own text asks for; one more would have nothing to show.
    static bool UsesKnownPlaceholders(string text, string? own) =>
        PlaceholderIndices(text).IsSubsetOf(PlaceholderIndices(own));

    static HashSet<string> PlaceholderIndices(string? text) =>
        [.. PlaceholderIndex().Matches(text ?? "").Select(match => match.Groups[1].Value)];

    // A doubled brace is a brace to show.
    [GeneratedRegex(@"(?<!\{)\{(\d+)")]
    private static partial Regex PlaceholderIndex();
}
