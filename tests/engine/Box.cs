using SkiaSharp;

namespace Engine.Tests;

/// <summary>A plain rectangle that counts how often it is drawn.</summary>
public sealed class Box : Graphic
{
    public int Drawings { get; private set; }

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        Drawings++;
        using var paint = new SKPaint { Color = DrawColor };
        canvas.DrawRect(rect.XMin, rect.YMin, rect.Width, rect.Height, paint);
    }
}
