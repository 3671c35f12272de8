/*
 * Paints the cards and holders of the shop as sprites. The public methods hand a name, a painting
 * callback and the reach beyond the face to Paint, or straight to Sprite.Draw where the callback
 * needs the size itself. The callbacks work from back to front, so a later call covers an earlier
 * one and their order matters. Whatever changes the picture has to change the name too, as a
 * sprite is painted once for each size.
 */
using SkiaSharp;

namespace Game.Ui;

public static partial class Boxes
{
    /// <summary>The card of something for sale, with light behind its picture or without. The chosen one of several has a golden frame.</summary>
    public static Sprite Pack(float corner = 48, bool isLit = true, bool isChosen = false) =>
        Paint($"pack {isLit} {isChosen}", corner, isChosen ? new Padding(72, 72, 72, 72) : new Padding(30, 8, 30, 66), (canvas, box) =>
        {
            // A chosen card needs room for its frame: ink reaches 26, gold covers it up to 19 and
            // ink again up to 7, which leaves rings of 7, 12 and 7.
            var line = isChosen ? 26 : 8;
            canvas.Behind(box, isChosen ? Palette.Gold.WithAlpha(0.63f) : Palette.Shade.WithAlpha(0.5f), isChosen ? 0 : 36, isChosen ? 10 : 0, isChosen ? 90 : 30);
            canvas.Behind(box, Palette.Ink, 0, line);
            canvas.Behind(box, Palette.Ink, 14, line);
            if (isChosen)
            {
                canvas.Behind(box, Palette.Gold, 0, 19);
                canvas.Behind(box, Palette.Ink, 0, Line);
                canvas.Fill(box, new(Color.Hex(0xB796FF), 0), new(Color.Hex(0x7B4DF7), 0.45f), new(Color.Hex(0x5128C8), 1));
            }
            else
            {
                canvas.Fill(box, new(Color.Hex(0x8F68FF), 0), new(Color.Hex(0x5D39D8), 0.45f), new(Color.Hex(0x3E2399), 1));
                canvas.Inside(box, Color.Hex(0xB79BFF, 0.44f), 0, 4);
            }

            // Comes after the fill, which would cover it, and before the last light, so that the
            // edge stays bright. The glow ends 108 + 132 = 240 below the top.
            if (isLit)
                Light(canvas, box, 108, 132);
            canvas.Inside(box, Palette.White.WithAlpha(isChosen ? 0.56f : 0.44f), 7);
        });

    /// <summary>Holds the picture of a wide card.</summary>
    public static Sprite Stage() => Paint("stage", 44, new Padding(6), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 6);
        canvas.Glow(box, 0.5f, 0.45f, new(Color.Hex(0xC9A6FF), 0), new(Color.Hex(0x6B3DF0), 0.62f), new(Color.Hex(0x4A1FB8), 1));
        canvas.Inside(box, Palette.Ink.WithAlpha(0.31f), 6);
    });

    /// <summary>The card of an offer that stands over everything.</summary>
    /// <param name="name">Of the colours.</param>
    public static Sprite Offer(string name, GradientStop[] colors) => Paint($"offer {name}", 72, new Padding(50, 9, 50, 110), (canvas, box) =>
    {
        // Falls 60 and blurs by 50, the 110 that the padding keeps below.
        canvas.Behind(box, Palette.Shade.WithAlpha(0.63f), 60, 0, 50);
        canvas.Behind(box, Palette.Ink, 0, 9);
        canvas.Behind(box, Palette.Ink, 18, 9);
        // Only the name is part of the sprite's key, not these colours, so one name has to stand
        // for one set of colours.
        canvas.Fill(box, colors);
        canvas.Inside(box, Palette.White.WithAlpha(0.31f), 0, 6);
        canvas.Inside(box, Palette.White.WithAlpha(0.56f), 9);
    });

    /// <summary>The card of an offer in the shop, with rays that come from behind its picture.</summary>
    public static Sprite Campaign(string name, GradientStop[] colors) => Paint($"campaign {name}", 60, new Padding(34, 8, 34, 80), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Shade.WithAlpha(0.56f), 44, 0, 34);
        canvas.Behind(box, Palette.Ink, 0, 8);
        canvas.Behind(box, Palette.Ink, 16, 8);
        canvas.FillAcross(box, colors);
        var saved = canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
        // Puts the middle of the 1200 wide rays 158 from the right edge and 220 below the top: on
        // a card 1000 wide they start at 242 and their middle is at 842.
        canvas.Translate(box.Rect.Width - 758, -380);
        Build.Art("rays")!.Paint(canvas, new(1200));
        // Ends the clip and the shift, or the two edge lights would move with the rays.
        canvas.RestoreToCount(saved);
        canvas.Inside(box, Palette.White.WithAlpha(0.25f), 0, 5);
        canvas.Inside(box, Palette.White.WithAlpha(0.56f), 8);
    });

    /// <summary>Holds the rewards of an offer.</summary>
    public static Sprite Tray() => Paint("tray", 56, default, (canvas, box) =>
    {
        canvas.Fill(box, Palette.Ink.WithAlpha(0.45f));
        canvas.Inside(box, Palette.Shade.WithAlpha(0.38f), 7);
    });

    /// <summary>Things for sale that one can guess, but not buy yet.</summary>
    public static Sprite Locked(params string[] goods) => Sprite.Draw("locked " + string.Join(' ', goods), (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 56);
        canvas.Behind(box, Palette.Shade.WithAlpha(0.5f), 36, 0, 30);
        canvas.Behind(box, Palette.Ink, 0, 8);
        canvas.Behind(box, Palette.Ink, 14, 8);
        var saved = canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(14, 14) };
        // All that follows is gathered in one layer and blurred as a whole when the layer is
        // restored. The clip was set before, so the blur cannot run over the round corners.
        canvas.SaveLayer(soft);
        canvas.Fill(box, Palette.Plum);
        // Shares the width among the goods with gaps of 23: three on 946 get (946 - 46) / 3 = 300
        // each and start at 0, 323 and 646.
        var width = (size.X - 23 * (goods.Length - 1)) / goods.Length;
        foreach (var art in goods)
        {
            Pack().Paint(canvas, new(width, size.Y));
            // Only the picture is shifted inside this pair; the price and the step to the next
            // card count from the card's left edge.
            canvas.Save();
            canvas.Translate(width / 2 - 82, 20);
            Build.Art(art)!.Paint(canvas, new(164));
            canvas.Restore();
            using var price = Pen.Box(width - 40, 98, 36, size.Y - 126, 20);
            canvas.Fill(price, Tone.Green.Middle);
            canvas.Translate(width + 23, 0);
        }

        // Undoes the steps between cards, the layer and the clip at once; the blurred cards reach
        // the canvas here, before the ink darkens them.
        canvas.RestoreToCount(saved);
        canvas.Fill(box, Palette.Ink.WithAlpha(0.65f));
    }, new Padding(30, 8, 30, 66));

    /// <summary>
    /// A round light, strongest in the middle and clear at its radius. Clamping carries the clear
    /// colour on, so the rest of the box keeps its fill.
    /// </summary>
    static void Light(SKCanvas canvas, SKRoundRect box, float lower, float radius)
    {
        var color = Color.Hex(0xE3D2FF);
        using var shader = SKShader.CreateRadialGradient(
            new SKPoint(box.Rect.MidX, box.Rect.Top + lower), radius, [color.WithAlpha(0.63f), color.WithAlpha(0)], null, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(box, paint);
    }
}
