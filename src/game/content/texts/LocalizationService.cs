using Engine;

namespace Game.Content;

public interface ILocalizationService
{
    IReadOnlyList<Locale> AvailableLocales { get; }

    Locale SelectedLocale { get; }

    /// <summary>Changes the language and remembers it.</summary>
    void SelectLocale(Locale locale);

    /// <summary>Lays downloaded texts, by language and key, over the app's own.</summary>
    void ApplyRemoteStrings(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> textsByLocale);

    string Get(string key);

    string Get(string key, object? value);

    string Get(string key, object?[] values);
}

public sealed class LocalizationService : ILocalizationService, IOnInitialise, IDisposable
{
    private const string LocalePrefsKey = "SelectedLocale";

    private readonly StringDatabase _database = StringDatabase.Instance;

    public LocalizationService() => _database.Changed += OnChanged;

    public IReadOnlyList<Locale> AvailableLocales => _database.AvailableLocales;

    public Locale SelectedLocale => _database.SelectedLocale;

    /// <summary>For code that has no service at hand.</summary>
    public static string Get(string key) => StringDatabase.Instance.Get(key);

    /// <summary>Brings back the language that the player picked last.</summary>
    public void Initialise()
    {
        var code = Preferences.GetString(LocalePrefsKey);
        if (AvailableLocales.FirstOrDefault(locale => locale.Code == code) is { } locale)
            _database.SelectedLocale = locale;
    }

    public void SelectLocale(Locale locale)
    {
        if (locale.Code == SelectedLocale.Code)
            return;
        _database.SelectedLocale = locale;
        Preferences.Set(LocalePrefsKey, locale.Code);
        Preferences.Save();
    }

    public void ApplyRemoteStrings(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> textsByLocale) =>
        _database.Patch(new RemoteStringsPatcher(textsByLocale));

    string ILocalizationService.Get(string key) => _database.Get(key);

    public string Get(string key, object? value) => _database.Get(key, value);

    public string Get(string key, object?[] values) => _database.Get(key, values);

    public void Dispose()
    {
        _database.Changed -= OnChanged;
        _database.Patch(null);
    }

    private static void OnChanged() => Mediator.Raise(new LocalizationChanged());
}
