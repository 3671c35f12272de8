/*
 * Drives the engine with a real mouse pointer on a virtual X11 screen, so that the way from window
 * to component is tested as a whole. Loop.Run holds the test's thread until Application.Quit,
 * which is why the commands for the mouse run in a task beside it. Both tests also ask for the end
 * after 30 seconds of real time, so an input that never arrives leads to a failed assertion
 * instead of a test that hangs.
 */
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
        // The window is 740 wide and the picture 540, which leaves 100 on each side. So 180 in the
        // window is 80 in the picture, the place that the other test presses.
        var finger = Task.Run(() => screen.Use("A test", 740, 1080, "mousemove --window %1 180 540 click 1"));
        Tween.After(30, Application.Quit, new TweenOptions { RealTime = true });
        Loop.Run("A test", 540, 1080);
        // Throws what went wrong in the task, and keeps the screen from being disposed while the
        // commands still use it.
        finger.Wait();
        Assert.True(clicked);
    }

    [Fact]
    public void What_is_held_is_let_go_when_another_window_takes_the_focus()
    {
        Assert.SkipWhen(!OperatingSystem.IsLinux(), "The virtual screen is X11's.");
        using var screen = new VirtualScreen();
        var arrow = NewBox(NewCanvas(), 0, 900, 200, 360).Object.Add<Arrow>();
        Task.Run(() =>
        {
            // The mouse button goes up only after the focus has gone. The list must hold exactly
            // one "up", so neither a lost nor a second release passes.
            screen.Use("A test", 540, 1080, "mousemove --window %1 80 540 mousedown 1 sleep 0.2 windowfocus 1 mousemove 700 1150 mouseup 1 sleep 0.2");
            // This is a pool thread, so the end is posted to the loop instead of being called
            // here.
            Loop.Post(Application.Quit);
        }).Forget();
        Tween.After(30, Application.Quit, new TweenOptions { RealTime = true });
        Loop.Run("A test", 540, 1080);
        Assert.Equal(["down", "up"], arrow.Heard);
    }

    sealed class Arrow : Component, IPointerDown, IPointerUp
    {
        public List<string> Heard { get; } = [];

        public void PointerDown(PointerEvent e) => Heard.Add("down");

        public void PointerUp(PointerEvent e) => Heard.Add("up");
    }
}
