/*
 * Cleans one set of translations as it is built, so that its readers need no checks of their own:
 * blank languages, keys and texts are dropped, and language codes are trimmed and put in lower
 * case. The ETag tells whether two models come from the same file.
 */
namespace Game.Content;

/// <summary>One translation file: texts by language and key.</summary>
public sealed class TranslationsModel
{
    const string SourceLocale = "en";
    const string WeakPrefix = "W/";

    public TranslationsModel(IReadOnlyDictionary<string, Dictionary<string, string>?>? texts, string? rawTag)
    {
        var tag = rawTag?.Trim();
        // Removes the weak mark, so W/"a1" and "a1" count as the same file; a blank tag leaves
        // ETag null.
        if (!string.IsNullOrEmpty(tag))
            ETag = tag.StartsWith(WeakPrefix, StringComparison.Ordinal) ? tag[WeakPrefix.Length..] : tag;

        var byLocale = new Dictionary<string, IReadOnlyDictionary<string, string>>(StringComparer.OrdinalIgnoreCase);
        foreach (var (locale, pairs) in texts ?? new Dictionary<string, Dictionary<string, string>?>())
        {
            if (pairs is null || string.IsNullOrWhiteSpace(locale))
                continue;
            // "EN" and "en" meet in one entry, where the later replaces the earlier as a whole.
            // English with nothing but blank texts ends up empty and so fails IsValid.
            byLocale[locale.Trim().ToLowerInvariant()] = pairs
                .Where(pair => !string.IsNullOrWhiteSpace(pair.Key) && !string.IsNullOrWhiteSpace(pair.Value))
                .ToDictionary();
        }

        TextsByLocale = byLocale;
    }

    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> TextsByLocale { get; }

    public string? ETag { get; }

    /// <summary>A file without English is broken.</summary>
    public bool IsValid => TextsByLocale.TryGetValue(SourceLocale, out var texts) && texts.Count > 0;

    public bool IsSameFileAs(TranslationsModel? other) => ETag is not null && ETag == other?.ETag;
}
