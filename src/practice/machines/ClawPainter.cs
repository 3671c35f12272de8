using System.Numerics;
using Jitter2.Dynamics;
using SkiaSharp;

namespace Practice.Machines;

/// <summary>Draws the chrome claw, its cable and trolley, and the shadow it throws on the balls.</summary>
sealed class ClawPainter(SKCanvas canvas) : IDisposable
{
    const float FingerWidth = 0.27f;
    const float ShadowReach = 1.8f;
    const int ShadowSide = 160;

    static readonly Vector2[] FingerCurve = Curve();
    static readonly SKImage Shadow = PaintShadow();
    /// <summary>Polished metal as bands along a finger: how wide, how far from its middle towards the light, and the colour.</summary>
    static readonly (float Width, float Shift, SKColor Color)[] Chrome =
    [
        (1, 0, new(30, 34, 60)), (0.84f, 0, new(92, 102, 132)), (0.62f, 0.08f, new(176, 187, 208)),
        (0.40f, 0.12f, new(226, 233, 244)), (0.16f, 0.18f, new(255, 255, 255)), (0.08f, -0.26f, new(150, 214, 236)),
    ];

    readonly SKPaint stroke = new() { IsAntialias = true, IsStroke = true, StrokeJoin = SKStrokeJoin.Round };
    readonly SKPaint fill = new() { IsAntialias = true };

    public void Dispose()
    {
        stroke.Dispose();
        fill.Dispose();
    }

    /// <summary>The part of the picture that the claw, its cable and its shadow may touch.</summary>
    public static SKRect Bounds(Claw claw)
    {
        Vector3 hub = claw.Hub.Position;
        (float x, _, float scale) = Lens.Project(hub);
        float reach = ShadowReach * 1.3f * scale;
        float bottom = Lens.Project(new Vector3(hub.X, 0, hub.Z + ShadowReach)).Y;
        return new SKRect(x - reach, 0, x + reach, bottom);
    }

    public static SKRect GantryBounds(Claw claw)
    {
        (_, float y, float scale) = Lens.Project(claw.TrolleyPosition);
        return new SKRect(0, y - scale, Lens.Width, y + 0.1f * scale);
    }

    /// <summary>The claw's parts, each at its own distance, so that balls can hide what has dug in behind them.</summary>
    public void AddParts(Claw claw, SKRect bounds, List<Thing> things)
    {
        Vector3 hub = claw.Hub.Position;
        things.Add(new Thing(Lens.Distance(hub), bounds, () => DrawHub(claw)));
        foreach (RigidBody finger in claw.Fingers)
        {
            Vector3[] curve = [.. FingerCurve.Select(point => (Vector3)finger.Position + Vector3.Transform(new Vector3(point, 0), finger.Orientation))];
            things.Add(new Thing(Lens.Distance(curve[curve.Length * 2 / 3]), bounds, () => DrawFinger(curve)));
        }
    }

