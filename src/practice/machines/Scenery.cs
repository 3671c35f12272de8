/*
 * Paints three raster images in the constructor: the background with walls and resting balls, the
 * foreground with reflections and frame, and the chute, cropped to its bounds. Each Paint call
 * hands a picture-sized canvas to one painting method, which builds most of its shapes with Fill,
 * Glow and Outline. Cabinet points go through At and so through Lens, which keeps them in line
 * with whatever else uses that lens; streaks, vignette and bulb spacing are set in pixels. Later
 * strokes cover earlier ones, so the order of calls inside the painting methods matters.
 */
using System.Numerics;
using SkiaSharp;

namespace Practice.Machines;

/// <summary>Everything in the picture that never moves, painted once and shared by all cameras.</summary>
sealed class Scenery
{
    const float Top = 11, Side = Cabinet.HalfWidth, Front = Cabinet.HalfDepth, Back = -Front;
    static readonly SKColor Cyan = new(140, 240, 255), Gold = new(255, 214, 64);

    /// <summary>
    /// Has to exist before the constructor's body runs, as PaintFloor draws from it for the
    /// background.
    /// </summary>
    public BallSprites Balls { get; } = new();
    public SKImage Background { get; }
    public SKImage Foreground { get; }

    public Scenery()
    {
        Background = Paint(SKAlphaType.Opaque, PaintBackground);
        Foreground = Paint(SKAlphaType.Premul, PaintForeground);
        // Painted at full size so that At needs no offset, then cut down; only the cut is kept.
        using var chute = Paint(SKAlphaType.Premul, PaintChute);
        Chute = chute.Subset(ChuteBounds).ToRasterImage(true);
    }

    /// <summary>The chute's panes and the dark shaft between them, to be drawn at <see cref="ChuteBounds"/>.</summary>
    public SKImage Chute { get; }
    /// <summary>
    /// Reaches to the picture's left and bottom edges; the 20 pixels above the rim and right of the
    /// pane leave room for the glow.
    /// </summary>
    public SKRectI ChuteBounds { get; } = new(0, (int)At(0, Cabinet.ChuteRim, Cabinet.ChuteBack).Y - 20, (int)At(Cabinet.ChuteRight, 0, Cabinet.ChuteBack).X + 20, Lens.Height);

    static void PaintChute(SKCanvas canvas)
    {
        const float right = Cabinet.ChuteRight, back = Cabinet.ChuteBack, rim = Cabinet.ChuteRim;
        SKPoint top = At(right, rim, back), bottom = At(right, 0, back), front = At(right, 0, Front);
        // The back pane, from nearly clear at the rim to opaque at the foot. It ends in the colour
        // with which the next area begins, so no seam shows between them.
        Fill(canvas, Gradient(top, bottom, new SKColor(50, 30, 130, 40), new SKColor(44, 22, 110, 225), new SKColor(96, 40, 110)), At(-Side, rim, back), top, bottom, At(-Side, 0, back));
        Fill(canvas, Gradient(bottom, front, new SKColor(96, 40, 110), new SKColor(255, 150, 40), new SKColor(255, 200, 70)), At(-Side, 0, back), bottom, front, At(-Side, 0, Front));
        Fill(canvas, Gradient(top, front, new SKColor(200, 240, 255, 40), new SKColor(255, 200, 90, 120)), top, At(right, rim, Front), front, bottom);
        PaintArrow(canvas, (right - Side) / 2, rim - 0.35f, back);
        Glow(canvas, Cyan, 3, At(-Side, rim, back), top, At(right, rim, Front));
        Glow(canvas, Cyan, 2, top, At(right, rim - 1, back));
        Glow(canvas, Cyan, 1, At(right, rim, Front), front);
    }

