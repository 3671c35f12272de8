/*
 * Checks the texts, the fill and the timing of the experience bar, which is created alone in an
 * otherwise plain scene and read through its active labels.
 */
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Match;

public class XpProgressBarTests : UiTest
{
    readonly XpProgressBar bar;
    readonly ProgressBar fill;

    public XpProgressBarTests()
    {
        bar = XpProgressBar.Create(new SceneObject("Screen"));
        fill = bar.Object.InChildren<ProgressBar>()!;
        Scene.Add(bar.Object.Parent!);
    }

    [Fact]
    public void A_bar_stands_between_its_two_levels_and_the_top_level_is_full()
    {
        bar.SetXp((4, 5), 300, 400);
        Assert.Equal(["300XP / 400XP", "LV. 4", "LV. 5"], Texts());
        Assert.Equal(0.75f, fill.Value);

        // A next level of 0 marks the top: its label goes, the experience text is empty and the
        // bar is full although 0 of 0 is held.
        bar.SetXp((30, 0), 0, 0);
        Assert.Equal(["", "MAX"], Texts());
        Assert.Equal(1, fill.Value);
    }

    /// <summary>
    /// Time is milliseconds per percent: 300 to 500 stops at 400, which is 25 percent, and 25 × 50
    /// ms is 1.25 s. A whole bar would take 5 s but is held to 2 s, and -1 fills it at once.
    /// </summary>
    [Theory]
    [InlineData(300, 500, 50, 1.25f)]
    [InlineData(0, 400, 50, 2)]
    [InlineData(0, 400, -1, 0)]
    public void Won_experience_runs_up_to_what_the_level_holds(int from, int to, int percentTime, float seconds)
    {
        var run = bar.UpdateXpAsync((4, 5), (from, to), 400, percentTime);
        Run(seconds - 0.1f);
        Assert.Equal(seconds == 0, run.IsCompleted);
        Run(0.2f);
        Assert.True(run.IsCompleted);
        Assert.Equal((1, "400XP / 400XP"), (fill.Value, Texts()[0]));
    }

    string[] Texts() => [.. bar.Object.AllInChildren<Label>().Where(label => label.Object.IsActiveInScene).Select(label => label.Text)];
}