    /// <summary>The part of the claw's shadow that falls on the ball at this place.</summary>
    public void DrawShadow(Claw claw, Vector3 ball)
    {
        Vector3 hub = claw.Hub.Position;
        float height = hub.Y - ball.Y;
        float reach = ShadowReach * (1 + 0.05f * height);
        // A ball between the fingers is lit from all sides.
        if (height < 2 || Vector2.Distance(new(hub.X, hub.Z), new(ball.X, ball.Z)) > reach + Cabinet.BallRadius) return;
        var surface = new Vector3(hub.X, ball.Y + 0.3f, hub.Z);
        (float x, float y, float scale) = Lens.Project(surface);
        float down = Lens.Project(surface + new Vector3(0, 0, reach)).Y - y;
        SKMatrix place = SKMatrix.CreateScaleTranslation(reach * scale * 2 / ShadowSide, down * 2 / ShadowSide, x - reach * scale, y - down);
        (float ballX, float ballY, float ballScale) = Lens.Project(ball);
        using SKShader shader = SKShader.CreateImage(Shadow, SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), place);
        fill.Shader = shader;
        canvas.DrawCircle(ballX, ballY, ballScale * Cabinet.BallRadius, fill);
        fill.Shader = null;
    }

    void DrawFinger(Vector3[] curve)
    {
        Span<SKPoint> points = stackalloc SKPoint[curve.Length];
        float scale = 0;
        for (int i = 0; i < curve.Length; i++)
        {
            (float x, float y, scale) = Lens.Project(curve[i]);
            points[i] = new SKPoint(x, y);
        }
        using SKPath path = Outline.Line(points);
        stroke.StrokeCap = SKStrokeCap.Round;
        float across = FingerWidth * scale;
        foreach ((float width, float shift, SKColor color) in Chrome)
        {
            stroke.StrokeWidth = width * across;
            stroke.Color = color;
            canvas.Translate(-shift * across, -shift * across);
            canvas.DrawPath(path, stroke);
            canvas.Translate(shift * across, shift * across);
        }
        DrawTip(points, across);
    }

    /// <summary>The rubber cap that keeps the balls from slipping and from being scratched.</summary>
    void DrawTip(ReadOnlySpan<SKPoint> finger, float across)
    {
        using SKPath tip = Outline.Line(finger[^2..]);
        foreach ((float width, SKColor color) in new[] { (1.12f, new SKColor(70, 6, 30)), (0.9f, new SKColor(208, 36, 64)), (0.3f, new SKColor(255, 138, 122)) })
        {
            stroke.StrokeWidth = width * across;
            stroke.Color = color;
            canvas.DrawPath(tip, stroke);
        }
    }

    void DrawHub(Claw claw)
    {
        Vector3 hub = claw.Hub.Position, up = Vector3.Transform(Vector3.UnitY, claw.Hub.Orientation);
        Vector3 top = hub + up * (Claw.HubHeight / 2);
        (float topX, float topY, float scale) = Lens.Project(top);
        (float x, float y, _) = Lens.Project(hub);
        (float trolleyX, float trolleyY, _) = Lens.Project(claw.TrolleyPosition);

        stroke.StrokeCap = SKStrokeCap.Butt;
        foreach ((float width, SKColor color) in new[] { (0.15f, new SKColor(24, 26, 44)), (0.10f, new SKColor(86, 92, 116)), (0.04f, new SKColor(206, 214, 230)) })
        {
            stroke.StrokeWidth = width * scale;
            stroke.Color = color;
            canvas.DrawLine(trolleyX, trolleyY, topX, topY, stroke);
        }

        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateRadians(MathF.Atan2(topX - x, y - topY));
        canvas.Scale(scale);
        DrawCylinder(0.20f, -0.72f, -0.40f, Steel);
        DrawCylinder(0.50f, -0.46f, 0.30f, Steel);
        DrawCylinder(0.505f, -0.22f, -0.06f, Red);
        fill.Color = new SKColor(255, 226, 110);
        foreach (float bulb in new[] { -0.36f, -0.13f, 0.13f, 0.36f }) canvas.DrawCircle(bulb, 0.01f - 0.3f * bulb * bulb, 0.045f, fill);
        DrawCylinder(0.62f, 0.26f, 0.50f, Steel);
        canvas.Restore();
    }

    static readonly SKColor[] Steel = [new(70, 78, 104), new(190, 200, 220), new(252, 254, 255), new(150, 160, 184), new(96, 104, 130), new(206, 214, 230), new(58, 64, 92)];
    static readonly SKColor[] Red = [new(110, 8, 34), new(224, 40, 70), new(255, 150, 160), new(200, 24, 56), new(140, 12, 40), new(220, 50, 80), new(90, 6, 28)];
    static readonly float[] Stops = [0, 0.16f, 0.3f, 0.5f, 0.7f, 0.87f, 1];

    /// <summary>An upright cylinder seen slightly from above, in units of the cabinet.</summary>
    void DrawCylinder(float radius, float top, float bottom, SKColor[] colors)
    {
        float bow = radius * 0.28f;
        using var builder = new SKPathBuilder();
        builder.ArcTo(new SKRect(-radius, top - bow, radius, top + bow), 180, 180, true);
        builder.ArcTo(new SKRect(-radius, bottom - bow, radius, bottom + bow), 0, 180, false);
        builder.Close();
        using SKPath path = builder.Detach();
        using SKShader side = SKShader.CreateLinearGradient(new SKPoint(-radius, 0), new SKPoint(radius, 0), colors, Stops, SKShaderTileMode.Clamp);
        fill.Shader = side;
        canvas.DrawPath(path, fill);
        using SKShader lid = SKShader.CreateLinearGradient(new SKPoint(0, top - bow), new SKPoint(0, top + bow), [colors[3], colors[2]], SKShaderTileMode.Clamp);
        fill.Shader = lid;
        canvas.DrawOval(0, top, radius, bow, fill);
        fill.Shader = null;
    }

    /// <summary>The beam that runs to the front and back, and on it the trolley that runs left and right.</summary>
    public void DrawGantry(Claw claw)
    {
        (float x, float y, float scale) = Lens.Project(claw.TrolleyPosition);
        fill.Color = new SKColor(30, 34, 56);
        canvas.DrawRect(0, y - 0.62f * scale, Lens.Width, 0.26f * scale, fill);
        fill.Color = new SKColor(150, 160, 184);
        canvas.DrawRect(0, y - 0.60f * scale, Lens.Width, 0.08f * scale, fill);
        fill.Color = new SKColor(46, 52, 82);
        canvas.DrawRoundRect(x - 0.8f * scale, y - 0.75f * scale, 1.6f * scale, 0.75f * scale, 0.12f * scale, 0.12f * scale, fill);
        fill.Color = new SKColor(84, 255, 154);
        canvas.DrawCircle(x - 0.5f * scale, y - 0.25f * scale, 0.07f * scale, fill);
        fill.Color = SKColors.Black;
    }

    /// <summary>The finger's bends, rounded, relative to the finger's middle.</summary>
    static Vector2[] Curve()
    {
        Vector2[] bends = [.. Claw.FingerLine.Select(bend => new Vector2(bend.Out, bend.Up) - new Vector2(Claw.FingerMiddle.X, Claw.FingerMiddle.Y))];
        var curve = new List<Vector2>();
        for (int i = 0; i < bends.Length - 1; i++)
        {
            Vector2 before = bends[Math.Max(0, i - 1)], after = bends[Math.Min(bends.Length - 1, i + 2)];
            for (int part = 0; part < 6; part++) curve.Add(Spline(before, bends[i], bends[i + 1], after, part / 6f));
        }
        return [.. curve, bends[^1]];
    }

    static Vector2 Spline(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);

    /// <summary>The claw as the lamp above it sees it: the hub and three fingers, with soft edges.</summary>
    static SKImage PaintShadow()
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(ShadowSide, ShadowSide, SKColorType.Bgra8888, SKAlphaType.Premul));
        float unit = ShadowSide / 2f / ShadowReach;
        surface.Canvas.Translate(ShadowSide / 2f, ShadowSide / 2f);
        surface.Canvas.Scale(unit);
        using var soft = new SKPaint { IsAntialias = true, Color = new SKColor(6, 4, 28, 120), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.28f), StrokeCap = SKStrokeCap.Round, StrokeWidth = 0.3f };
        surface.Canvas.DrawCircle(0, 0, 0.95f, soft);
        soft.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.12f);
        soft.Color = new SKColor(6, 4, 28, 150);
        surface.Canvas.DrawCircle(0, 0, 0.55f, soft);
        foreach (float azimuth in Claw.Azimuths) surface.Canvas.DrawLine(0, 0, MathF.Cos(azimuth) * 1.25f, MathF.Sin(azimuth) * 1.25f, soft);
        return surface.Snapshot().ToRasterImage(true);
    }
}
