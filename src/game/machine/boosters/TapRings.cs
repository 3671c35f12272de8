/*
 * Draws a fixed gold ring with a dark rim, and two white rings that grow out of it and fade.
 * Everything follows from the time since it was enabled, so each frame only asks for a redraw.
 */
using SkiaSharp;

namespace Game.Machines;

/// <summary>Rings that run outwards from a place where the player should tap.</summary>
public sealed class TapRings : Graphic
{
    const double SecondsBetween = 0.9;
    const int Rings = 2;
    const float Smallest = 110;

    double began;

    public TapRings() => TakesTouches = false;

    protected override void OnEnable() => began = Clock.Now;

    protected override void OnFrame() => Redraw();

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        // Serves for both axes, so the rect should be square.
        var middle = rect.Width / 2;
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true };
        for (var ring = 0; ring < Rings; ring++)
        {
            // A ring needs 1.8 seconds, and the two are half a way apart: after 0.45 seconds they
            // stand at 0.25 and 0.75.
            var way = (float)(((Clock.Now - began) / SecondsBetween + ring) % Rings / Rings);
            Circle(Smallest + (middle - Smallest - 10) * way, 18 - 12 * way, Palette.White.WithAlpha(0.9f * (1 - way)));
        }

        Circle(Smallest - 10, 34, Palette.Ink);
        Circle(Smallest - 10, 20, Palette.Gold);

        void Circle(float radius, float width, Color color)
        {
            (pen.StrokeWidth, pen.ColorF) = (width, color.WithAlpha(color.A * DrawColor.A));
            canvas.DrawCircle(middle, middle, radius, pen);
        }
    }
}
