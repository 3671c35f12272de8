using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A text: shrinks to fit, and where it is asked to, shows colours, underlines and links.</summary>
public sealed class Label : Graphic, ILayoutSource, IPointerClick
{
    static readonly TextStyle plain = new(FontWeight.Medium, 38, Color.White);

    readonly KeptDrawing kept;
    string text = "";

    RichText? parsed;
    TextLayout? layout;
    (RichText, TextStyle, Vector2, bool, bool, Overflow, float) laidOutFor;

    public Label() => kept = new KeptDrawing(this);

    public string Text
    {
        get => text;
        set
        {
            if (text == value)
                return;
            text = value ?? "";
            parsed = null;
            Changed();
        }
    }

    public TextStyle Style { get; set => SetAndLayOut(ref field, value); } = plain;
    public TextAlign Align { get; set => Set(ref field, value); }

    /// <summary>Breaks lines where the rectangle ends; else only where the text says so.</summary>
    public bool Wraps { get; set => SetAndLayOut(ref field, value); }

    /// <summary>Lines that wrap become about equally long: no word is left alone on the last one.</summary>
    public bool HasEvenLines { get; set => SetAndLayOut(ref field, value); }

    /// <summary>Understands marks for colours, underlines and links; else they are shown as they stand.</summary>
    public bool IsRich
    {
        get;
        set
        {
            parsed = null;
            SetAndLayOut(ref field, value);
        }
    }

    public Overflow Overflow { get; set => SetAndLayOut(ref field, value); }

    /// <summary>How far a text that does not fit may shrink.</summary>
    public float MinScale { get; set => SetAndLayOut(ref field, value); } = 0.75f;

    /// <summary>Gets the target of a link that was tapped.</summary>
    public Action<string>? LinkClicked { get; set; }

    /// <summary>What the text would like to have; 0 leaves a side open.</summary>
    public Vector2 PreferredSize(float width = 0, float height = 0)
    {
        var size = new TextLayout(Parsed, Style, 1, width, Wraps).Size;
        return new Vector2(MathF.Ceiling(width > 0 ? Math.Min(width, size.X) : size.X), MathF.Ceiling(height > 0 ? Math.Min(height, size.Y) : size.Y));
    }

    float ILayoutSource.Preferred(Axis axis) =>
        axis == Axis.Horizontal ? PreferredSize().X : PreferredSize(Transform.Rect.Width).Y;

    void IPointerClick.PointerClick(PointerEvent e)
    {
        if (LinkAt(Transform.FromScreen(e.Position)) is { } link)
            LinkClicked?.Invoke(link);
    }

    protected internal override bool TakesTouchAt(Vector2 point) => LinkClicked is not null && LinkAt(point) is not null;

    protected internal override Padding Reach
    {
        get
        {
            if (text.Length == 0)
                return default;
            var size = Transform.Rect.Size;
            var ink = InkBounds(size);
            return new Padding(Math.Max(0, -ink.Left), Math.Max(0, -ink.Top), Math.Max(0, ink.Right - size.X), Math.Max(0, ink.Bottom - size.Y));
        }
    }

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        if (text.Length == 0)
            return;
        var size = rect.Size;
        var what = (text, IsRich, Style, Align, Wraps, HasEvenLines, Overflow, MinScale);
        kept.Draw(canvas, what, 0, size, InkBounds(size), DrawColor, c =>
        {
            c.Translate(0, Top(size));
            LaidOut(size).Draw(c, size.X, Side);
        });
    }

    /// <summary>The lines as they are shown.</summary>
    internal TextLayout LaidOut(Vector2 size)
    {
        var wanted = (Parsed, Style, size, Wraps, HasEvenLines, Overflow, MinScale);
        if (layout is not null && laidOutFor == wanted)
            return layout;
        laidOutFor = wanted;
        var scale = 1f;
        layout = new TextLayout(Parsed, Style, 1, size.X, Wraps);
        if (size.X <= 0)
            return layout;
        if (Fits(layout))
            return layout = Even(layout, scale);
        if (!Wraps)
        {
            scale = Math.Max(MinScale, size.X / layout.Size.X);
            layout = new TextLayout(Parsed, Style, scale, size.X, Wraps);
        }
        else
        {
            while (!Fits(layout) && scale > MinScale)
                layout = new TextLayout(Parsed, Style, scale = Math.Max(MinScale, scale - 0.05f), size.X, Wraps);
        }

        if (Overflow != Overflow.Overflow && !Fits(layout))
            layout.Shorten(size.X, size.Y);
        else
            layout = Even(layout, scale);
        return layout;

        // A single line may be higher than its rectangle: it is centred on it.
        bool Fits(TextLayout l) => l.Size.X <= size.X + 0.5f && (l.LineCount == 1 || l.Size.Y <= size.Y + 0.5f);
    }

    // As narrow as it can be without another line; but lines that are whole sentences are left alone.
    TextLayout Even(TextLayout wide, float scale)
    {
        const float Closeness = 10;
        if (!HasEvenLines || !Wraps || wide.LineCount == 1 || wide.BreaksBetweenSentences)
            return wide;
        var (even, tooNarrow) = (wide, 0f);
        while (even.Size.X - tooNarrow > Closeness)
        {
            var width = (even.Size.X + tooNarrow) / 2;
            var narrower = new TextLayout(Parsed, Style, scale, width, Wraps);
            if (narrower.LineCount == wide.LineCount && narrower.Size.X <= width + 0.5f)
                even = narrower;
            else
                tooNarrow = width;
        }

        return even;
    }

    /// <summary>Where a character begins and its line's upper and lower edge; in units from the upper left corner.</summary>
    internal (float X, float Top, float Bottom) PlaceOf(int character)
    {
        var size = Transform.Rect.Size;
        var shown = LaidOut(size);
        var (x, line) = shown.PlaceOf(character, size.X, Side);
        return (x, Top(size) + line * shown.LineHeight, Top(size) + (line + 1) * shown.LineHeight);
    }

    /// <summary>The boundary between characters nearest to a point, in units from the upper left corner.</summary>
    internal int CharacterAt(float x, float y)
    {
        var size = Transform.Rect.Size;
        return LaidOut(size).IndexAt(x, y - Top(size), size.X, Side);
    }

    int Side => (int)Align % 3;

    RichText Parsed => parsed ??= IsRich ? RichText.Parse(text) : new RichText(text, [new RichText.Span(0, null, false, null)]);

    float Top(Vector2 size) => Align >= TextAlign.UpperLeft ? 0 : (size.Y - LaidOut(size).Size.Y) / 2;

    SKRect InkBounds(Vector2 size)
    {
        var bounds = LaidOut(size).Bounds(size.X, Side);
        bounds.Offset(0, Top(size));
        return bounds;
    }

    string? LinkAt(Vector2 point)
    {
        var rect = Transform.Rect;
        return LaidOut(rect.Size).LinkAt(point.X - rect.XMin, rect.YMax - point.Y - Top(rect.Size), rect.Width, Side);
    }

    void SetAndLayOut<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }

    void Changed()
    {
        Redraw();
        if (Object is not null)
            Engine.Layout.Mark(Transform);
    }
}
