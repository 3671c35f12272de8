using System.Numerics;
using SkiaSharp;

namespace Practice.Machines;

/// <summary>Everything in the picture that never moves, painted once and shared by all cameras.</summary>
sealed class Scenery
{
    const float Ceiling = 11;
    static readonly SKColor Night = new(7, 14, 34);
    static readonly SKColor Cyan = new(140, 240, 255);

    public BallSprites Balls { get; } = new();
    public SKImage Background { get; }
    public SKImage Foreground { get; }

    public Scenery()
    {
        Background = Paint(SKAlphaType.Opaque, PaintBackground);
        Foreground = Paint(SKAlphaType.Premul, PaintForeground);
        using SKImage chute = Paint(SKAlphaType.Premul, PaintChute);
        Chute = chute.Subset(ChuteBounds).ToRasterImage(true);
    }

    /// <summary>The chute's panes and the dark shaft between them, to be drawn at <see cref="ChuteBounds"/>.</summary>
    public SKImage Chute { get; }
    public SKRectI ChuteBounds { get; } = new(0, (int)At(0, Cabinet.ChuteRim, Cabinet.ChuteBack).Y - 20, (int)At(Cabinet.ChuteRight, 0, Cabinet.ChuteBack).X + 20, Lens.Height);

    static void PaintChute(SKCanvas canvas)
    {
        const float left = -Cabinet.HalfWidth, right = Cabinet.ChuteRight, back = Cabinet.ChuteBack, front = Cabinet.HalfDepth, rim = Cabinet.ChuteRim;
        SKPoint top = At(right, rim, back), bottom = At(right, 0, back);
        using (var shaft = new SKPaint { IsAntialias = true, Shader = Gradient(top, bottom, new SKColor(20, 30, 70, 40), new SKColor(10, 8, 34, 235)) })
            canvas.DrawPath(Outline.Area(At(left, rim, back), top, bottom, At(left, 0, back)), shaft);
        using (var hole = new SKPaint { IsAntialias = true, Shader = Gradient(bottom, At(right, 0, front), new SKColor(10, 8, 34), new SKColor(96, 58, 16)) })
            canvas.DrawPath(Outline.Area(At(left, 0, back), bottom, At(right, 0, front), At(left, 0, front)), hole);
        using (var pane = new SKPaint { IsAntialias = true, Color = new SKColor(200, 240, 255, 26) })
            canvas.DrawPath(Outline.Area(top, At(right, rim, front), At(right, 0, front), bottom), pane);
        Glow(canvas, Cyan, 3, At(left, rim, back), top, At(right, rim, front));
        Glow(canvas, Cyan, 2, top, At(right, rim - 1, back));
        Glow(canvas, Cyan, 1, At(right, rim, front), At(right, 0, front));
    }

    static void PaintBackground(SKCanvas canvas)
    {
        const float w = Cabinet.HalfWidth, d = Cabinet.HalfDepth;
        canvas.Clear(Night);
        SKPoint topLeft = At(-w, Ceiling, -d), topRight = At(w, Ceiling, -d), bottomLeft = At(-w, 0, -d), bottomRight = At(w, 0, -d);
        using SKPath wall = Outline.Area(topLeft, topRight, bottomRight, bottomLeft);
        using (var paint = new SKPaint { Shader = Gradient(topLeft, bottomLeft, new SKColor(24, 84, 124), new SKColor(44, 140, 176), new SKColor(20, 60, 100)) })
            canvas.DrawPath(wall, paint);

        canvas.Save();
        canvas.ClipPath(wall);
        using (var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(20), ImageFilter = SKImageFilter.CreateBlur(1.6f, 1.6f) })
            for (int row = 0; row < 22; row++)
                for (int column = 0; column < 17; column++)
                {
                    float size = 0.13f + 0.07f * MathF.Sin(row * 1.3f + column * 2.1f);
                    SKPoint place = At(-w + column * 0.5f, Ceiling - row * 0.5f, -d);
                    if ((row + column) % 2 == 0) canvas.DrawCircle(place, size * 64, paint);
                }
        using (var paint = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(360, 330), 330, [Cyan.WithAlpha(120), Cyan.WithAlpha(0)], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(paint);
        canvas.Restore();

        foreach (int side in new[] { -1, 1 })
        {
            SKPoint farTop = At(side * w, Ceiling, -d), farBottom = At(side * w, 0, -d), nearTop = At(side * w, Ceiling, d), nearBottom = At(side * w, 0, d);
            using SKPath pane = Outline.Area(farTop, nearTop, nearBottom, farBottom);
            using var paint = new SKPaint { IsAntialias = true, Shader = Gradient(new SKPoint(farTop.X, 0), new SKPoint(nearTop.X, 0), new SKColor(34, 112, 148), new SKColor(14, 44, 78), new SKColor(8, 20, 44)) };
            canvas.DrawPath(pane, paint);
        }
        using (SKPath ceiling = Outline.Area(At(-w, Ceiling, -d), At(w, Ceiling, -d), At(w, Ceiling, d), At(-w, Ceiling, d)))
        using (var paint = new SKPaint { IsAntialias = true, Color = new SKColor(12, 22, 42) })
            canvas.DrawPath(ceiling, paint);

        Glow(canvas, Cyan, 6, topLeft, bottomLeft);
        Glow(canvas, Cyan, 6, topRight, bottomRight);
        Glow(canvas, new SKColor(255, 226, 160), 8, At(-w + 0.3f, Ceiling - 0.1f, -d), At(w - 0.3f, Ceiling - 0.1f, -d));
        using (SKPath floor = Outline.Area(bottomLeft, bottomRight, At(w, 0, d), At(-w, 0, d)))
        using (var paint = new SKPaint { IsAntialias = true, Color = new SKColor(8, 7, 26) })
            canvas.DrawPath(floor, paint);
    }

