using System.Numerics;
using SkiaSharp;

namespace Practice.Machines;

/// <summary>Everything in the picture that never moves, painted once and shared by all cameras.</summary>
sealed class Scenery
{
    const float Ceiling = 11;
    static readonly SKColor Night = new(7, 14, 34);
    static readonly SKColor Cyan = new(140, 240, 255), Gold = new(255, 214, 64);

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
        using (var shaft = new SKPaint { IsAntialias = true, Shader = Gradient(top, bottom, new SKColor(50, 30, 130, 40), new SKColor(44, 22, 110, 225), new SKColor(96, 40, 110)) })
            canvas.DrawPath(Outline.Area(At(left, rim, back), top, bottom, At(left, 0, back)), shaft);
        using (var hole = new SKPaint { IsAntialias = true, Shader = Gradient(bottom, At(right, 0, front), new SKColor(96, 40, 110), new SKColor(255, 150, 40), new SKColor(255, 200, 70)) })
            canvas.DrawPath(Outline.Area(At(left, 0, back), bottom, At(right, 0, front), At(left, 0, front)), hole);
        using (var pane = new SKPaint { IsAntialias = true, Shader = Gradient(top, At(right, 0, front), new SKColor(200, 240, 255, 40), new SKColor(255, 200, 90, 120)) })
            canvas.DrawPath(Outline.Area(top, At(right, rim, front), At(right, 0, front), bottom), pane);
        PaintArrow(canvas, (left + right) / 2, rim - 0.35f, back);
        Glow(canvas, Cyan, 3, At(left, rim, back), top, At(right, rim, front));
        Glow(canvas, Cyan, 2, top, At(right, rim - 1, back));
        Glow(canvas, Cyan, 1, At(right, rim, front), At(right, 0, front));
    }

    /// <summary>Points down the chute: here the balls go that count.</summary>
    static void PaintArrow(SKCanvas canvas, float x, float top, float z)
    {
        using SKPath arrow = Outline.Area(At(x - 0.22f, top, z), At(x + 0.22f, top, z), At(x + 0.22f, top - 0.6f, z), At(x + 0.55f, top - 0.6f, z),
            At(x, top - 1.25f, z), At(x - 0.55f, top - 0.6f, z), At(x - 0.22f, top - 0.6f, z));
        using var paint = new SKPaint { IsAntialias = true, Color = Gold.WithAlpha(150), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10) };
        canvas.DrawPath(arrow, paint);
        paint.MaskFilter = null;
        paint.Color = Gold;
        canvas.DrawPath(arrow, paint);
    }

    void PaintBackground(SKCanvas canvas)
    {
        const float w = Cabinet.HalfWidth, d = Cabinet.HalfDepth;
        canvas.Clear(Night);
        SKPoint topLeft = At(-w, Ceiling, -d), topRight = At(w, Ceiling, -d), bottomLeft = At(-w, 0, -d), bottomRight = At(w, 0, -d);
        using SKPath wall = Outline.Area(topLeft, topRight, bottomRight, bottomLeft);
        using (var paint = new SKPaint { Shader = Gradient(topLeft, bottomLeft, new SKColor(24, 84, 140), new SKColor(48, 156, 196), new SKColor(20, 60, 110)) })
            canvas.DrawPath(wall, paint);

        canvas.Save();
        canvas.ClipPath(wall);
        using (var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(22), ImageFilter = SKImageFilter.CreateBlur(1.6f, 1.6f) })
            for (int row = 0; row < 22; row++)
                for (int column = row % 2; column < 17; column += 2)
                {
                    SKPoint place = At(-w + column * 0.5f, Ceiling - row * 0.5f, -d);
                    canvas.DrawCircle(place, 8 + 4.5f * MathF.Sin(row * 1.3f + column * 2.1f), paint);
                }
        SKPoint middle = At(0, 6, -d);
        using (var paint = new SKPaint { Shader = SKShader.CreateRadialGradient(middle, 300, [Cyan.WithAlpha(130), Cyan.WithAlpha(0)], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(paint);
        canvas.Restore();

        foreach (int side in new[] { -1, 1 }) PaintSide(canvas, side);
        using (SKPath ceiling = Outline.Area(At(-w, Ceiling, -d), At(w, Ceiling, -d), At(w, Ceiling, d), At(-w, Ceiling, d)))
        using (var paint = new SKPaint { IsAntialias = true, Color = new SKColor(12, 22, 42) })
            canvas.DrawPath(ceiling, paint);

        Glow(canvas, Cyan, 6, topLeft, bottomLeft);
        Glow(canvas, Cyan, 6, topRight, bottomRight);
        PaintFloor(canvas);
    }

    /// <summary>A side pane, with the lights of the hall out of focus behind it.</summary>
    static void PaintSide(SKCanvas canvas, int side)
    {
        const float w = Cabinet.HalfWidth, d = Cabinet.HalfDepth;
        SKPoint farTop = At(side * w, Ceiling, -d), nearTop = At(side * w, Ceiling, d);
        using SKPath pane = Outline.Area(farTop, nearTop, At(side * w, 0, d), At(side * w, 0, -d));
        using (var paint = new SKPaint { IsAntialias = true, Shader = Gradient(new SKPoint(farTop.X, 0), new SKPoint(nearTop.X, 0), new SKColor(40, 124, 168), new SKColor(30, 50, 120), new SKColor(36, 20, 88)) })
            canvas.DrawPath(pane, paint);
        canvas.Save();
        canvas.ClipPath(pane, antialias: true);
        var random = new Random(side + 5);
        SKColor[] lights = [new(255, 96, 190), new(255, 200, 70), new(120, 150, 255), new(90, 240, 220)];
        using var light = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f) };
        for (int i = 0; i < 26; i++)
        {
            light.Color = lights[random.Next(lights.Length)].WithAlpha((byte)random.Next(24, 80));
            canvas.DrawCircle(At(side * w, 2 + random.NextSingle() * 8, random.NextSingle() * 2 * d - d), 8 + random.NextSingle() * 16, light);
        }
        canvas.Restore();
    }

    /// <summary>The lowest balls, deep in the shade: what shows between those that can move.</summary>
    void PaintFloor(SKCanvas canvas)
    {
        const float w = Cabinet.HalfWidth, d = Cabinet.HalfDepth;
        using (SKPath floor = Outline.Area(At(-w, 0, -d), At(w, 0, -d), At(w, 0, d), At(-w, 0, d)))
        using (var paint = new SKPaint { IsAntialias = true, Color = new SKColor(24, 14, 62) })
            canvas.DrawPath(floor, paint);
        var random = new Random(1);
        for (float z = -d + 0.4f; z < d + 0.5f; z += 0.5f)
            for (float x = -w + 0.5f + random.NextSingle() * 0.3f; x < w - 0.4f; x += 0.9f)
            {
                if (x < Cabinet.ChuteRight && z > Cabinet.ChuteBack) continue;
                (float across, float down, float scale) = Lens.Project(new Vector3(x, 0.4f + random.NextSingle() * 0.5f, z));
                float half = scale * Cabinet.BallRadius * BallSprites.Reach;
                canvas.DrawImage(Balls.Get((BallColor)random.Next(5), scale, 1), new SKRect(across - half, down - half, across + half, down + half), new SKSamplingOptions(SKFilterMode.Linear));
            }
    }

    static void PaintForeground(SKCanvas canvas)
    {
        using (var streaks = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(13), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5) })
        {
            canvas.DrawPath(Outline.Area(new(470, -20), new(600, -20), new(250, 1020), new(120, 1020)), streaks);
            canvas.DrawPath(Outline.Area(new(640, -20), new(668, -20), new(318, 1020), new(290, 1020)), streaks);
        }
        using (var vignette = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(360, 600), 860, [SKColors.Transparent, SKColors.Transparent, new SKColor(10, 4, 34, 130)], [0, 0.55f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(vignette);

        PaintFrame(canvas);

        // The machine's front below the glass: a chrome sill, a band of bulbs, the deck.
        float sill = At(0, 0.7f, Cabinet.HalfDepth).Y - 16;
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

    /// <summary>The posts that hold the front pane.</summary>
    static void PaintFrame(SKCanvas canvas)
    {
        float width = At(-Cabinet.HalfWidth, 0, Cabinet.HalfDepth).X;
        foreach (float outer in new[] { 0f, Lens.Width })
        {
            float inner = MathF.Abs(outer - width);
            using var paint = new SKPaint { Shader = Gradient(new SKPoint(outer, 0), new SKPoint(inner, 0), new SKColor(51, 32, 138), new SKColor(122, 77, 255), new SKColor(74, 43, 181), new SKColor(27, 14, 77)) };
            canvas.DrawRect(MathF.Min(outer, inner), 0, width, Lens.Height, paint);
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
