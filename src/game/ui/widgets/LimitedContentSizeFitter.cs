/*
 * Lets the base class fit each axis first, then cuts back what exceeds the limit; the infinite
 * defaults never cut.
 */
namespace Game.Ui;

/// <summary>Grows with its content up to a limit.</summary>
public sealed class LimitedContentSizeFitter : ContentFitter
{
    public float MaxWidth { get; set; } = float.PositiveInfinity;

    public float MaxHeight { get; set; } = float.PositiveInfinity;

    protected override void FitWidth()
    {
        base.FitWidth();
        // With a MaxWidth of 300, a fitted 420 becomes 300 and a fitted 200 stays.
        if (Transform.Rect.Width > MaxWidth)
            Transform.SetSize(Axis.Horizontal, MaxWidth);
    }

    protected override void FitHeight()
    {
        base.FitHeight();
        if (Transform.Rect.Height > MaxHeight)
            Transform.SetSize(Axis.Vertical, MaxHeight);
    }
}
