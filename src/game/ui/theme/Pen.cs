using SkiaSharp;

namespace Game.Ui;

/// <summary>Strokes of the brush that all plastic is painted with: fills, lights inside an edge, shadows outside.</summary>
static class Pen
{
    public static SKRoundRect Box(float width, float height, float corner, float top = 0, float left = 0) =>
        new(SKRect.Create(left, top, width, height), Math.Min(corner, Math.Min(width, height) / 2));

    public static void Fill(this SKCanvas canvas, SKRoundRect box, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = color };
        canvas.DrawRoundRect(box, paint);
    }

    /// <summary>Colours from top to foot.</summary>
    public static void Fill(this SKCanvas canvas, SKRoundRect box, params GradientStop[] stops) =>
        Fill(canvas, box, new SKPoint(0, box.Rect.Top), new SKPoint(0, box.Rect.Bottom), stops);

    /// <summary>Colours from the upper left corner to the lower right one.</summary>
    public static void FillAcross(this SKCanvas canvas, SKRoundRect box, params GradientStop[] stops) =>
        Fill(canvas, box, new SKPoint(box.Rect.Left, box.Rect.Top), new SKPoint(box.Rect.Right, box.Rect.Bottom), stops);

    static void Fill(SKCanvas canvas, SKRoundRect box, SKPoint from, SKPoint to, GradientStop[] stops)
    {
        using var shader = SKShader.CreateLinearGradient(from, to, Colors(stops), Places(stops), SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(box, paint);
    }

    /// <summary>Colours from a point outwards; the furthest corner ends them.</summary>
    public static void Glow(this SKCanvas canvas, SKRoundRect box, float x, float y, params GradientStop[] stops)
    {
        var rect = box.Rect;
        var center = new SKPoint(rect.Left + rect.Width * x, rect.Top + rect.Height * y);
        var furthest = new SKPoint(Math.Max(x, 1 - x) * rect.Width, Math.Max(y, 1 - y) * rect.Height).Length;
        using var shader = SKShader.CreateRadialGradient(center, furthest, Colors(stops), Places(stops), SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(box, paint);
    }

    /// <summary>The box's own shape behind it: lower, wider by a margin, soft or not.</summary>
    public static void Behind(this SKCanvas canvas, SKRoundRect box, Color color, float lower, float wider = 0, float blur = 0)
    {
        using var shape = new SKRoundRect(box);
        if (wider != 0)
            shape.Inflate(wider, wider);
        shape.Offset(0, lower);
        using var paint = new SKPaint { IsAntialias = true, ColorF = color };
        if (blur > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2);
        canvas.DrawRoundRect(shape, paint);
    }

    /// <summary>A line along the inner edge: all around by its width, or only at the top (or foot, when negative) by its height.</summary>
    public static void Inside(this SKCanvas canvas, SKRoundRect box, Color color, float lower, float width = 0, float blur = 0)
    {
        using var hole = new SKRoundRect(box);
        if (width != 0)
            hole.Deflate(width, width);
        hole.Offset(0, lower);
        using var around = new SKRoundRect(SKRect.Inflate(box.Rect, 100, 100));
        using var paint = new SKPaint { IsAntialias = true, ColorF = color };
        if (blur > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2);
        var saved = canvas.Save();
        canvas.ClipRoundRect(box, SKClipOperation.Intersect, true);
        canvas.DrawRoundRectDifference(around, hole, paint);
        canvas.RestoreToCount(saved);
    }

    static SKColor[] Colors(GradientStop[] stops) => Array.ConvertAll(stops, s => (SKColor)s.Color);

    static float[] Places(GradientStop[] stops) => Array.ConvertAll(stops, s => s.At);
}
