/*
 * Paints the lobby's surfaces with Skia: a taken seat, an empty one and the versus disc. Each
 * method hands Sprite.Draw a name, a painter and a padding for what lies outside the shape. The
 * painters work from back to front, so the order of their calls decides what covers what. A name
 * must tell apart pictures that differ, which is why the taken seat's includes its tone.
 */
using SkiaSharp;

namespace Game.Match;

/// <summary>The surfaces of the lobby's seats.</summary>
static class SeatLook
{
    /// <summary>
    /// Also used for the light over a seat, which must have the same outline.
    /// </summary>
    public const float Corner = 60;
    const float Line = 8;

    /// <summary>Plastic in the colour of its player, with rays behind his picture.</summary>
    public static Sprite Taken(Tone tone) => Sprite.Draw($"seat {tone.Name}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, Corner);
        canvas.Behind(box, Palette.Shade.WithAlpha(0.56f), 44, 0, 34);
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Behind(box, Palette.Ink, 18, Line);
        canvas.Fill(box, new(tone.High, 0), new(tone.Middle, 0.4f), new(tone.Lip, 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.25f), 0, 5);
        canvas.Inside(box, Palette.White.WithAlpha(0.56f), 8);
        // The clip keeps the rays inside the rounded box, and the restore ends both clip and
        // shift. The rays are 1000 wide, so the shift puts their middle at 210, 202, close to that
        // of the 276 wide face placed at 62, 64.
        var saved = canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
        canvas.Translate(-290, -298);
        Build.Art("rays")!.Paint(canvas, new(1000));
        canvas.RestoreToCount(saved);
    }, new Padding(50, Line, 50, 96));

    /// <summary>A hollow that waits for somebody.</summary>
    public static Sprite Empty() => Sprite.Draw("seat empty", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, Corner);
        // A copy, so widening it leaves the box as it is. Only the ring between the two is inked;
        // a full shape would show through the half-transparent fill.
        using var around = new SKRoundRect(box);
        around.Inflate(Line, Line);
        using var ink = new SKPaint { IsAntialias = true, ColorF = Palette.Ink };
        canvas.DrawRoundRectDifference(around, box, ink);
        canvas.Fill(box, Palette.Ink.WithAlpha(0.56f));
        canvas.Inside(box, Palette.Shade.WithAlpha(0.38f), 10);
        canvas.Inside(box, Color.Hex(0x8E6BFF, 0.56f), 0, 6);
    }, new Padding(Line));

    public static Sprite Versus() => Sprite.Draw("versus", (canvas, size) =>
    {
        using var disc = Pen.Box(size.X, size.Y, Boxes.Round);
        canvas.Behind(disc, Palette.Ink, 0, 9);
        canvas.Behind(disc, Palette.Ink, 10, 9);
        // Two stops are enough here, from light at one end to dark at the other, where the seat
        // has a third between.
        canvas.Fill(disc, new(Tone.Red.High, 0), new(Tone.Red.Low, 1));
        canvas.Inside(disc, Palette.White.WithAlpha(0.56f), 6);
    }, new Padding(9, 9, 9, 19));
}