    /// <summary>Points down the chute: here the balls go that count.</summary>
    static void PaintArrow(SKCanvas canvas, float x, float top, float z)
    {
        using var arrow = Outline.Area(At(x - 0.22f, top, z), At(x + 0.22f, top, z), At(x + 0.22f, top - 0.6f, z), At(x + 0.55f, top - 0.6f, z),
            At(x, top - 1.25f, z), At(x - 0.55f, top - 0.6f, z), At(x - 0.22f, top - 0.6f, z));
        using var paint = new SKPaint { IsAntialias = true, Color = Gold.WithAlpha(150), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10) };
        // First a blurred, see-through copy as the halo, then the sharp arrow over it.
        canvas.DrawPath(arrow, paint);
        paint.MaskFilter = null;
        paint.Color = Gold;
        canvas.DrawPath(arrow, paint);
    }

    void PaintBackground(SKCanvas canvas)
    {
        SKPoint topLeft = At(-Side, Top, Back), topRight = At(Side, Top, Back), bottomLeft = At(-Side, 0, Back), bottomRight = At(Side, 0, Back);
        Fill(canvas, Gradient(topLeft, bottomLeft, new SKColor(24, 84, 140), new SKColor(48, 156, 196), new SKColor(20, 60, 110)), topLeft, topRight, bottomRight, bottomLeft);
        // Odd rows start at column 1, even rows at 0, both in steps of two, which staggers the
        // dots; the sine varies their radius between 3.5 and 12.5 pixels.
        using (var dots = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(22), ImageFilter = SKImageFilter.CreateBlur(1.6f, 1.6f) })
            for (var row = 0; row < 22; row++)
                for (var column = row % 2; column < 15; column += 2)
                    canvas.DrawCircle(At(-Side + column * 0.5f, Top - row * 0.5f, Back), 8 + 4.5f * MathF.Sin(row * 1.3f + column * 2.1f), dots);
        Fill(canvas, SKShader.CreateRadialGradient(At(0, 6, Back), 300, [Cyan.WithAlpha(130), Cyan.WithAlpha(0)], SKShaderTileMode.Clamp), topLeft, topRight, bottomRight, bottomLeft);

        PaintSide(canvas, -Side);
        PaintSide(canvas, Side);
        Glow(canvas, Cyan, 6, topLeft, bottomLeft);
        Glow(canvas, Cyan, 6, topRight, bottomRight);
        // Comes last, so that its balls cover the lower ends of the walls and the glowing edges.
        PaintFloor(canvas);
    }

    /// <summary>A side pane, with the lights of the hall out of focus behind it.</summary>
    static void PaintSide(SKCanvas canvas, float x)
    {
        SKPoint far = At(x, Top, Back), near = At(x, Top, Front);
        Fill(canvas, Gradient(new SKPoint(far.X, 0), new SKPoint(near.X, 0), new SKColor(40, 124, 168), new SKColor(30, 50, 120), new SKColor(36, 20, 88)), far, near, At(x, 0, Front), At(x, 0, Back));
        // A fixed seed gives the same lights at each start, and a different one per side keeps the
        // panes from being mirror images.
        var random = new Random(x < 0 ? 4 : 6);
        SKColor[] lights = [new(255, 96, 190), new(255, 200, 70), new(120, 150, 255), new(90, 240, 220)];
        using var light = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f) };
        for (var i = 0; i < 26; i++)
        {
            light.Color = lights[random.Next(lights.Length)].WithAlpha((byte)random.Next(24, 80));
            canvas.DrawCircle(At(x, 2 + random.NextSingle() * 8, Back * 0.7f + random.NextSingle() * Front * 1.7f), 8 + random.NextSingle() * 16, light);
        }
    }

    /// <summary>The lowest balls, deep in the shade: what shows between those that can move.</summary>
    void PaintFloor(SKCanvas canvas)
    {
        Fill(canvas, SKShader.CreateColor(new SKColor(24, 14, 62)), At(-Side, 0, Back), At(Side, 0, Back), At(Side, 0, Front), At(-Side, 0, Front));
        var random = new Random(1);
        // Goes from back to front, so that nearer balls overlap farther ones; the last row may lie
        // just beyond the glass.
        for (var z = Back + 0.4f; z < Front + 0.5f; z += 0.5f)
            for (var x = -Side + 0.5f + random.NextSingle() * 0.3f; x < Side - 0.4f; x += 0.9f)
            {
                if (x < Cabinet.ChuteRight && z > Cabinet.ChuteBack)
                    continue;
                var (across, down, scale) = Lens.Project(new Vector3(x, 0.4f + random.NextSingle() * 0.5f, z));
                var half = scale * Cabinet.BallRadius * BallSprites.Reach;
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
        // Clear up to 0.55 of 860, or 473 pixels from the centre, then darker outward. The bottom
        // corners lie about 770 pixels out, so the full alpha of 130 is not reached.
        using (var vignette = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(360, 600), 860, [SKColors.Transparent, SKColors.Transparent, new SKColor(10, 4, 34, 130)], [0, 0.55f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(vignette);

        // What holds the glass: a post on each side, and below a chrome sill, a band of bulbs, the deck.
        float post = At(-Side, 0, Front).X, sill = At(0, 0.7f, Front).Y - 16;
        foreach (var outer in new[] { 0f, Lens.Width })
        {
            // Mirrors the post: the left edge, 0, gives post itself, the right edge gives Width -
            // post. This fits because Lens projects symmetrically about the picture's middle.
            var inner = MathF.Abs(outer - post);
            Fill(canvas, Gradient(new(outer, 0), new(inner, 0), new SKColor(51, 32, 138), new SKColor(122, 77, 255), new SKColor(74, 43, 181), new SKColor(27, 14, 77)),
                new(outer, 0), new(inner, 0), new(inner, Lens.Height), new(outer, Lens.Height));
        }
        // Painted after the posts, to cover their lower ends; the sill in turn covers the deck's
        // upper 26 pixels.
        Fill(canvas, Gradient(new(0, sill), new(0, Lens.Height), new SKColor(74, 43, 181), new SKColor(51, 32, 138), new SKColor(27, 14, 77)),
            new(0, sill), new(Lens.Width, sill), new(Lens.Width, Lens.Height), new(0, Lens.Height));
        Fill(canvas, Gradient(new(0, sill), new(0, sill + 26), new SKColor(240, 246, 255), new SKColor(120, 130, 160), new SKColor(44, 48, 76)),
            new(0, sill), new(Lens.Width, sill), new(Lens.Width, sill + 26), new(0, sill + 26));
        using var bulb = new SKPaint { IsAntialias = true, Color = new SKColor(255, 236, 170) };
        using var halo = new SKPaint { IsAntialias = true, Color = new SKColor(255, 180, 60, 150), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12) };
        // Twelve bulbs, at 30, 90 and so on to 690, which leaves 30 pixels at either end.
        for (var x = 30; x < Lens.Width; x += 60)
        {
            canvas.DrawCircle(x, sill + 62, 17, halo);
            canvas.DrawCircle(x, sill + 62, 9, bulb);
        }
    }

    /// <summary>
    /// The corners must follow each other around the area, since they are joined in this order and
    /// closed.
    /// </summary>
    static void Fill(SKCanvas canvas, SKShader shader, params ReadOnlySpan<SKPoint> corners)
    {
        using var area = Outline.Area(corners);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(area, paint);
    }

    /// <summary>A lit edge: white in the middle, with its light spilling around it.</summary>
    static void Glow(SKCanvas canvas, SKColor color, float width, params ReadOnlySpan<SKPoint> points)
    {
        using var line = Outline.Line(points);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        // From widest and faintest to narrowest and strongest: a width of 6 gives strokes of 54,
        // 24 and 12 pixels, blurred by 18, 8 and 4, before the sharp core of 6.
        foreach (var (spread, alpha) in new[] { (9f, (byte)40), (4f, (byte)70), (2f, (byte)110) })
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

    /// <summary>
    /// With Premul, whatever the method leaves unpainted stays transparent. The snapshot is turned
    /// into a raster image before the surface is disposed.
    /// </summary>
    static SKImage Paint(SKAlphaType alpha, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Lens.Width, Lens.Height, SKColorType.Bgra8888, alpha));
        paint(surface.Canvas);
        return surface.Snapshot().ToRasterImage(true);
    }

    static SKPoint At(float x, float y, float z)
    {
        (var across, var down, _) = Lens.Project(new Vector3(x, y, z));
        return new SKPoint(across, down);
    }

    /// <summary>
    /// Without positions the colours are spread evenly, so the second of three sits halfway; beyond
    /// both ends the end colours go on.
    /// </summary>
    static SKShader Gradient(SKPoint from, SKPoint to, params SKColor[] colors) => SKShader.CreateLinearGradient(from, to, colors, SKShaderTileMode.Clamp);
}
