/*
 * Takes the static Preferences through restarts of the program, which a second Open of the same
 * file stands for. What is read after it must have come from the disk. Each test has a folder of
 * its own, and Dispose detaches Preferences from it before the folder goes.
 */
using Xunit;

namespace Engine.Tests.Storage;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// Hides System.IO.File within this class, which is why that one is written out in full below.
    /// </summary>
    string File => Path.Combine(folder, "preferences.json");

    public void Dispose()
    {
        Preferences.Open(null);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Numbers_and_texts_are_there_after_a_restart()
    {
        Preferences.Open(File);
        // The letter takes two bytes in UTF-8, so the text is far larger in bytes than in
        // characters.
        var large = new string('ü', 700_000);
        // Zero is also what a missing number could look like. Reading it with 1 as the fallback
        // tells the two apart.
        Preferences.Set("Music", 0);
        Preferences.Set("large", large);
        // Half of a surrogate pair has no valid form in UTF-8. It must not spoil the saving of the
        // rest, so only its presence is checked.
        Preferences.Set("half a character", "\ud83d");
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Preferences.Save();

        Preferences.Open(File);
        Assert.Equal(0, Preferences.GetInt("Music", 1));
        Assert.Equal(large, Preferences.GetString("large"));
        Assert.True(Preferences.Has("half a character"));
        Assert.False(Preferences.Has("gone"));
        // The name exists but holds a number, so asking for a text gives the fallback.
        Assert.Equal("other", Preferences.GetString("Music", "other"));
    }

    [Fact]
    public void A_damaged_file_is_set_aside_and_the_settings_start_anew()
    {
        Preferences.Open(File);
        Assert.True(Preferences.AreNew);
        System.IO.File.WriteAllText(File, "{ \"Music\": ");
        Preferences.Open(File);
        // There was a file, though a useless one, so this does not count as a first start.
        Assert.False(Preferences.AreNew);

        // The program may have died before it wrote them again.
        Preferences.Open(File);
        Assert.False(Preferences.AreNew);
        Preferences.Set("Music", 1);
        Preferences.Save();

        Preferences.Open(File);
        Assert.Equal(1, Preferences.GetInt("Music"));
        Assert.Equal("{ \"Music\": ", System.IO.File.ReadAllText(File + ".damaged"));
    }
}
