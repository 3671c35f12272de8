using Xunit;

namespace Engine.Tests;

public sealed class WindowTests : LoopTest
{
    [Fact]
    public void A_click_in_the_real_window_reaches_a_button_also_when_the_window_is_wider_than_a_phone()
    {
        Assert.SkipWhen(!OperatingSystem.IsLinux(), "The virtual screen is X11's.");
        using var screen = new VirtualScreen();
        var button = NewBox(NewCanvas(), 0, 900, 200, 360).Object.Add<Button>();
        var clicked = false;
        button.Clicked += () =>
        {
            clicked = true;
            Application.Quit();
        };
        var finger = Task.Run(() => screen.Click("A test", 740, 1080, 180, 540));
        Tween.After(10, Application.Quit, new TweenOptions { RealTime = true });
        Loop.Run("A test", 540, 1080);
        finger.Wait();
        Assert.True(clicked);
    }
}
