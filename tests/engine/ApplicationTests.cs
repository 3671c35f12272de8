/*
 * Checks that a handler that throws on FocusChanged or Quitting is logged, and keeps neither the
 * handlers after it nor the end of the program from happening.
 */
using Xunit;

namespace Engine.Tests;

public class ApplicationTests : LoopTest
{
    [Fact]
    public void The_program_ends_and_is_paused_though_somebody_who_hears_of_it_fails()
    {
        var heard = new List<string>();
        Application.FocusChanged += _ => throw new InvalidOperationException("broken");
        Application.FocusChanged += gained => heard.Add($"focus {gained}");
        Application.Quitting += () => throw new InvalidOperationException("broken");
        Application.Quitting += () => heard.Add("quitting");
        TestInput.Minimise(true);
        Application.Quit();
        Assert.Equal(["focus False", "quitting"], heard);
        Assert.False(Application.IsRunning);
        // One failure for each of the two broken handlers.
        Assert.Equal(2, Failures.Count);
    }
}
