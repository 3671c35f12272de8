using SkiaSharp;

namespace Game.Ui;

public static partial class Boxes
{
    /// <summary>How far the arrow of a tooltip stands out of its paper.</summary>
    public const float ArrowHeight = 28;

    /// <summary>The paper of a tooltip, with an arrow on its upper edge.</summary>
    /// <param name="place">Of the arrow: 0 is at the left, 1 at the right.</param>
    public static Sprite SpeechBubble(float place = 0.5f) => Sprite.Draw($"speech bubble {place}", (canvas, size) =>
    {
        var tip = size.X * place;
        using var box = Pen.Box(size.X, size.Y, 36);
        using var shape = new SKPathBuilder();
        shape.MoveTo(tip - 34, 4);
        shape.LineTo(tip, -ArrowHeight);
        shape.LineTo(tip + 34, 4);
        shape.Close();
        using var arrow = shape.Detach();
        using var line = new SKPaint { IsAntialias = true, ColorF = Palette.Ink, Style = SKPaintStyle.Stroke, StrokeWidth = Line * 2, StrokeJoin = SKStrokeJoin.Round };
        using var paper = new SKPaint { IsAntialias = true, ColorF = Palette.White };
        canvas.Behind(box, Palette.Shade.WithAlpha(0.5f), 24, 0, 30);
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.DrawPath(arrow, line);
        canvas.Fill(box, new(Palette.White, 0), new(Color.Hex(0xEFE8FF), 1));
        canvas.Inside(box, Color.Hex(0xD6C9FF), -6);
        canvas.DrawPath(arrow, paper);
    }, new Padding(36, ArrowHeight + Line * 2, 36, 60));

    /// <summary>A sheet of paper that somebody holds, for words about something on the screen.</summary>
    public static Sprite HintPaper() => Paint("hint paper", 52, new Padding(40, Line, 40, 80), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Shade.WithAlpha(0.56f), 40, 0, 40);
        canvas.Behind(box, Palette.Ink, 14, Line);
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Fill(box, new(Palette.White, 0), new(Color.Hex(0xEFE8FF), 1));
        canvas.Inside(box, Color.Hex(0xD6C9FF), -8);
    });

    public static Sprite Pill() => Paint("pill", Round, default, (canvas, box) =>
    {
        canvas.Fill(box, Palette.Ink.WithAlpha(0.95f));
        canvas.Inside(box, Color.Hex(0x8E6BFF), 0, 5);
    });

    /// <summary>The golden rim of a place that is lit while the rest is dim.</summary>
    public static Sprite LitRim() => Paint("lit rim", 44, new Padding(60), (canvas, box) =>
    {
        canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Difference, antialias: true);
        canvas.Behind(box, Palette.Gold.WithAlpha(0.63f), 0, 10, 50);
        canvas.Behind(box, Palette.Gold, 0, 6);
        canvas.Restore();
    });
}
