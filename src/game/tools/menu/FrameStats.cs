/*
 * Shows average and longest frame time and the process's memory on a layer of its own, gathered
 * over periods of half a second. OpenStatsButton creates it and destroys it again.
 */
using System.Globalization;

namespace Game.Tools;

/// <summary>How long frames take and how much memory is in use, over the game.</summary>
sealed class FrameStats : Component
{
    const float Period = 0.5f;

    Label text = null!;
    float passed, longest;
    int frames;

    public static FrameStats Create()
    {
        var layer = PhoneLook.Layer("Statistics", FloatingTools.Order);
        // The layer lies over the game, so touches must pass through it.
        layer.Add<CanvasGroup>().BlocksTouches = false;
        var card = ToolLook.Card(layer, "Card").At(12, 12, 620, 80);
        var stats = layer.Add<FrameStats>(added => added.text = ToolLook.Text(card.Object, "", TextAlign.Center).Fill(16, 0, 16));
        Scene.Active.Add(layer);
        return stats;
    }

    protected override void OnFrame()
    {
        frames++;
        passed += Clock.RealDelta;
        longest = Math.Max(longest, Clock.RealDelta);
        if (passed < Period)
            return;
        // With 30 frames in 0.51 s the average reads 17.0 ms. Shifting by 20 bits turns bytes into
        // whole megabytes.
        text.Text = string.Create(CultureInfo.InvariantCulture, $"{passed / frames * 1000:0.0} ms, at most {longest * 1000:0}; {Environment.WorkingSet >> 20} MB");
        (frames, passed, longest) = (0, 0, 0);
    }
}
