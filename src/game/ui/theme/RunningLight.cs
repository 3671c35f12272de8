/*
 * Places one light over the bulbs by the clock alone, so nothing is kept between frames.
 */
namespace Game.Ui;

/// <summary>Lights the bulbs of the marquee in turn.</summary>
public sealed class RunningLight : Component
{
    const float StepSeconds = 0.12f;

    public Image Light { get; set; } = null!;

    protected override void OnFrame()
    {
        // At least one, or the remainder below would divide by zero on a narrow strip.
        var bulbs = Math.Max(1, (int)((Transform.Rect.Width - 18) / Boxes.BulbGap) + 1);
        var lit = (int)(Clock.Now / StepSeconds) % bulbs;
        Light.Transform.AnchoredPosition = new(9 + lit * Boxes.BulbGap, -9);
    }
}
