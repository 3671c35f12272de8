/*
 * Shows a vibration as a lit frame around the window. Vibrate builds the frame on first use, keeps
 * it in a static field for later calls, and sets its alpha from the intensity before fading it
 * out.
 */
namespace Haptics;

/// <summary>Lets the phone vibrate. A window cannot: its frame lights up instead.</summary>
public static class Vibrator
{
    const float FrameWidth = 8, FadeSeconds = 0.15f;
    const int AboveAllScreens = 1001;

    static CanvasGroup? frame;

    public static bool IsSupported => PhoneSettings.Load().HasVibrator;

    /// <param name="intensity">0 to 1.</param>
    public static void Vibrate(float durationInSeconds, float intensity)
    {
        // A duration of zero returns before the tweens are stopped, so it does not cut short a
        // flash that is still showing.
        if (durationInSeconds == 0 || !IsSupported)
            return;
        if (frame is not { IsAlive: true })
            frame = BuildFrame();
        // Without this the fade of an earlier vibration would go on dimming the new one.
        Tween.StopAll(frame);
        frame.Alpha = Math.Clamp(intensity, 0, 1);
        // The delay holds the light for the whole vibration: 0.5 seconds of it are gone from sight
        // after 0.65.
        frame.FadeTo(0, FadeSeconds, new() { Delay = durationInSeconds, RealTime = true });
    }

    static CanvasGroup BuildFrame()
    {
        var home = PhoneLook.Layer("Vibration", AboveAllScreens);
        var group = home.Add<CanvasGroup>(group => group.BlocksTouches = false);
        AddEdge(Vector2.Zero, new Vector2(0, 1), new Vector2(FrameWidth, 0));
        AddEdge(new Vector2(1, 0), Vector2.One, new Vector2(FrameWidth, 0));
        AddEdge(Vector2.Zero, new Vector2(1, 0), new Vector2(0, FrameWidth));
        AddEdge(new Vector2(0, 1), Vector2.One, new Vector2(0, FrameWidth));
        Scene.Active.Add(home);
        return group;

        // Twice as wide as seen: half of it lies outside the window.
        void AddEdge(Vector2 from, Vector2 to, Vector2 size)
        {
            var edge = new SceneObject("Edge", home).Add<Image>(image => image.TakesTouches = false).Transform;
            (edge.AnchorMin, edge.AnchorMax, edge.SizeDelta, edge.AnchoredPosition) = (from, to, size * 2, Vector2.Zero);
        }
    }
}
