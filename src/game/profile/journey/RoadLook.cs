/*
 * Draws the sprites of the trophy road and of the journey cards in code, and builds the card
 * button that both journeys share. Each drawing receives a canvas and a size, and lays shadows and
 * glows first, then the fill, then the inner edges, because Skia paints later calls over earlier
 * ones. TierLook picks the variant of a level and its tray, and TrophyRoadTierView swaps these
 * sprites as a level changes.
 */
using SkiaSharp;

namespace Game.Profile;

/// <summary>What a level of the road looks like.</summary>
public enum TierLook
{
    /// <summary>Not reached, or too late.</summary>
    Locked,
    /// <summary>
    /// The one look in which TrophyRoadTierView shows the claim button.
    /// </summary>
    Open,
    /// <summary>
    /// The tray is dulled and a tick takes the place of the number.
    /// </summary>
    Claimed,
}

/// <summary>The surfaces of the journeys.</summary>
static class RoadLook
{
    /// <summary>The dark tube that the bar runs up in.</summary>
    public static Sprite Track() => Sprite.Draw("road track", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 0);
        canvas.Behind(box, Color.Hex(0x8E6BFF), 0, 13);
        canvas.Behind(box, Palette.Ink, 0, 8);
        canvas.Fill(box, Color.Hex(0x130733));
        // A strip 8 wide over the full height, filled after the tube so that it shades one side of
        // it.
        using var shade = Pen.Box(8, size.Y, 0);
        canvas.Fill(shade, Color.Hex(0x0A0324));
    }, new Padding(13, 0, 13, 0));

    public static Sprite Filled() => Sprite.Draw("road filled", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 0);
        canvas.Behind(box, Palette.Gold.WithAlpha(0.69f), 0, 0, 50);
        // Both ends of the gradient have y = 0, so the colour changes across the width only and a
        // bar of any length keeps the same cross-section.
        using var shader = SKShader.CreateLinearGradient(default, new(size.X, 0), [Color.Hex(0xFFF9B8), Palette.Gold, Tone.Gold.Low], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRoundRect(box, paint);
    }, new Padding(76, 0, 76, 0));

    /// <summary>
    /// The look is part of the name, which keeps the three drawings apart. Open asks for a padding
    /// of 90 on all sides, as much as the last number of its glow; the other two have only a narrow
    /// edge to make room for.
    /// </summary>
    public static Sprite Level(TierLook look) => Sprite.Draw($"road level {look}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 60);
        switch (look)
        {
            case TierLook.Open:
                canvas.Behind(box, Palette.Gold.WithAlpha(0.69f), 0, 0, 90);
                canvas.Behind(box, Palette.Ink, 0, 8);
                canvas.Behind(box, Palette.Ink, 16, 8);
                canvas.Fill(box, new(Tone.Gold.High, 0), new(Color.Hex(0xFFB916), 0.45f), new(Color.Hex(0xE88100), 1));
                canvas.Inside(box, Palette.White.WithAlpha(0.38f), 0, 5);
                canvas.Inside(box, Palette.White.WithAlpha(0.75f), 8);
                break;
            case TierLook.Claimed:
                canvas.Behind(box, Palette.Ink, 0, 7);
                canvas.Fill(box, Color.Hex(0x2A1670));
                canvas.Inside(box, Color.Hex(0x5D45B8), 0, 5);
                break;
            // Takes Locked, and would take a look added to the enum later.
            default:
                canvas.Behind(box, Palette.Ink, 0, 8);
                canvas.Behind(box, Palette.Ink, 14, 8);
                canvas.Fill(box, new(Color.Hex(0x6440DE), 0), new(Color.Hex(0x4527AC), 1));
                canvas.Inside(box, Color.Hex(0x8E6BFF, 0.5f), 0, 5);
                canvas.Inside(box, Color.Hex(0xA98AFF, 0.56f), 7);
                break;
        }
    }, look == TierLook.Open ? new Padding(90) : new Padding(8, 8, 8, 22));

    /// <summary>Where the rewards of a level lie.</summary>
    public static Sprite Tray(TierLook look) => Sprite.Draw($"road tray {look}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 46);
        // The tray of an open level is darker, 0.6 against 0.44.
        canvas.Fill(box, Palette.Ink.WithAlpha(look == TierLook.Open ? 0.6f : 0.44f));
        canvas.Inside(box, Palette.Shade.WithAlpha(0.38f), 6);
    });

    /// <summary>A journey on its panel, which is a button as a whole.</summary>
    public static Button Card(SceneObject parent, bool isGold)
    {
        // The inner call picks the private overload that draws the sprite, by its single bool
        // argument.
        var card = Build.Box(parent, Card(isGold), "Journey").Object;
        card.Add<ButtonSound>();
        card.Add<AnimatedButton>();
        return card.Add<Button>();
    }

    /// <summary>Gold with rays for the trophy road, violet for one that has yet to come.</summary>
    static Sprite Card(bool isGold) => Sprite.Draw($"journey card {isGold}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, 68);
        canvas.Behind(box, Palette.Shade.WithAlpha(0.63f), 60, 0, 50);
        canvas.Behind(box, Palette.Ink, 0, 9);
        canvas.Behind(box, Palette.Ink, 20, 9);
        if (isGold)
            canvas.Fill(box, new(Color.Hex(0xFFE15C), 0), new(Color.Hex(0xFFA412), 0.55f), new(Color.Hex(0xDB6500), 1));
        else
            canvas.Fill(box, new(Color.Hex(0xA87BFF), 0), new(Color.Hex(0x6A3DF0), 0.5f), new(Color.Hex(0x3E1FA8), 1));
        if (isGold)
        {
            // Remembers the canvas state, so that RestoreToCount below undoes both the clip and
            // the shift; without that the inner edges would be drawn out of place.
            var saved = canvas.Save();
            canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
            // Centres the 1800 wide rays 52 above the middle. For a size of 1008 by 920 the shift
            // is 504 - 900 = -396 and 460 - 52 - 900 = -492; the clip cuts off what passes the
            // rounded corners.
            canvas.Translate(size.X / 2 - 900, size.Y / 2 - 52 - 900);
            Build.Art("rays")!.Paint(canvas, new(1800));
            canvas.RestoreToCount(saved);
        }
        canvas.Inside(box, Palette.White.WithAlpha(0.31f), 0, 6);
        canvas.Inside(box, Palette.White.WithAlpha(0.63f), 8);
    }, new Padding(50, 9, 50, 110));
}
