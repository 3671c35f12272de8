namespace Game.Ui;

/// <summary>The type of the game. Sizes in units; see the extension methods for outlines, gold and colours.</summary>
public static class TextStyles
{
    public static readonly TextStyle Hero = Black(128).Outlined(), Title = Black(84).Outlined(), Heading = Black(60).Outlined(), DialogHeading = Black(70).Outlined();
    public static readonly TextStyle RowTitle = Black(46), Counter = Black(38);

    /// <summary>Sentences.</summary>
    public static readonly TextStyle Reading = new(FontWeight.Medium, 38, Palette.White) { LineHeight = 1.32f, LinkColor = Palette.Sky };
    public static readonly TextStyle DialogReading = Reading with { Size = 44, Color = Palette.Ink, LinkColor = Palette.Violet };

    /// <summary>Captions; the small one is the smallest text there is.</summary>
    public static readonly TextStyle Label = new(FontWeight.Bold, 34, Palette.White) { LineHeight = 1.15f }, Small = Label with { Size = 29 };

    static readonly GradientStop[] gold = [new(Color.Hex(0xFFFDE0), 0.12f), new(Color.Hex(0xFFE03D), 0.48f), new(Color.Hex(0xFF9D0A), 0.86f)];

    /// <summary>Short calls, names and amounts.</summary>
    public static TextStyle Black(float size) => new(FontWeight.Black, size, Palette.White) { LineHeight = 1 };

    /// <summary>Amounts to win.</summary>
    public static TextStyle Prize(float size) => (Black(size) with { Fill = gold, LetterSpacing = -0.02f }).Outlined();

    /// <summary>Ink around and below the letters, as needed on bright colours and pictures.</summary>
    public static TextStyle Outlined(this TextStyle style) =>
        style with { Outline = 0.18f, OutlineDrop = 0.09f, OutlineColor = Palette.Ink };

    public static TextStyle In(this TextStyle style, Color color) => style with { Color = color };

    /// <summary>Ink letters with a light edge below, for gold ground.</summary>
    public static TextStyle Pressed(this TextStyle style) =>
        style with { Color = Palette.Ink, ShadowDrop = 3 / style.Size, ShadowColor = Palette.White.WithAlpha(0.5f) };
}
