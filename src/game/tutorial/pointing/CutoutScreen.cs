using SkiaSharp;

namespace Game.Tutorial;

/// <summary>Dims the screen but for one place, which alone can be touched.</summary>
public sealed class CutoutScreen : Graphic
{
    const float Corner = 44, Rim = 6;

    // In units from the upper left corner.
    SKRect hole;

    public static CutoutScreen Create(SceneObject parent)
    {
        var screen = Build.Group(parent, "Cutout").Object.Add<CutoutScreen>().Fill();
        screen.Hide();
        return screen;
    }

    /// <summary>Lights up what the rectangle covers, and a little around it.</summary>
    public void Show(RectTransform target, float padding = 0)
    {
        // From the lower left one clockwise.
        Span<Vector3> corners = stackalloc Vector3[4];
        target.WorldCorners(corners);
        var (low, high, mine) = (Transform.ToLocal(corners[0]), Transform.ToLocal(corners[2]), Transform.Rect);
        hole = new(low.X - mine.XMin - padding, mine.YMax - high.Y - padding, high.X - mine.XMin + padding, mine.YMax - low.Y + padding);
        Object.IsActive = true;
        Redraw();
    }

    /// <summary>Dims everything.</summary>
    public void ShowWithoutHole()
    {
        hole = SKRect.Empty;
        Object.IsActive = true;
        Redraw();
    }

    public void Hide() => Object.IsActive = false;

    protected override bool TakesTouchAt(Vector2 point) => !hole.Contains(point.X - Transform.Rect.XMin, Transform.Rect.YMax - point.Y);

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        using var dim = new SKPaint { ColorF = Palette.Ink.WithAlpha(0.78f * DrawColor.A) };
        using var shape = new SKRoundRect(hole, Corner);
        canvas.Save();
        if (!hole.IsEmpty)
            canvas.ClipRoundRect(shape, SKClipOperation.Difference, antialias: true);
        canvas.DrawRect(0, 0, rect.Width, rect.Height, dim);
        canvas.Restore();
        if (hole.IsEmpty)
            return;
        using var rim = new SKPaint { ColorF = Palette.Gold.WithAlpha(DrawColor.A), IsStroke = true, StrokeWidth = Rim, IsAntialias = true };
        canvas.DrawRoundRect(shape, rim);
    }
}
