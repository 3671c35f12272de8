using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Newtonsoft.Json;

namespace Game.Content;

/// <summary>The app's texts: one file a language, read when first needed, with downloaded texts laid over them.</summary>
public sealed class StringDatabase
{
    public const string MissingText = "No translation found for ";

    const string SourceLanguage = "en";

    static StringDatabase? instance;

    readonly string folder;
    readonly Dictionary<string, IReadOnlyDictionary<string, string>> tables = [];
    RemoteStringsPatcher? patcher;
    Locale selectedLocale;

    public StringDatabase(string folder)
    {
        this.folder = folder;
        AvailableLocales = [.. Directory.GetFiles(folder, "*.json")
            .Select(file => Path.GetFileNameWithoutExtension(file))
            .OrderBy(code => code != SourceLanguage).ThenBy(code => code, StringComparer.Ordinal)
            .Select(code => new Locale(code))];
        var systemLanguage = CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;
        selectedLocale = AvailableLocales.FirstOrDefault(locale => locale.Code == systemLanguage) ?? AvailableLocales[0];
    }

    /// <summary>The language has changed, or its texts have.</summary>
    public event Action? Changed;

    /// <summary>The texts that came with the app. Tests may put others in their place; null brings the app's own back.</summary>
    [AllowNull]
    public static StringDatabase Instance
    {
        get => instance ??= new StringDatabase(Path.Combine(AppContext.BaseDirectory, "assets", "texts"));
        set => instance = value;
    }

    /// <summary>English first, then by code.</summary>
    public IReadOnlyList<Locale> AvailableLocales { get; }

    public Locale SelectedLocale
    {
        get => selectedLocale;
        set
        {
            if (selectedLocale == value)
                return;
            selectedLocale = value;
            Changed?.Invoke();
        }
    }

    /// <summary>Lays these texts over the app's own; without any, the app's own show again.</summary>
    public void Patch(RemoteStringsPatcher? patcher)
    {
        this.patcher = patcher;
        tables.Clear();
        Changed?.Invoke();
    }

    /// <summary>The text in the selected language, else in English, else words that say what is missing.</summary>
    public string Get(string key, params object?[] values)
    {
        var text = GetTable(SelectedLocale.Code).GetValueOrDefault(key) ?? GetTable(SourceLanguage).GetValueOrDefault(key);
        if (text is null)
            return $"{MissingText}'{key}'";
        if (values.Length == 0)
            return text;
        try
        {
            return string.Format(SelectedLocale.Culture, text, values);
        }
        catch (FormatException failure)
        {
            Debug.LogError($"The text of '{key}' cannot take its values: {failure.Message}");
            return text;
        }
    }

    IReadOnlyDictionary<string, string> GetTable(string code)
    {
        if (tables.TryGetValue(code, out var table))
            return table;
        var texts = ReadFile(code);
        return tables[code] = patcher?.Patch(code, texts, code == SourceLanguage ? texts : ReadFile(SourceLanguage)) ?? texts;
    }

    Dictionary<string, string> ReadFile(string code) =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(Path.Combine(folder, code + ".json"))) ?? [];
}
