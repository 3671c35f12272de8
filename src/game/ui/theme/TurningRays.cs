using SkiaSharp;

namespace Game.Ui;

/// <summary>
/// Rays behind something won, turning slowly and without end. Only their edges turn: the light that falls through them is
/// the same on all sides, so it is painted once, which is five times as fast as turning a picture.
/// </summary>
public sealed class TurningRays : Graphic
{
    const double SecondsForARound = 24;
    const int Rays = 16;

    SKImage? light;

    public TurningRays() => TakesTouches = false;

    protected override void OnFrame() => Redraw();

    protected override void OnDestroy() => light?.Dispose();

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        var atRest = Object.InParents<Canvas>()!.ScaleFactor;
        var radius = (int)MathF.Ceiling(rect.Width * atRest / 2);
        if (light?.Width != radius)
        {
            light?.Dispose();
            light = PaintLight(radius);
        }

        var matrix = canvas.TotalMatrix;
        var middle = matrix.MapPoint(rect.Width / 2, rect.Height / 2);
        var scale = matrix.ScaleX / atRest;
        // Without scaling, on whole pixels, the light is only copied.
        var corner = new SKPoint(MathF.Round(middle.X - radius * scale), MathF.Round(middle.Y - radius * scale));
        var place = MathF.Abs(scale - 1) < 0.001f ? SKMatrix.CreateTranslation(corner.X, corner.Y) : SKMatrix.CreateScaleTranslation(scale, scale, corner.X, corner.Y);
        using var shader = light.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Mirror, SKSamplingOptions.Default, place);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader, ColorF = new SKColorF(0, 0, 0, DrawColor.A) };
        using var rays = Shape(middle, radius * scale);
        canvas.ResetMatrix();
        canvas.DrawPath(rays, paint);
        canvas.SetMatrix(matrix);
    }

    static SKPath Shape(SKPoint middle, float radius)
    {
        using var shape = new SKPathBuilder();
        var turned = Clock.Now / SecondsForARound % 1;
        for (var edge = 0; edge < 2 * Rays; edge++)
        {
            var (sin, cos) = Math.SinCos((turned + edge / (2.0 * Rays)) * 2 * Math.PI);
            var point = new SKPoint(middle.X + radius * (float)cos, middle.Y + radius * (float)sin);
            if (edge % 2 == 0)
                shape.MoveTo(middle);
            shape.LineTo(point);
        }

        return shape.Detach();
    }

    // The upper left quarter: mirrored it makes the whole, and the frame that shows it first does not stutter.
    static SKImage PaintLight(int radius)
    {
        using var surface = SKSurface.Create(new SKImageInfo(radius, radius, SKColorType.Bgra8888, SKAlphaType.Premul));
        using var glow = SKShader.CreateRadialGradient(
            new SKPoint(radius, radius), radius, [Color.White.WithAlpha(0.75f), Color.Hex(0xE6D4FF, 0.34f), Color.Hex(0xD9C2FF, 0)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow };
        surface.Canvas.DrawPaint(paint);
        return surface.Snapshot();
    }
}
