/*
 * Checks how the localization service picks a language, remembers it and takes in downloaded
 * texts. Each test gets its own folder with English and French texts, where French lacks one key.
 * The string database, the mediator and the preferences are static, so the constructor sets them
 * up afresh and Dispose clears the first two before the folder goes.
 */
using Game.Tests.Framework;
using Xunit;

namespace Game.Tests.Content;

public sealed class LocalizationServiceTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("texts-").FullName;
    readonly RecordingLog log = new();
    int changes;

    public LocalizationServiceTests()
    {
        // The reset must come before the subscription, which it would otherwise remove.
        Mediator.Reset();
        Preferences.Open(null);
        Mediator.Subscribe<LocalizationChanged>(_ => changes++);
        File.WriteAllText(Path.Combine(folder, "en.json"), """{"hello": "Hello {0}, {1}!", "plain": "Plain", "only": "English only"}""");
        File.WriteAllText(Path.Combine(folder, "fr.json"), """{"hello": "Salut {0}, {1} !", "plain": "Simple"}""");
        StringDatabase.Instance = new StringDatabase(folder);
        // The theory below replaces English texts and reads them back, so the first locale has to
        // be English.
        StringDatabase.Instance.SelectedLocale = StringDatabase.Instance.AvailableLocales[0];
    }

    public void Dispose()
    {
        StringDatabase.Instance = null;
        Mediator.Reset();
        log.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_picked_language_is_announced_once_and_comes_back_at_the_next_start()
    {
        ILocalizationService texts = new LocalizationService();
        // English is already selected and French is picked twice, so only the middle call is a
        // change.
        texts.SelectLocale(texts.AvailableLocales.Single(locale => locale.Code == "en"));
        texts.SelectLocale(texts.AvailableLocales.Single(locale => locale.Code == "fr"));
        texts.SelectLocale(texts.AvailableLocales.Single(locale => locale.Code == "fr"));
        Assert.Equal(1, changes);
        Assert.Equal("Salut Ana, 7 !", LocalizationService.Get("hello", ["Ana", 7]));
        Assert.Equal("English only", LocalizationService.Get("only"));
        Assert.Contains("No translation found for ", LocalizationService.Get("unknown"));

        // A new database knows nothing of the choice, so French can only come back from the
        // preferences.
        StringDatabase.Instance = new StringDatabase(folder);
        var later = new LocalizationService();
        later.Initialise();
        Assert.Equal("Simple", LocalizationService.Get("plain"));

        Preferences.Set("SelectedLocale", "EN");
        later.Initialise();
        Assert.Equal("fr", later.SelectedLocale.Code);
    }

    /// <summary>
    /// A text may reorder, format or drop the bundled placeholders but not add any. Blank texts and
    /// unknown keys are passed over.
    /// </summary>
    [Theory]
    [InlineData("hello", "{1}, hello {0:0}", true)]
    [InlineData("hello", "Hello!", true)]
    [InlineData("hello", "Hello {2}", false)]
    [InlineData("hello", "Hello {00}", false)]
    [InlineData("plain", "{{0} is no placeholder", true)]
    [InlineData("plain", " ", false)]
    [InlineData("added", "New", false)]
    public void Downloaded_texts_replace_those_whose_values_they_can_show(string key, string text, bool replaces)
    {
        var texts = new LocalizationService();
        var before = LocalizationService.Get(key);
        texts.ApplyRemoteStrings(new Dictionary<string, IReadOnlyDictionary<string, string>>
        {
            ["en"] = new Dictionary<string, string> { [key] = text },
        });
        Assert.Equal(replaces ? text : before, LocalizationService.Get(key));
        // The change is announced once even when no text was replaced.
        Assert.Equal(1, changes);
        // Only texts refused for their placeholders are logged; the blank and the unknown one are
        // not.
        Assert.Equal(text.Contains("{2}") || text.Contains("{00}"), log.Lines.Any(line => line.Message.Contains("kept the bundled text of 1 keys")));

        texts.Dispose();
        // Disposing the service takes the downloaded text back out.
        Assert.Equal(before, LocalizationService.Get(key));
    }
}
