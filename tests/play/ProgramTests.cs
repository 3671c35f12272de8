/*
 * Starts the built program as a process of its own, without a window, and judges it by exit code
 * and output. Start gives each process the same temporary data folder, which is what lets two of
 * them get in each other's way; Exit reads a process to its end and returns its code.
 */
using System.Diagnostics;
using Xunit;

namespace Play.Tests;

/// <summary>The program itself, as it is started from a terminal.</summary>
public sealed class ProgramTests : IDisposable
{
    /// <summary>
    /// The spaces in the name put paths with spaces to the test as well.
    /// </summary>
    readonly string home = Directory.CreateTempSubdirectory("a home ").FullName;

    public void Dispose() => Practice.Tests.TestFolder.Delete(home);

    [Fact]
    public void One_player_plays_in_one_window_until_that_ends_however_it_does()
    {
        using var first = Start("--exit-after", "60");
        // Waits until the first game is really playing. At the end of the output ReadLine gives
        // null, which is not false, so the loop ends there too.
        while (first.StandardOutput.ReadLine()?.Contains("plays against") == false)
        {
        }

        using var second = Start();
        Assert.Contains("--profile", second.StandardError.ReadToEnd());
        Assert.Equal((1, 0, 0), (Exit(second), Exit(Start("--profile", "otto", "--exit-after", "0")), Exit(Start("--stream", "http://machine.invalid/m1/whep", "--exit-after", "0"))));
        // Killed, the first game cannot tidy up, and still the next start must get in.
        first.Kill();
        first.WaitForExit();
        Assert.Equal(0, Exit(Start("--exit-after", "0")));
    }

    [Fact]
    public void Without_a_place_for_its_files_the_game_says_so()
    {
        // A file lies where the game wants its folder, so the folder cannot be made.
        File.WriteAllText(Path.Combine(home, "jentri"), "no folder");
        using var game = Start();
        Assert.Single(game.StandardError.ReadToEnd().TrimEnd().Split('\n'));
        Assert.Equal(1, Exit(game));
    }

    [Fact]
    public void A_picture_that_cannot_be_saved_ends_the_game_with_a_sentence()
    {
        using var game = Start("--screenshot", Path.Combine(home, "no folder", "picture.png"), "--after", "0");
        // Read alongside the standard output in Exit, so that neither pipe fills up and blocks the
        // game.
        var words = game.StandardError.ReadToEndAsync();
        Assert.Equal(1, Exit(game));
        Assert.Single(words.Result.TrimEnd().Split('\n'));
    }

    static int Exit(Process game)
    {
        // Read to the end before waiting: a game whose output pipe is full would never exit.
        game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return game.ExitCode;
    }

    Process Start(params string[] arguments) => Process.Start(new ProcessStartInfo(
        Path.Combine(AppContext.BaseDirectory, "Jentri"), ["--headless", "--backend", "http://127.0.0.1:9", .. arguments])
    {
        Environment = { ["XDG_DATA_HOME"] = home },
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    })!;
}
