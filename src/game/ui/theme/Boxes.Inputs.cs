/*
 * Paints the grounds of input controls and small displays: tabs, counters, badges, bars, fields,
 * lists and switches. Each method passes Paint a key, a corner, the padding around the box and a
 * callback that draws. The key contains whatever arguments change the picture, so a new parameter
 * belongs in it too. Callbacks paint from back to front: outlines and shadows behind the box, then
 * the fill, then the edges inside it. A wider outline or shadow needs a look at the padding, which
 * makes room for it.
 */
namespace Game.Ui;

public static partial class Boxes
{
    /// <summary>The dark groove in which the lit plate of tabs slides.</summary>
    public static Sprite Track() => Paint("track", 42, new Padding(5), (canvas, box) =>
    {
        canvas.Behind(box, Color.Hex(0x7A5BE8), 0, 5);
        canvas.Fill(box, Color.Hex(0x160839));
        canvas.Inside(box, Color.Hex(0x0A0324), 7);
    });

    /// <summary>Where a balance is shown.</summary>
    public static Sprite Counter() => Paint("counter", Round, new Padding(4), (canvas, box) =>
    {
        canvas.Behind(box, Color.Hex(0x9C7BFF), 0, 4);
        canvas.Fill(box, new(Color.Hex(0x160839), 0), new(Color.Hex(0x2A1670), 1));
        canvas.Inside(box, Palette.Shade, 5);
    });

