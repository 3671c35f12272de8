using SkiaSharp;

namespace Game.Ui;

/// <summary>The surfaces that everything stands on, painted once for each size in use. Placed by their face; outlines and shadows reach beyond it.</summary>
public static partial class Boxes
{
    /// <summary>Width of the ink outline.</summary>
    public const float Line = 7;

    /// <summary>Corners that take all the height there is.</summary>
    public const float Round = 1000;

    /// <summary>
    /// Thick, shiny plastic: soft shadow, outline, lip, face, lights and gloss. Sunk by some units it stands lower on a
    /// lip that is as much shorter, without shadow and top light.
    /// </summary>
    public static Sprite Plastic(Tone tone, float corner, float lip = 14, float sunk = 0) =>
        Sprite.Draw($"plastic {tone.Name} {corner} {lip} {sunk}", (canvas, size) =>
        {
            using var face = Pen.Box(size.X, size.Y, corner, sunk);
            var down = sunk > 0;
            if (!down)
                canvas.Behind(face, Palette.Shade.WithAlpha(0.44f), 30, 0, 22);
            canvas.Behind(face, Palette.Ink, 0, Line);
            canvas.Behind(face, Palette.Ink, lip - sunk, Line);
            canvas.Behind(face, tone.Lip, lip - sunk);
            canvas.Fill(face, new(tone.High, 0), new(tone.Middle, 0.52f), new(tone.Low, 1));
            if (down)
                canvas.Inside(face, Color.Black.WithAlpha(0.25f), 6, 0, 10);
            else
            {
                canvas.Inside(face, Palette.White.WithAlpha(0.18f), 0, 4);
                canvas.Inside(face, Palette.White.WithAlpha(0.69f), 5);
            }

            Gloss(canvas, SKRect.Create(12, sunk + 11, size.X - 24, size.Y * 0.4f), 26, 40, tone == Tone.Off ? 0.4f : 1);
        }, new Padding(30, Line, 30, 62));

    /// <summary>The great round button: a higher lip and thicker lines.</summary>
    public static Sprite Dome(Tone tone, float sunk) => Sprite.Draw($"dome {tone.Name} {sunk}", (canvas, size) =>
    {
        using var face = Pen.Box(size.X, size.Y, Round, sunk);
        var lip = 26 - sunk;
        canvas.Behind(face, Palette.Ink, 0, 10);
        canvas.Behind(face, Palette.Ink, lip, 10);
        canvas.Behind(face, tone.Lip, lip);
        canvas.Fill(face, new(tone.High, 0), new(tone.Middle, 0.52f), new(tone.Low, 1));
        canvas.Inside(face, Palette.White.WithAlpha(0.25f), 0, 8);
        if (sunk <= 0)
            canvas.Inside(face, Palette.White.WithAlpha(0.69f), 10);
        Gloss(canvas, SKRect.Create(48, sunk + 18, size.X - 96, 130), Round, Round, 1);
    }, new Padding(10, 10, 10, 36));

    /// <summary>Light that a round thing throws on what lies behind it.</summary>
    public static Sprite Halo(Color color) => Paint($"halo {color}", Round, new Padding(100), (canvas, box) => canvas.Behind(box, color, 0, 6, 90));

    /// <summary>A thin raised plate without outline: the lit part of tabs, the plus of a counter.</summary>
    public static Sprite Plate(Tone tone, float corner, float lip = 5, float sunk = 0) => Paint($"plate {tone.Name} {lip} {sunk}", corner, new Padding(0, 0, 0, lip), (canvas, box) =>
    {
        box.Offset(0, sunk);
        canvas.Behind(box, tone.Lip, lip - sunk);
        canvas.Fill(box, new(tone.High, 0), new(tone.Middle, 0.55f), new(tone.Low, 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.63f), 5);
    });

