using System.Globalization;

namespace Game.Content;

public interface ILocalizationService
{
    IReadOnlyList<Locale> AvailableLocales { get; }

    Locale SelectedLocale { get; }

    /// <summary>Changes the language and remembers it.</summary>
    void SelectLocale(Locale locale);

    /// <summary>Lays downloaded texts, by language and key, over the app's own.</summary>
    void ApplyRemoteStrings(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> textsByLocale);
}

public sealed class LocalizationService : ILocalizationService, IOnInitialise, IDisposable
{
    const string LocalePrefsKey = "SelectedLocale";

    readonly StringDatabase database = StringDatabase.Instance;

    public LocalizationService() => database.Changed += OnChanged;

    public IReadOnlyList<Locale> AvailableLocales => database.AvailableLocales;

    public Locale SelectedLocale => database.SelectedLocale;

    /// <summary>How the selected language writes numbers, dates and capitals.</summary>
    public static CultureInfo Culture => StringDatabase.Instance.SelectedLocale.Culture;

    /// <summary>A text of the app in the selected language.</summary>
    public static string Get(string key, params object?[] values) => StringDatabase.Instance.Get(key, values);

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

    public void Dispose()
    {
        database.Changed -= OnChanged;
        database.Patch(null);
    }

    static void OnChanged() => Mediator.Raise(new LocalizationChanged());
}