    static void PaintForeground(SKCanvas canvas)
    {
        using (var streaks = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(13), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5) })
        {
            canvas.DrawPath(Outline.Area(new(470, -20), new(600, -20), new(250, 1020), new(120, 1020)), streaks);
            canvas.DrawPath(Outline.Area(new(640, -20), new(668, -20), new(318, 1020), new(290, 1020)), streaks);
        }
        using (var vignette = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(360, 600), 860, [SKColors.Transparent, SKColors.Transparent, new SKColor(4, 4, 20, 150)], [0, 0.5f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(vignette);

        // The machine's front below the glass: a chrome sill, a band of bulbs, the deck.
        float sill = At(0, 0.75f, Cabinet.HalfDepth).Y - 16;
        using (var deck = new SKPaint { Shader = Gradient(new SKPoint(0, sill), new SKPoint(0, Lens.Height), new SKColor(74, 43, 181), new SKColor(51, 32, 138), new SKColor(27, 14, 77)) })
            canvas.DrawRect(0, sill, Lens.Width, Lens.Height - sill, deck);
        using (var chrome = new SKPaint { Shader = Gradient(new SKPoint(0, sill), new SKPoint(0, sill + 26), new SKColor(240, 246, 255), new SKColor(120, 130, 160), new SKColor(44, 48, 76)) })
            canvas.DrawRect(0, sill, Lens.Width, 26, chrome);
        using var bulb = new SKPaint { IsAntialias = true, Color = new SKColor(255, 236, 170) };
        using var halo = new SKPaint { IsAntialias = true, Color = new SKColor(255, 180, 60, 150), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12) };
        for (int x = 30; x < Lens.Width; x += 60)
        {
            canvas.DrawCircle(x, sill + 62, 17, halo);
            canvas.DrawCircle(x, sill + 62, 9, bulb);
        }
    }

    /// <summary>A lit edge: white in the middle, with its light spilling around it.</summary>
    static void Glow(SKCanvas canvas, SKColor color, float width, params ReadOnlySpan<SKPoint> points)
    {
        using SKPath line = Outline.Line(points);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        foreach ((float spread, byte alpha) in new[] { (9f, (byte)40), (4f, (byte)70), (2f, (byte)110) })
        {
            paint.Color = color.WithAlpha(alpha);
            paint.StrokeWidth = width * spread;
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width * spread / 3);
            canvas.DrawPath(line, paint);
        }
        paint.MaskFilter = null;
        paint.Color = new SKColor(236, 253, 255);
        paint.StrokeWidth = width;
        canvas.DrawPath(line, paint);
    }

    static SKImage Paint(SKAlphaType alpha, Action<SKCanvas> paint)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(Lens.Width, Lens.Height, SKColorType.Bgra8888, alpha));
        paint(surface.Canvas);
        return surface.Snapshot().ToRasterImage(true);
    }

    static SKPoint At(float x, float y, float z)
    {
        (float across, float down, _) = Lens.Project(new Vector3(x, y, z));
        return new SKPoint(across, down);
    }

    static SKShader Gradient(SKPoint from, SKPoint to, params SKColor[] colors) => SKShader.CreateLinearGradient(from, to, colors, SKShaderTileMode.Clamp);
}
