/*
 * Checks the loading spinner and the loading bar through a real scene with simulated taps.
 * LoadingScreen hands out disposable waits, and the spinner stays open while one of them is still
 * held. Time moves only through Run, so a state read straight after a call shows what happens
 * before the next step.
 */
using Xunit;

namespace Game.Tests.Ui;

public class LoadingTests : UiTest
{
    [Fact]
    public void The_spinner_blocks_touches_at_once_is_seen_a_little_later_and_goes_with_the_last_who_waits()
    {
        var clicks = 0;
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        screen.Add<Image>();
        var button = screen.Add<Button>();
        button.Clicked += () => clicks++;
        Scene.Add(screen);
        var spinner = LoadingSpinner.Create();
        Scene.Add(spinner.Object);
        TestInput.Tap(button);
        Assert.Equal(1, clicks);

        // Two waits are open from here. The tap is refused at once, yet the captured centre is
        // still the old colour, since the picture only changes after some time has run.
        var (first, second) = (LoadingScreen.Show(), LoadingScreen.Show());
        var before = ScreenCenter();
        TestInput.Tap(button);
        Assert.Equal((1, before), (clicks, ScreenCenter()));
        Run(0.5f);
        Assert.NotEqual(before, ScreenCenter());

        // Disposing one wait twice must count once. Otherwise the second call would end the other
        // wait, and the tap below would raise clicks to 2 too early.
        first.Dispose();
        first.Dispose();
        Run(0.5f);
        TestInput.Tap(button);
        Assert.Equal(1, clicks);
        second.Dispose();
        Run(0.5f);
        TestInput.Tap(button);
        Assert.Equal(2, clicks);

        static Color32 ScreenCenter()
        {
            using var picture = Application.Capture(9, 18);
            return picture.ReadPixels()[0];
        }
    }

    [Fact]
    public void A_question_sets_aside_those_who_wait_already_and_gives_them_back_their_spinner()
    {
        var spinner = LoadingSpinner.Create();
        Scene.Add(spinner.Object);
        using (LoadingScreen.Show())
        {
            // Lift hides the spinner for the wait already held. A wait begun afterwards still
            // opens it, and disposing the question brings back the first one's spinner.
            var question = LoadingScreen.Lift();
            Run(0.5f);
            Assert.False(spinner.IsOpen);
            using (LoadingScreen.Show())
                Assert.True(spinner.IsOpen);
            Run(0.5f);
            Assert.False(spinner.IsOpen);
            question.Dispose();
            Assert.True(spinner.IsOpen);
        }
        Run(0.5f);
        Assert.False(spinner.IsOpen);
    }

    /// <summary>
    /// The right edge runs during the first 0.55 and the left edge during the remaining 0.45: at
    /// 0.775 the left one stands at (0.775 - 0.55) / 0.45 = 0.5.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0.275f, 0, 0.5f)]
    [InlineData(0.55f, 0, 1)]
    [InlineData(0.775f, 0.5f, 1)]
    [InlineData(1, 1, 1)]
    public void The_loading_bar_fills_from_the_left_and_leaves_to_the_right(float time, float left, float right)
    {
        var bar = new SceneObject("Bar").Add<LoadingBar>();
        bar.Fill = new SceneObject("Fill", bar.Object).Transform;
        bar.Apply(time);
        Assert.Equal(left, bar.Fill.AnchorMin.X, 0.0001f);
        Assert.Equal(right, bar.Fill.AnchorMax.X, 0.0001f);
    }
}
