/*
 * Checks the translations sheet on its way from raw CSV text to the text a player reads. Two tests
 * call the parser directly. The others script HTTP answers on a TestClient and call StartAndRead,
 * which imitates a start of the app and returns the Cancel text. The version and the string
 * database are static, so Dispose puts the one back and drops the other.
 */
using Game.Tests.Backend;
using Xunit;

namespace Game.Tests.Content;

public sealed class TranslationsTests : IDisposable
{
    const string Sheet = "Key,English (EN),fr\nshared_cancel,Stop,Halte\n";

    readonly TestClient client = new();
    readonly string versionBefore = Application.Version;

    public void Dispose()
    {
        Application.Version = versionBefore;
        StringDatabase.Instance = null;
        client.Dispose();
    }

    [Fact]
    public void A_sheet_is_read_as_any_spreadsheet_writes_it()
    {
        // Key "one" comes twice: the second row has only "Un" for fr, and its empty cells must not
        // wipe out the "Hello" and "Hola" of the first. "lost" has no key and is dropped, and
        // Notes has no language code, so it makes no language.
        var texts = TranslationsCsvParser.Parse("\uFEFFArea, key ,English (EN),Español ( es ),Notes,fr\r\n"
            + "a,one,\"Hello, \"\"you\"\"\r\nthere\",Hola,x,\r\n\r\n,,lost,\r\nb, two ,Two\"s\r\na,one,,,,Un");
        Assert.Equal(["en", "es", "fr"], texts.Keys);
        Assert.Equal(("Hello, \"you\"\r\nthere", "Two\"s"), (texts["en"]!["one"], texts["en"]!["two"]));
        Assert.Equal(("Hola", "Un", 1), (texts["es"]!["one"], texts["fr"]!["one"], texts["es"]!.Count));
    }

    [Theory]
    [InlineData("", "The file is empty")]
    [InlineData("Name,en\n", "No \"Key\" column in the header: Name,en")]
    [InlineData("Key,English,fr\n", "No English column in the header: Key,English,fr")]
    [InlineData("Key,en\na,\"open", "Unterminated quoted field at the end of the file")]
    public void A_broken_sheet_says_what_is_wrong(string sheet, string problem) =>
        Assert.Equal(problem, Assert.Throws<FormatException>(() => TranslationsCsvParser.Parse(sheet)).Message);

    [Fact]
    public void Downloaded_texts_show_at_once_and_at_the_next_start_also_without_a_server()
    {
        // One good answer, then a broken line: the second start can get "Stop" only from what the
        // first one cached.
        client.Line.Answers(200, Sheet, ("ETag", "W/\"1\"")).Breaks();
        Assert.Equal("Stop", StartAndRead());
        Assert.Equal("http://back.end/api/app-config/translations?format=csv", client.Line.Sent[0].Url);

        Assert.Equal("Stop", StartAndRead());
        Assert.Contains(client.Log.Lines, line => line.Type == LogType.Warning && line.Message.Contains("Keeping the cached strings, download failed"));

        // Under another version the cached text no longer counts, and with the line still broken
        // only the bundled CANCEL is left.
        Application.Version = "9.9.9";
        Assert.Equal("CANCEL", StartAndRead());
        Assert.Contains(client.Log.Lines, line => line.Message.Contains("Keeping the bundled strings"));
    }

    [Theory]
    [InlineData("Key,en\n", "the downloaded file has no English strings")]
    [InlineData("nothing", "Unreadable translations file")]
    public void A_useless_download_changes_nothing(string sheet, string problem)
    {
        // Some are no sheets at all but a page of the Wi-Fi's, large and in one line.
        client.Line.Answers(200, sheet.PadRight(100_000, '-'));
        Assert.Equal("CANCEL", StartAndRead());
        Assert.All(client.Log.Lines, line => Assert.InRange(line.Message.Length, 0, 10_000));
        Assert.Contains(client.Log.Lines, line => line.Type == LogType.Error && line.Message.Contains(problem));
    }

    string StartAndRead()
    {
        // The getter must give a fresh database after null, because the next line uses it at once.
        // Texts of an earlier start are gone with the old one.
        StringDatabase.Instance = null;
        StringDatabase.Instance.SelectedLocale = StringDatabase.Instance.AvailableLocales[0];
        var texts = new LocalizationService();
        using var loader = new TranslationsLoader(new TranslationsResource(client.StartAgain()), new TranslationsCache(), texts);
        loader.Start();
        // Loading goes on over several frames, so the loop has to turn before the text is read.
        for (var i = 0; i < 400; i++)
            Loop.Step();
        return LocalizationService.Get(LocKeys.Shared.Cancel);
    }
}
