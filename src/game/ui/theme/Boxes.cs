using Engine;
using SkiaSharp;

namespace Game.Theme;

/// <summary>The surfaces that everything stands on, painted once for each size in use.</summary>
public static class Boxes
{
    /// <summary>Width of the ink outline.</summary>
    public const float Line = 7;

    /// <summary>
    /// Thick, shiny plastic: soft shadow, outline, lip, face, lights and gloss. Sunk by some units it stands lower on a
    /// lip that is as much shorter, without shadow and top light.
    /// </summary>
    public static Sprite Plastic(Tone tone, float corner, float lip = 14, float sunk = 0) =>
        Sprite.Draw($"plastic {tone.Name} {corner} {lip} {sunk}", (canvas, size) =>
        {
            using var face = Pen.Box(size.X, size.Y, corner, sunk);
            var down = sunk > 0;
            if (!down) canvas.Behind(face, Palette.Shade.WithAlpha(0.44f), 30, 0, 22);
            canvas.Behind(face, Palette.Ink, 0, Line);
            canvas.Behind(face, Palette.Ink, lip - sunk, Line);
            canvas.Behind(face, tone.Lip, lip - sunk);
            canvas.Fill(face, new(tone.High, 0), new(tone.Middle, 0.52f), new(tone.Low, 1));
            if (down) canvas.Inside(face, Color.Black.WithAlpha(0.25f), 6, 0, 10);
            else
            {
                canvas.Inside(face, Palette.White.WithAlpha(0.18f), 0, 4);
                canvas.Inside(face, Palette.White.WithAlpha(0.69f), 5);
            }

            Gloss(canvas, size.X, size.Y, sunk, tone == Tone.Off ? 0.4f : 1);
        }, new Padding(30, Line, 30, 62));

    /// <summary>What dialogs and groups of controls stand on.</summary>
    public static Sprite Panel(float corner = 52) => Sprite.Draw($"panel {corner}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, corner);
        canvas.Behind(box, Palette.Shade.WithAlpha(0.5f), 36, 0, 34);
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Behind(box, Palette.Ink, 14, Line);
        canvas.Fill(box, new(Color.Hex(0x5D39D8), 0), new(Color.Hex(0x3E2399), 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.19f), 10);
        canvas.Inside(box, Color.Hex(0x8E6BFF), 0, 5);
    }, new Padding(40, Line, 40, 80));

    /// <summary>Paper, where people read.</summary>
    public static Sprite Sheet(float corner = 36) => Sprite.Draw($"sheet {corner}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, corner);
        canvas.Fill(box, new(Palette.White, 0), new(Color.Hex(0xEFE8FF), 1));
        canvas.Inside(box, Color.Hex(0xD6C9FF), -8);
    });

    /// <summary>A dark hollow, for pictures that load and for lists inside a panel.</summary>
    public static Sprite Well(float corner = 36) => Sprite.Draw($"well {corner}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, corner);
        canvas.Fill(box, Palette.Ink.WithAlpha(0.6f));
        canvas.Inside(box, Palette.Shade.WithAlpha(0.31f), 0, 3);
        canvas.Inside(box, Palette.Shade.WithAlpha(0.5f), 6);
    });

    static void Gloss(SKCanvas canvas, float width, float height, float top, float strength)
    {
        var box = SKRect.Create(12, top + 11, width - 24, height * 0.4f);
        if (box.Width <= 0) return;
        // Round corners may not take more than the height there is.
        var shrink = Math.Min(1, Math.Min(box.Height / 66, box.Width / 80));
        using var shape = new SKRoundRect();
        shape.SetRectRadii(box, [new(26 * shrink, 26 * shrink), new(26 * shrink, 26 * shrink), new(40 * shrink, 40 * shrink), new(40 * shrink, 40 * shrink)]);
        canvas.Fill(shape, new(Palette.White.WithAlpha(0.5f * strength), 0), new(Palette.White.WithAlpha(0.08f * strength), 1));
    }
}
