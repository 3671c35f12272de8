/*
 * Draws one page of the style guide at fixed places on the canvas: swatches, samples of type,
 * drawings, and a few parts in states that no other page shows. Only the type samples flow. Sample
 * measures what it has written and returns the place for the next one on the same line, so the
 * order of those calls decides the layout. The other blocks have set heights, and a block that
 * grows runs into the one below.
 */
using static Game.Ui.Build;

/// <summary>Colours, type and art, as the style guide shows them, and what has no other page.</summary>
static class ColoursAndType
{
    /// <summary>
    /// The order gives the place, seven to a row, so these fourteen fill two rows.
    /// </summary>
    static readonly (string Name, Color Color)[] colours =
    [
        ("ink", Palette.Ink), ("night", Palette.Night), ("plum", Palette.Plum), ("violet", Palette.Violet), ("grape", Palette.Grape), ("lilac", Palette.Lilac), ("gold", Palette.Gold),
        ("green", Palette.Green), ("blue", Palette.Blue), ("pink", Palette.Pink), ("red", Palette.Red), ("paper", Palette.Paper), ("sky", Palette.Sky), ("sun", Palette.Sun),
    ];

    /// <summary>
    /// Split at single spaces, so each piece but the last must end in one and a double space would
    /// give an empty name. The 56 names fill seven rows of eight, the last of which ends at 1575.
    /// One more would start a row at 1585 and run into the tiles at 1620.
    /// </summary>
    const string Drawings = "cash gem bonus-cash xp claw claw-open clock crown lock done trophy shop arena backpack extra-grab double-grab freeze ink time-off "
        + "medal-gold medal-silver medal-violet ball-green ball-yellow ball-blue ball-red ball-white chest-closed chest-open mascot avatar-fox avatar-cat avatar-robot "
        + "avatar-frog avatar-bunny avatar-ninja avatar-hidden i-arrow i-back i-cards i-grid i-check i-close i-plus i-info i-gear i-pencil i-search i-replay "
        + "p-google p-apple p-guest hero-gold hero-star hero-gem hero-ice";

    public static void Build(SceneObject page)
    {
        Backdrop(page);
        // Index 8 is the second swatch in the second row: 38 + 144 = 182 and 40 + 133 = 173.
        foreach (var (i, (name, colour)) in colours.Index())
            Swatch(page, 38 + i % 7 * 144, 40 + i / 7 * 133, name, colour);

        Sample(page, 38, 465, "$25", TextStyles.Prize(150), "Prize: Black 150 to 340, gold fill");
        // The inner call runs first and draws "Hero". Its result is the x at which "Title" starts.
        Sample(page, Sample(page, 38, 628, "Hero", TextStyles.Hero, "Black 128"), 628, "Title", TextStyles.Title, "Black 84");
        Sample(page, Sample(page, 38, 715, "Heading", TextStyles.Heading, "Black 60"), 715, "Row title", TextStyles.RowTitle, "Black 46");
        var x = Sample(page, 38, 780, "Reading text", TextStyles.Reading, "Medium 38");
        x = Sample(page, x, 780, "Label", TextStyles.Label, "Bold 34");
        Sample(page, x, 780, "Small", TextStyles.Small, "Bold 29 (smallest)");

        foreach (var (i, art) in Drawings.Split(' ').Index())
            Picture(page, art).At(38 + i % 8 * 128, 815 + i / 8 * 110, 100, 100);

        RewardTile(page, "chest-closed", "", RewardState.Waiting).At(45, 1620);
        RewardTile(page, "gem", "250", RewardState.Ready).At(275, 1620);
        RewardTile(page, "cash", "$5", RewardState.Taken).At(505, 1620);
        Face(page, "avatar-fox", 196).At(745, 1620);
        Face(page, "avatar-robot", isOwn: false).At(965, 1655, 100, 100);
        var drop = DropButton<Button>(page, "DROP").At(700, 1786);
        // Drawn at 0.6 of its size to fit beside the other parts.
        drop.Transform.LocalScale = new(0.6f, 0.6f, 1);
        drop.Object.Get<DropLook>()!.Grabs.Text = "5";
        var busy = Button(page, "PLAY", Tone.Gold).At(45, 1880, 426, 124);
        busy.Object.Get<PressMotion>()!.IsBusy = true;
        Spinner(page, 140).At(510, 1872);
    }

    static void Swatch(SceneObject page, float x, float y, string name, Color colour)
    {
        // The text on a swatch must stand out. Channels that add up to more than 1.9 of 3 get dark
        // letters, and gold gets them whatever its sum.
        var isLight = colour.R + colour.G + colour.B > 1.9f || colour == Palette.Gold;
        // Five larger on each side than the swatch, with the corner radius larger by the same five
        // (26 + 5 = 31), so the edge is equally wide all round.
        Box(page, Boxes.Flat(Palette.Ink, 31), "Outline").At(x - 5, y - 5, 140, 128);
        var swatch = Box(page, Boxes.Flat(colour, 26), name).At(x, y, 130, 118);
        // Turns channels from 0 to 1 into two hexadecimal digits each: 0.5 is 127.5, rounded to
        // 128 and written as 80.
        var code = $"{(int)MathF.Round(colour.R * 255):X2}{(int)MathF.Round(colour.G * 255):X2}{(int)MathF.Round(colour.B * 255):X2}";
        var style = TextStyles.Label with { Size = 25, LineHeight = 1.25f, Color = isLight ? Palette.Ink : Palette.White };
        Text(swatch.Object, $"{name}\n{code}", style, TextAlign.UpperLeft).At(14, 22, 116, 64);
    }

    // On a baseline; gives the place for the next one.
    static float Sample(SceneObject page, float x, float baseline, string text, TextStyle style, string caption)
    {
        // Put reads the parameter x itself, so this assignment moves the caption to 26 behind the
        // sample.
        x = Put(text, style) + 26;
        return Put(caption, TextStyles.Label with { Size = 28, LineHeight = 1, Color = Palette.Lilac }) + 26;

        // Writes the words with their baseline at the given height and returns their right edge.
        // Half of the line height beyond 1 lies above the letters and is taken off too. At size 28
        // and line height 1 on baseline 780 the top is 780 - 23.6 = 756.4.
        float Put(string words, TextStyle look)
        {
            var label = Text(page, words, look, TextAlign.Left);
            // Read before At is called, while the label still has the size that its text asks for.
            var size = label.Transform.Rect;
            // Letters stand on 84% of their own square.
            label.At(x, baseline - (look.LineHeight - 1) / 2 * look.Size - 0.8418f * look.Size, size.Width, size.Height);
            return x + size.Width;
        }
    }
}
