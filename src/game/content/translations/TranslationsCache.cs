using Engine;
using Newtonsoft.Json;
using Toolkit;

namespace Game.Content;

public interface ITranslationsCache
{
    TranslationsModel? Load();

    void Save(TranslationsModel translations);
}

/// <summary>Keeps the translations downloaded last, for this version of the app alone.</summary>
public sealed class TranslationsCache : ITranslationsCache
{
    private const string FileName = "translations_cache.json";

    private readonly string _path = Path.Combine(Application.DataFolder, FileName);
    private readonly string _appVersion = AppVersion.Get();

    public TranslationsModel? Load()
    {
        if (!File.Exists(_path))
            return null;
        try
        {
            var content = JsonConvert.DeserializeObject<TranslationsCacheDto>(File.ReadAllText(_path));
            if (content?.AppVersion != _appVersion)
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

        Delete();
        return null;
    }

    public void Save(TranslationsModel translations)
    {
        try
        {
            Files.WriteWhole(_path, JsonConvert.SerializeObject(new TranslationsCacheDto
            {
                AppVersion = _appVersion,
                ETag = translations.ETag,
                Texts = translations.TextsByLocale.ToDictionary(locale => locale.Key, locale => (Dictionary<string, string>?)locale.Value.ToDictionary()),
            }));
        }
        catch (Exception failure)
        {
            Debug.LogError("[Translations] Failed to cache the downloaded strings: " + failure.Message);
        }
    }

    private void Delete()
    {
        try
        {
            File.Delete(_path);
        }
        catch (Exception failure)
        {
            Debug.LogError("[Translations] Failed to delete the cached strings: " + failure.Message);
        }
    }

    private sealed class TranslationsCacheDto
    {
        [JsonProperty("appVersion")]
        public string? AppVersion { get; init; }

        [JsonProperty("etag")]
        public string? ETag { get; init; }

        [JsonProperty("texts")]
        public Dictionary<string, Dictionary<string, string>?>? Texts { get; init; }
    }
}
