using SkiaSharp;

namespace Game.Ui;

public static partial class Boxes
{
    /// <summary>The coloured frame of a game: green for cash, pink for gems.</summary>
    public static Sprite Card(bool isForGems, bool isSmall = false) => Paint($"card {isForGems} {isSmall}", isSmall ? 52 : 68, isSmall ? new Padding(50, 8, 50, 92) : new Padding(76, 9, 76, 136), (canvas, box) =>
    {
        var line = isSmall ? 8 : 9;
        var (high, middle, low) = isForGems ? (0xFF9FD3u, 0xF0369Au, 0x8A0D55u) : (0x8BF58Au, 0x2DB84Bu, 0x0C6B30u);
        canvas.Behind(box, Palette.Shade.WithAlpha(isSmall ? 0.56f : 0.63f), isSmall ? 40 : 60, 0, isSmall ? 34 : 50);
        canvas.Behind(box, Palette.Ink, 0, line);
        canvas.Behind(box, Palette.Ink, isSmall ? 16 : 20, line);
        canvas.Fill(box, new(Color.Hex(high), 0), new(Color.Hex(middle), 0.3f), new(Color.Hex(low), 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.25f), 0, isSmall ? 4 : 5);
        canvas.Inside(box, Palette.White.WithAlpha(0.63f), isSmall ? 7 : 8);
    });

