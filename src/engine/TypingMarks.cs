/*
 * Draws the selection and the caret of its Owner, which must be set before the first frame.
 * OnFrame works out the blink from the time since Restart and redraws only when the caret appears
 * or vanishes; Draw takes all places from the owner's label.
 */
using SkiaSharp;

namespace Engine;

/// <summary>The selection behind a field's text, and its blinking caret.</summary>
sealed class TypingMarks : Graphic
{
    public const float CaretWidth = 5;
    const float BlinkSeconds = 0.5f;

    double since;
    bool isOn;

    public InputField Owner { get; set; } = null!;

    /// <summary>The caret moved: it is seen again at once.</summary>
    public void Restart()
    {
        since = Clock.Now;
        isOn = Owner.IsFocused;
        Redraw();
    }

    protected override void OnFrame()
    {
        // Even half seconds show the caret: 1.2 s after a restart gives (int)2.4 = 2, so it is
        // seen.
        var on = Owner.IsFocused && (int)((Clock.Now - since) / BlinkSeconds) % 2 == 0;
        if (on == isOn)
            return;
        isOn = on;
        Redraw();
    }

    /// <summary>
    /// A caret after the last letter may stand beyond the rectangle's edge.
    /// </summary>
    protected internal override Padding Reach => new(CaretWidth);

    protected internal override bool TakesTouchAt(System.Numerics.Vector2 point) => false;

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        if (!Owner.IsFocused)
            return;
        var label = Owner.TextLabel;
        var (from, to) = Owner.Selection;
        if (from < to)
        {
            using var behind = new SKPaint { ColorF = Owner.SelectionColor };
            var (x, top, bottom) = label.PlaceOf(from);
            var (end, endTop, endBottom) = label.PlaceOf(to);
            if (top == endTop)
                canvas.DrawRect(SKRect.Create(x, top, end - x, bottom - top), behind);
            else
            {
                // Over several lines: the first from x to the right edge, the whole lines between,
                // then the last up to the end. Where the two lines touch, the middle piece has no
                // height.
                canvas.DrawRect(SKRect.Create(x, top, rect.Width - x, bottom - top), behind);
                canvas.DrawRect(SKRect.Create(0, bottom, rect.Width, endTop - bottom), behind);
                canvas.DrawRect(SKRect.Create(0, endTop, end, endBottom - endTop), behind);
            }
        }

        // Only the caret blinks, so the selection is drawn before this test.
        if (!isOn)
            return;
        var caret = label.PlaceOf(Owner.Caret);
        using var line = new SKPaint { ColorF = label.Style.Color };
        canvas.DrawRect(SKRect.Create(caret.X, caret.Top, CaretWidth, caret.Bottom - caret.Top), line);
    }
}
