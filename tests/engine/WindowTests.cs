using System.Diagnostics;
using SDL;
using Xunit;

namespace Engine.Tests;

public sealed class WindowTests : LoopTest
{
    [Fact]
    public void A_click_in_the_real_window_reaches_a_button_also_when_the_window_is_wider_than_a_phone()
    {
        Assert.SkipWhen(!OperatingSystem.IsLinux(), "The virtual screen is X11's.");
        using var screen = VirtualScreen.Open();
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

    sealed class VirtualScreen(Process server, string name) : IDisposable
    {
        public static VirtualScreen Open()
        {
            var server = Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", "800x1200x24"])
            { RedirectStandardOutput = true, RedirectStandardError = true })!;
            var name = ":" + server.StandardOutput.ReadLine();
            SDL3.SDL_setenv_unsafe("DISPLAY", name, 1);
            return new VirtualScreen(server, name);
        }

        public void Click(string title, int width, int height, int x, int y)
        {
            using var hand = Process.Start(new ProcessStartInfo("xdotool",
                ["search", "--sync", "--onlyvisible", "--name", title, "windowsize", "%1", $"{width}", $"{height}", "sleep", "0.3", "mousemove", "--window", "%1", $"{x}", $"{y}", "click", "1"])
            { Environment = { ["DISPLAY"] = name } })!;
            hand.WaitForExit(10_000);
        }

        public void Dispose()
        {
            server.Kill();
            server.Dispose();
        }
    }
}
