/*
 * Keeps the last downloaded translations in a JSON file in the app's data folder, stamped with the
 * app version that wrote it. Load rebuilds a TranslationsModel from the file, or answers null when
 * there is no file, when the version differs or when the content cannot be used; in the last two
 * cases it also deletes the file. Save overwrites the file with a new model. Failures to read,
 * write or delete are logged and not thrown, so a caller has only null to handle.
 */
using Newtonsoft.Json;

namespace Game.Content;

public interface ITranslationsCache
{
    TranslationsModel? Load();

    void Save(TranslationsModel translations);
}

/// <summary>Keeps the translations downloaded last, for this version of the app alone.</summary>
public sealed class TranslationsCache : ITranslationsCache
{
    const string FileName = "translations_cache.json";

    readonly string path = Path.Combine(Application.DataFolder, FileName);
    readonly string appVersion = AppVersion.Get();

    public TranslationsModel? Load()
    {
        if (!File.Exists(path))
            return null;
        try
        {
            var content = Json.Read<TranslationsCacheDto>(File.ReadAllText(path));
            // A file that deserializes to null has a null version here, so it is dropped like one
            // from another version.
            if (content?.AppVersion != appVersion)
            {
                Debug.Log("[Translations] Dropping the cached strings saved by app " + content?.AppVersion);
                Delete();
                return null;
            }

            var translations = new TranslationsModel(content.Texts, content.ETag);
            if (translations.IsValid)
                return translations;
            Debug.LogError("[Translations] The cached strings have no English, deleting them");
        }
        catch (Exception failure)
        {
            Debug.LogError("[Translations] Unreadable cached strings, deleting them: " + failure.Message);
        }

        // Reached by an invalid model and by an exception alike; a file left in place would fail
        // again at the next start.
        Delete();
        return null;
    }

    public void Save(TranslationsModel translations)
    {
        try
        {
            Files.WriteWhole(path, Json.Write(new TranslationsCacheDto
            {
                AppVersion = appVersion,
                ETag = translations.ETag,
                Texts = translations.TextsByLocale.ToDictionary(locale => locale.Key, locale => (Dictionary<string, string>?)locale.Value.ToDictionary()),
            }));
        }
        catch (Exception failure)
        {
            Debug.LogError("[Translations] Failed to cache the downloaded strings: " + failure.Message);
        }
    }

    void Delete()
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception failure)
        {
            Debug.LogError("[Translations] Failed to delete the cached strings: " + failure.Message);
        }
    }

    sealed class TranslationsCacheDto
    {
        public string? AppVersion { get; init; }

        [JsonProperty("etag")]
        public string? ETag { get; init; }

        public Dictionary<string, Dictionary<string, string>?>? Texts { get; init; }
    }
}