    /// <summary>
    /// The key tells tones apart by Name alone.
    /// </summary>
    public static Sprite Badge(Tone tone) => Paint($"badge {tone.Name}", Round, new Padding(6), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 6);
        // Red has its own pair of colours here; other tones use their High and Low.
        if (tone == Tone.Red)
            canvas.Fill(box, new(Color.Hex(0xFF7B80), 0), new(Color.Hex(0xDE1F3C), 1));
        else
            canvas.Fill(box, new(tone.High, 0), new(tone.Low, 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.44f), 4);
    });

    public static Sprite BarTrack() => Paint("bar", Round, new Padding(5), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 5);
        canvas.Fill(box, Color.Hex(0x130733));
        canvas.Inside(box, Color.Black.WithAlpha(0.38f), 5);
    });

    /// <summary>Sky blue for experience, gold for everything else.</summary>
    public static Sprite BarFill(bool isExperience) => Paint($"bar fill {isExperience}", Round, default, (canvas, box) =>
    {
        if (isExperience)
            canvas.Fill(box, new(Color.Hex(0xB8FBFF), 0), new(Color.Hex(0x2CCBFF), 0.45f), new(Color.Hex(0x1391E8), 1));
        else
            canvas.Fill(box, new(Tone.Gold.High, 0), new(Tone.Gold.Middle, 0.45f), new(Tone.Gold.Low, 1));
        canvas.Inside(box, Palette.White.WithAlpha(0.69f), 5);
    });

    /// <summary>Paper to type on: with a gold outline and glow while one types, a red one when it is refused.</summary>
    public static Sprite Field(bool isFocused, bool isWrong) => Paint($"field {isFocused} {isWrong}", 36, new Padding(isFocused && !isWrong ? 60 : 13), (canvas, box) =>
    {
        if (isFocused && !isWrong)
            canvas.Behind(box, Palette.Gold.WithAlpha(0.56f), 0, 0, 40);
        if (isFocused || isWrong)
        {
            // The wide ink goes first and the coloured ring over it, so ink remains visible
            // outside the colour. In the other order the ink would hide the ring.
            canvas.Behind(box, Palette.Ink, 0, 13);
            canvas.Behind(box, isWrong ? Palette.Red : Palette.Gold, 0, Line);
        }
        else
            canvas.Behind(box, Palette.Ink, 0, Line);

        canvas.Fill(box, new(Color.Hex(isWrong ? 0xF7C9CFu : 0xE4DBFA), 0), new(Color.Hex(isWrong ? 0xFFF1F2u : 0xFFFFFF), 0.26f));
        canvas.Inside(box, Color.Hex(isWrong ? 0xE8A0AAu : 0xB9A9E8), 6);
    });

    /// <summary>Where a name stands that is changed elsewhere.</summary>
    public static Sprite NamePlate(bool isWrong) => Paint($"name {isWrong}", 40, new Padding(13), (canvas, box) =>
    {
        if (isWrong)
        {
            canvas.Behind(box, Palette.Ink, 0, 13);
            // Painted over the ink ring of 13, this ring of 7 leaves 6 of ink around it.
            canvas.Behind(box, Palette.Red, 0, 7);
        }

        // The usual plate is translucent and lets its ground show through; the refused one is
        // opaque.
        canvas.Fill(box, isWrong ? Color.Hex(0x251255) : Palette.Ink.WithAlpha(0.6f));
        canvas.Inside(box, Palette.Shade.WithAlpha(0.5f), 7);
        if (!isWrong)
            canvas.Inside(box, Color.Hex(0x8E6BFF, 0.44f), 0, 4);
    });

    /// <summary>Carries the reason below a field that was refused.</summary>
    public static Sprite Notice() => Paint("notice", 26, new Padding(6), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 6);
        canvas.Fill(box, new(Color.Hex(0xD9264A), 0), new(Color.Hex(0xB3163A), 1));
    });

    /// <summary>The same for a form, where it hangs behind the field.</summary>
    public static Sprite Tongue() => Paint("tongue", 32, new Padding(6), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 6);
        // Darkest at the upper end, where it meets the field, and brightest at 0.4 of the height.
        canvas.Fill(box, new(Color.Hex(0xA81236), 0), new(Color.Hex(0xC91B42), 0.4f), new(Color.Hex(0xB3163A), 1));
    });

    /// <summary>The paper on which a field's choices are listed, and the ground of one of them.</summary>
    public static Sprite Options() => Paint("options", 40, new Padding(50, Line, 50, 90), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Shade.WithAlpha(0.69f), 40, 0, 50);
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Fill(box, new(Palette.White, 0), new(Color.Hex(0xEFE8FF), 1));
        canvas.Inside(box, Color.Hex(0xD6C9FF), -8);
    });

    /// <summary>
    /// A choice that is not taken gets an empty picture, so the paper of Options shows through and
    /// callers need no special case.
    /// </summary>
    public static Sprite Option(bool isChosen) => Paint($"option {isChosen}", 28, default, (canvas, box) =>
    {
        if (isChosen)
            canvas.Fill(box, new(Color.Hex(0x8E63FF), 0), new(Color.Hex(0x6A3CF0), 1));
    });

    /// <param name="isBusy">Dull, since it waits for an answer.</param>
    public static Sprite Switch(bool isOn, bool isBusy = false) => Paint($"switch {isOn} {isBusy}", Round, new Padding(Line), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, Line);
        // Being busy is tested before isOn, here and for the inner edge, so a waiting switch looks
        // the same whether on or off. The three fills run from dark to light, the reverse of a
        // badge.
        if (isBusy)
            canvas.Fill(box, new(Tone.Off.Low, 0), new(Tone.Off.High, 1));
        else if (isOn)
            canvas.Fill(box, new(Color.Hex(0x1C9A3B), 0), new(Color.Hex(0x4AD460), 1));
        else
            canvas.Fill(box, new(Color.Hex(0x2A1670), 0), new(Color.Hex(0x4A3896), 1));
        canvas.Inside(box, isBusy ? Tone.Off.Lip : Color.Hex(isOn ? 0x0A5E27u : 0x130733), 7);
    });

    public static Sprite Knob() => Paint("knob", Round, new Padding(5, 5, 5, 6), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Ink, 0, 5);
        // Shifted down by 6 without spreading, this lip reaches 1 beyond the ink ring of 5, hence
        // the padding of 6 at the foot and 5 elsewhere.
        canvas.Behind(box, Color.Hex(0x8A7BC0), 6);
        canvas.Fill(box, new(Palette.White, 0), new(Color.Hex(0xD9CEFA), 1));
        canvas.Inside(box, Palette.White, 5);
    });
}
