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
    const string LocalePrefsKey = "SelectedLocale";

    readonly StringDatabase database = StringDatabase.Instance;

    public LocalizationService() => database.Changed += OnChanged;

    public IReadOnlyList<Locale> AvailableLocales => database.AvailableLocales;

    public Locale SelectedLocale => database.SelectedLocale;

    /// <summary>For code that has no service at hand.</summary>
    public static string Get(string key) => StringDatabase.Instance.Get(key);

    /// <summary>Brings back the language that the player picked last.</summary>
    public void Initialise()
    {
        var code = Preferences.GetString(LocalePrefsKey);
        if (AvailableLocales.FirstOrDefault(locale => locale.Code == code) is { } locale)
            database.SelectedLocale = locale;
    }

    public void SelectLocale(Locale locale)
    {
        if (locale.Code == SelectedLocale.Code)
            return;
        database.SelectedLocale = locale;
        Preferences.Set(LocalePrefsKey, locale.Code);
        Preferences.Save();
    }

    public void ApplyRemoteStrings(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> textsByLocale) =>
        database.Patch(new RemoteStringsPatcher(textsByLocale));

    string ILocalizationService.Get(string key) => database.Get(key);

    public string Get(string key, object? value) => database.Get(key, value);

    public string Get(string key, object?[] values) => database.Get(key, values);

    public void Dispose()
    {
        database.Changed -= OnChanged;
        database.Patch(null);
    }

    static void OnChanged() => Mediator.Raise(new LocalizationChanged());
}
