namespace Engine;

public enum FontWeight
{
    Medium,
    Bold,
    Black,
}

public enum TextAlign
{
    Left,
    Center,
    Right,
    UpperLeft,
    UpperCenter,
    UpperRight,
}

/// <summary>What becomes of a text that does not fit although it has shrunk.</summary>
public enum Overflow
{
    Overflow,
    Ellipsis,
}

/// <summary>A colour at a place from the upper end, 0, to the lower one, 1.</summary>
public readonly record struct GradientStop(Color Color, float At);

/// <summary>How a text looks. Lengths but the size are parts of the size.</summary>
public sealed record TextStyle(FontWeight Weight, float Size, Color Color)
{
    /// <summary>From the top of each line to its foot, in place of the colour.</summary>
    public IReadOnlyList<GradientStop>? Fill { get; init; }

    /// <summary>Words that lead somewhere; in the style's own colour without one.</summary>
    public Color? LinkColor { get; init; }

    /// <summary>Width of the stroke behind the letters; half of it is seen.</summary>
    public float Outline { get; init; }
    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>A second outline so much lower gives the letters depth.</summary>
    public float OutlineDrop { get; init; }

    /// <summary>A copy of the letters so much lower, behind them.</summary>
    public float ShadowDrop { get; init; }
    public Color ShadowColor { get; init; }
    public float LetterSpacing { get; init; }
    public float LineHeight { get; init; } = 1.2f;
}
