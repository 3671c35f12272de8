/*
 * Draws the match screen's surfaces in code: the shades, the seats, the timer, the booster's face
 * and its lamps. Each method hands Sprite.Draw a name and a drawing routine, and the name contains
 * the arguments, so that two looks never share one. Within a routine the order counts: what lies
 * behind the box comes first, then its filling, then the inner edge. Padding makes room for what
 * reaches beyond the box.
 */
namespace Game.Machines;

/// <summary>Surfaces that only the match screen has. They stand on live video, so they bring their own ground.</summary>
static class MachineBoxes
{
    /// <summary>Darkens the video above or below, so that what stands there can be read.</summary>
    public static Sprite Shade(bool isAbove) => Sprite.Draw($"video shade {isAbove}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 0);
        if (isAbove)
            canvas.Fill(box, new(Palette.Ink.WithAlpha(0.95f), 0), new(Palette.Ink.WithAlpha(0.63f), 0.55f), new(Palette.Ink.WithAlpha(0), 1));
        else
            canvas.Fill(box, new(Palette.Ink.WithAlpha(0), 0), new(Palette.Ink.WithAlpha(0.8f), 0.4f), new(Palette.Ink, 1));
    });

    /// <summary>A player's place: gold for the local one.</summary>
    public static Sprite Seat(bool isOwn) => Sprite.Draw($"seat {isOwn}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 44);
        if (isOwn)
            canvas.Behind(box, Palette.Gold.WithAlpha(0.63f), 0, 0, 50);
        // Laid over the golden glow, so the dark edge stays crisp against it. The glow needs the
        // padding of 50; a seat without it needs just the 6 of its edge.
        canvas.Behind(box, Palette.Ink, 0, isOwn ? 7 : 6);
        if (isOwn)
            canvas.Fill(box, new(Color.Hex(0x7343F5), 0), new(Color.Hex(0x4E25C4), 1));
        else
            canvas.Fill(box, Palette.Ink.WithAlpha(0.85f));
        canvas.Inside(box, isOwn ? Palette.Gold : Tone.Blue.High, 0, isOwn ? 6 : 5);
    }, new Padding(isOwn ? 50 : 6));

    /// <summary>Gold, and red for the last seconds.</summary>
    public static Sprite Timer(bool isLast) => Sprite.Draw($"timer {isLast}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, Boxes.Round);
        var tone = isLast ? Tone.Red : Tone.Gold;
        canvas.Behind(box, Palette.Ink, 0, 8);
        // The same edge again, 12 lower, gives the box its thickness: 12 and 8 make the 20 of the
        // lower padding.
        canvas.Behind(box, Palette.Ink, 12, 8);
        canvas.Fill(box, new(tone.High, 0), new(tone.Low, 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.75f), 6);
    }, new Padding(8, 8, 8, 20));

    /// <summary>
    /// The face of a booster's button at a given depth of press. A new depth makes a new name, so
    /// pass a few fixed values, as Show does with 0 and 8, and not a running one.
    /// </summary>
    public static Sprite Booster(bool isDull, float sunk) => Sprite.Draw($"booster {isDull} {sunk}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 42, sunk);
        canvas.Behind(box, Palette.Ink, 0, 7);
        // The foot stays where it is while the face sinks: at 8 the box is 8 lower and the foot
        // hangs 4 below it instead of 12.
        canvas.Behind(box, Palette.Ink, 12 - sunk, 7);
        canvas.Behind(box, Color.Hex(0x2C1480), 12 - sunk);
        if (isDull)
            canvas.Fill(box, new(Color.Hex(0x7D74A8), 0), new(Color.Hex(0x544A86), 1));
        else
            canvas.Fill(box, new(Color.Hex(0x8A5CFF), 0), new(Color.Hex(0x4E25C4), 1));
        // The light edge belongs to a raised button; a pressed one goes without.
        if (sunk <= 0)
            canvas.Inside(box, Palette.White.WithAlpha(0.5f), 6);
    }, new Padding(7, 7, 7, 19));

    /// <summary>Tells one use of a booster.</summary>
    public static Sprite Lamp(bool isLit) => Sprite.Draw($"lamp {isLit}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, Boxes.Round);
        canvas.Fill(box, isLit ? Palette.Gold : Color.Hex(0x160839));
        if (isLit)
            canvas.Inside(box, Palette.White.WithAlpha(0.63f), 4);
    });
}