    /// <summary>A picture with round corners and an outline; fills the box, and loses what stands over at the sides or the foot.</summary>
    public static Sprite Framed(string key, Sprite picture, float corner, float line = Line, float rim = 0) => Paint($"framed {key} {line} {rim}", corner, new Padding(line), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, line);
        var saved = canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
        Cover(canvas, picture, box.Width, box.Height);
        canvas.RestoreToCount(saved);
        if (rim > 0)
            canvas.Inside(box, Palette.White.WithAlpha(0.31f), 0, rim);
    });

    /// <summary>A picture over the whole rectangle; loses what stands over at the sides or the foot.</summary>
    public static Sprite Covering(string key, Sprite picture) => Sprite.Draw($"covering {key}", (canvas, size) => Cover(canvas, picture, size.X, size.Y));

    /// <summary>The rim around a face: gold for the player, pale blue for others.</summary>
    public static Sprite FaceFrame(Color rim, float corner) => Paint($"face {rim}", corner, new Padding(Line), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Fill(box, rim);
    });

    /// <summary>The head of the cabinet.</summary>
    public static Sprite Marquee() => Sprite.Draw("marquee", (canvas, size) =>
    {
        // Its upper corners lie above the screen.
        using var box = Pen.Box(size.X, size.Y + 60, 56, -60);
        canvas.Behind(box, Palette.Shade.WithAlpha(0.44f), 28, 0, 30);
        canvas.Behind(box, Palette.Ink, 8);
        var saved = canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
        using var whole = Pen.Box(size.X, size.Y, 0);
        canvas.Fill(whole, new(Color.Hex(0x8A5CFF), 0), new(Color.Hex(0x5D34DE), 0.6f), new(Color.Hex(0x4A2BB5), 1));
        canvas.RestoreToCount(saved);
        canvas.Inside(box, Color.Hex(0xA98AFF), -6);
    }, new Padding(0, 0, 0, 60));

    /// <summary>The control deck at the foot of the cabinet.</summary>
    public static Sprite Deck() => Paint("deck", 0, new Padding(0, 50, 0, 0), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Shade.WithAlpha(0.38f), -26, 0, 30);
        canvas.Behind(box, Palette.Ink, -8);
        canvas.Fill(box, new(Color.Hex(0x4427AE), 0), new(Color.Hex(0x24125F), 1));
        canvas.Inside(box, Color.Hex(0x8E6BFF), 6);
    });

    /// <summary>The chosen key of the deck.</summary>
    public static Sprite DeckKey() => Sprite.Draw("deck key", (canvas, size) =>
    {
        // Its lower corners lie below the screen.
        using var box = Pen.Box(size.X, size.Y + 60, 48);
        canvas.Behind(box, Palette.Ink, 0, 8);
        var saved = canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
        using var whole = Pen.Box(size.X, size.Y, 0);
        canvas.Fill(whole, new(Color.Hex(0xB08CFF), 0), new(Color.Hex(0x7343F5), 0.46f), new(Color.Hex(0x4E25C4), 1));
        canvas.RestoreToCount(saved);
        canvas.Inside(box, Color.Hex(0xB79BFF), 0, 5);
        canvas.Inside(box, Palette.White.WithAlpha(0.56f), 7);
    }, new Padding(8, 8, 8, 0));

    /// <summary>The light bulbs along the marquee's edge, as many as there is room for.</summary>
    public static Sprite Bulbs() => Sprite.Draw("bulbs", (canvas, size) =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var x = 9f; x + 9 <= size.X; x += BulbGap)
        {
            paint.Color = Color.Hex(0xFFD23F);
            canvas.DrawCircle(x, 9, 8.5f, paint);
            paint.Color = Color.Hex(0xFFFCE0);
            canvas.DrawCircle(x, 9, 4.5f, paint);
        }
    });

    /// <summary>One of the lamps that count steps.</summary>
    public static Sprite Lamp(bool isLit) => Paint($"lamp {isLit}", Round, new Padding(16), (canvas, box) =>
    {
        if (!isLit)
        {
            canvas.Fill(box, Color.Hex(0x4A3896));
            return;
        }

        canvas.Behind(box, Palette.Gold.WithAlpha(0.63f), 0, 0, 16);
        canvas.Glow(box, 0.38f, 0.32f, new(Color.Hex(0xFFFCE0), 0), new(Color.Hex(0xFFD23F), 0.55f), new(Color.Hex(0xFF9D0A), 1));
    });

    /// <summary>From one bulb to the next.</summary>
    public const float BulbGap = 44;

    /// <summary>Light around something, strongest in the middle.</summary>
    public static Sprite Glow(Color color) => Paint($"glow {color}", Round, default, (canvas, box) =>
        canvas.Glow(box, 0.5f, 0.5f, new(color, 0), new(color.WithAlpha(color.A * 0.5f), 0.3f), new(color.WithAlpha(0), 0.7f)));

    /// <summary>Behind the offers, below the marquee.</summary>
    public static Sprite Band() => Sprite.Draw("band", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y + 70, 64, -70);
        canvas.Behind(box, Palette.Ink, 8);
        var saved = canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
        using var whole = Pen.Box(size.X, size.Y, 0);
        canvas.Fill(whole, new(Color.Hex(0x24125F), 0), new(Color.Hex(0x3A1E9E), 1));
        canvas.RestoreToCount(saved);
        canvas.Inside(box, Color.Hex(0x6F4FE0), -6);
    }, new Padding(0, 0, 0, 8));

    /// <summary>Lets what scrolls vanish softly in what lies behind it.</summary>
    public static Sprite Mist(Color from, Color to) => Paint($"mist {from} {to}", 0, default, (canvas, box) => canvas.Fill(box, new(from, 0), new(to, 1)));

    /// <summary>A mask for what scrolls: it vanishes softly towards the upper edge, and towards the lower one.</summary>
    public static Sprite SoftEnds(int head, int foot = 0) => Sprite.Draw($"soft ends {head} {foot}", 10, head + 10 + foot, new Border(0, head, 0, foot), canvas =>
    {
        var (clear, height) = (Color.White.WithAlpha(0), head + 10f + foot);
        using var box = Pen.Box(10, height, 0);
        canvas.Fill(box, new(clear, 0), new(Color.White, head / height), new(Color.White, 1 - foot / height), new(foot > 0 ? clear : Color.White, 1));
    });

    /// <summary>The round window of an offer, dull when it has ended.</summary>
    public static Sprite Bubble(bool hasEnded = false) => Paint($"bubble {hasEnded}", Round, new Padding(Line, Line, Line, 17), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Behind(box, Palette.Ink, 10, Line);
        var ring = hasEnded ? Tone.Off : Tone.Gold;
        canvas.Fill(box, new(ring.High, 0), new(ring.Low, 1));
        using var inner = new SKRoundRect(box);
        inner.Deflate(10, 10);
        canvas.Behind(inner, Palette.Ink, 0, 5);
        canvas.Glow(inner, 0.5f, 0.35f, new(Color.Hex(0xB38CFF), 0), new(Color.Hex(0x4A1FB8), 1));
    });

    static void Cover(SKCanvas canvas, Sprite picture, float width, float height)
    {
        var scale = Math.Max(width / picture.Size.X, height / picture.Size.Y);
        canvas.Translate((width - picture.Size.X * scale) / 2, 0);
        picture.Paint(canvas, picture.Size * scale);
    }
}