    /// <summary>What dialogs and groups of controls stand on.</summary>
    /// <param name="isLit">Brighter than those around it.</param>
    public static Sprite Panel(float corner = 52, bool isLit = false) => Paint($"panel {isLit}", corner, new Padding(40, Line, 40, 80), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Shade.WithAlpha(0.5f), 36, 0, 34);
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Behind(box, Palette.Ink, 14, Line);
        canvas.Fill(box, new(Color.Hex(isLit ? 0x9A6CFFu : 0x5D39D8), 0), new(Color.Hex(isLit ? 0x5A2BD0u : 0x3E2399), 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.19f), 10);
        canvas.Inside(box, Color.Hex(0x8E6BFF), 0, 5);
    });

    /// <summary>A panel for the player's money.</summary>
    public static Sprite MoneyPanel() => Paint("money panel", 52, new Padding(40, Line, 40, 80), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Shade.WithAlpha(0.5f), 36, 0, 34);
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Behind(box, Palette.Ink, 14, Line);
        canvas.Fill(box, new(Color.Hex(0x3FCB5B), 0), new(Color.Hex(0x138A3A), 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.31f), 10);
        canvas.Inside(box, Color.Hex(0x8BF58A, 0.56f), 0, 5);
    });

    /// <summary>Paper, where people read.</summary>
    public static Sprite Sheet(float corner = 36) => Paint("sheet", corner, default, (canvas, box) =>
    {
        canvas.Fill(box, new(Palette.White, 0), new(Color.Hex(0xEFE8FF), 1));
        canvas.Inside(box, Color.Hex(0xD6C9FF), -8);
    });

    /// <summary>A dark hollow, for pictures that load and for lists inside a panel.</summary>
    public static Sprite Well(float corner = 36) => Paint("well", corner, default, (canvas, box) =>
    {
        canvas.Fill(box, Palette.Ink.WithAlpha(0.6f));
        canvas.Inside(box, Palette.Shade.WithAlpha(0.31f), 0, 3);
        canvas.Inside(box, Palette.Shade.WithAlpha(0.5f), 6);
    });

    /// <summary>A row inside a panel that is not lit: a choice not taken, or nothing to press.</summary>
    public static Sprite Slot(float corner = 36) => Paint("slot", corner, default, (canvas, box) =>
    {
        canvas.Fill(box, Palette.Ink.WithAlpha(0.4f));
        canvas.Inside(box, Color.Hex(0x8E6BFF, 0.31f), 0, 4);
    });

    /// <summary>Parts the lines of a panel.</summary>
    public static Sprite Groove() => Paint("groove", 0, default, (canvas, box) =>
    {
        canvas.Fill(box, new(Palette.White.WithAlpha(0.08f), 0), new(Palette.White.WithAlpha(0.08f), 0.42f), new(Palette.Ink.WithAlpha(0.4f), 0.43f), new(Palette.Ink.WithAlpha(0.4f), 1));
    });

    /// <summary>The chosen row among slots.</summary>
    public static Sprite LitSlot(float corner = 36) => Paint("lit slot", corner, new Padding(6, 6, 6, 14), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 6);
        canvas.Behind(box, Palette.Ink, 8, 6);
        canvas.Behind(box, Tone.Grape.Lip, 8);
        canvas.Fill(box, new(Tone.Grape.High, 0), new(Tone.Grape.Middle, 0.52f), new(Tone.Grape.Low, 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.18f), 0, 4);
        canvas.Inside(box, Palette.White.WithAlpha(0.63f), 5);
    });

    /// <summary>One colour with round corners.</summary>
    public static Sprite Flat(Color color, float corner = Round) => Paint($"flat {color}", corner, default, (canvas, box) => canvas.Fill(box, color));

    /// <summary>A row of a list.</summary>
    public static Sprite ListRow(float corner = 40) => Paint("row", corner, new Padding(6, 6, 6, 15), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 6);
        canvas.Behind(box, Palette.Ink, 9, 6);
        canvas.Fill(box, new(Color.Hex(0x5D39D8), 0), new(Color.Hex(0x4527AC), 1));
        canvas.Inside(box, Color.Hex(0x8E6BFF, 0.38f), 0, 4);
        canvas.Inside(box, Color.Hex(0xA98AFF, 0.56f), 5);
    });

    /// <summary>A row that no longer counts.</summary>
    public static Sprite DullRow(float corner = 40) => Paint("dull row", corner, new Padding(6), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 6);
        canvas.Fill(box, Color.Hex(0x2A1670));
        canvas.Inside(box, Color.Hex(0x5D45B8), 0, 5);
    });

    /// <summary>A notice that floats over everything for a moment.</summary>
    public static Sprite Toast() => Paint("toast", Round, new Padding(46, 26, 46, 66), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Shade.WithAlpha(0.56f), 20, 0, 30);
        canvas.Fill(box, Palette.Ink);
        canvas.Inside(box, Palette.Gold, 0, 5);
    });

    /// <summary>A lit tile for something won: gold when it can be taken, dull when it was.</summary>
    public static Sprite Tile(RewardState state) => Paint($"tile {state}", 40, new Padding(Line, Line, Line, 17), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Behind(box, Palette.Ink, 10, Line);
        TileFace(canvas, box, state);
    });

    /// <summary>The tile that was chosen among others: a golden rim and its light.</summary>
    public static Sprite ChosenTile() => Paint("chosen tile", 40, new Padding(80), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Gold.WithAlpha(0.44f), 0, 18, 60);
        canvas.Behind(box, Palette.Ink, 0, 21);
        canvas.Behind(box, Palette.Ink, 10, 21);
        canvas.Behind(box, Palette.Gold, 0, 15);
        canvas.Behind(box, Palette.Ink, 0, 5);
        TileFace(canvas, box, RewardState.Waiting);
    });

    static void TileFace(SKCanvas canvas, SKRoundRect box, RewardState state)
    {
        var (inner, middle, at, outer) = state switch
        {
            RewardState.Ready => (0xFFFBD0u, 0xFFC928u, 0.58f, 0xFF9D0Au),
            RewardState.Taken => (0x7A6BC4u, 0x473896u, 0.6f, 0x33267Au),
            _ => (0xC9A6FFu, 0x6B3DF0u, 0.6f, 0x4A1FB8u),
        };
        canvas.Glow(box, 0.5f, 0.42f, new(Color.Hex(inner), 0), new(Color.Hex(middle), at), new(Color.Hex(outer), 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.19f), 0, 4);
        canvas.Inside(box, Palette.White.WithAlpha(0.5f), 5);
    }

    static Sprite Paint(string key, float corner, Padding reach, Action<SKCanvas, SKRoundRect> paint) => Sprite.Draw($"{key} {corner}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, corner);
        paint(canvas, box);
    }, reach);

    static void Gloss(SKCanvas canvas, SKRect box, float above, float below, float strength)
    {
        if (box.Width <= 0 || box.Height <= 0)
            return;
        // Round corners may not take more room than there is.
        var shrink = Math.Min(1, Math.Min(box.Height / (above + below), box.Width / (2 * Math.Max(above, below))));
        var (up, down) = (new SKPoint(above * shrink, above * shrink), new SKPoint(below * shrink, below * shrink));
        if (above >= Round)
            up = down = new SKPoint(box.Width / 2, box.Height / 2);
        using var shape = new SKRoundRect();
        shape.SetRectRadii(box, [up, up, down, down]);
        canvas.Fill(shape, new(Palette.White.WithAlpha(0.5f * strength), 0), new(Palette.White.WithAlpha(0.08f * strength), 1));
    }
}
