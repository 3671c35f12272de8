/*
 * Draws the claw and its gantry onto the camera's canvas, placed by Lens.Project. The bounds
 * methods tell Camera which area to renew, and AddParts hands it the hub and fingers as separate
 * things whose drawing waits until they are sorted by distance. Hub and gantry are drawn on a
 * canvas moved and scaled to cabinet units, with y downwards, while fingers are computed in
 * pixels. The two paints are shared, so each method sets the colour and width it needs, and Fill
 * clears its shader again.
 */
using System.Numerics;
using SkiaSharp;

namespace Practice.Machines;

/// <summary>Draws the claw with its golden dome, its cable and trolley, and the lamp in its palm that shows where it will come down.</summary>
sealed class ClawPainter(SKCanvas canvas) : IDisposable
{
    /// <summary>How far the glow around a lit ball goes, in ball radii.</summary>
    public const float GlowReach = 1.5f;

    /// <summary>
    /// Must stay above Chrome and Rail: static fields are set in the order written, and those
    /// tables would otherwise copy an empty colour.
    /// </summary>
    static readonly SKColor Ink = new(26, 11, 69);
    /// <summary>
    /// 19 points from hinge to tip. DrawFinger uses the same index for these widths and for the
    /// projected points.
    /// </summary>
    static readonly (Vector2 Point, float Width)[] FingerCurve = Curve();

    /// <summary>Polished metal as bands along a finger: how wide, how far from its middle towards the light, and the colour.</summary>
    static readonly (float Width, float Shift, SKColor Color)[] Chrome =
    [
        (1, 0, Ink), (0.80f, 0, new(96, 100, 148)), (0.62f, 0.06f, new(178, 184, 218)),
        (0.42f, 0.10f, new(232, 236, 250)), (0.16f, 0.16f, SKColors.White), (0.09f, -0.26f, new(150, 224, 246)),
    ];

    /// <summary>
    /// Painted over the chrome from wide to narrow. The first width is above 1, so the cap stands
    /// out beyond the metal.
    /// </summary>
    static readonly (float Width, float Shift, SKColor Color)[] Rubber = [(1.2f, 0, new(90, 6, 40)), (0.95f, 0, new(226, 40, 76)), (0.3f, 0.15f, new(255, 160, 160))];

    static readonly SKColor[] Steel = [new(74, 78, 122), new(190, 198, 226), new(252, 254, 255), new(158, 164, 200), new(98, 102, 146), new(210, 216, 238), new(60, 62, 104)];
    static readonly SKColor[] Red = [new(122, 8, 40), new(226, 40, 76), new(255, 138, 150), new(214, 30, 66), new(150, 14, 48), new(222, 52, 88), new(98, 6, 36)];
    static readonly SKColor[] Gold = [new(255, 252, 214), new(255, 224, 84), new(255, 176, 22), new(214, 104, 4), new(140, 58, 4)];
    static readonly SKColor[] Glow = [new(255, 236, 150, 0), new(255, 236, 150, 60), new(255, 226, 120, 200), new(255, 220, 100, 60), new(255, 220, 100, 0)];
    /// <summary>
    /// One position for each of the seven colours in Steel and Red; a gradient needs both lists
    /// equally long.
    /// </summary>
    static readonly float[] Stops = [0, 0.16f, 0.3f, 0.5f, 0.7f, 0.87f, 1];

    /// <summary>
    /// Tops are measured from the trolley's projected point, negative upwards. Outline, body and
    /// highlight are painted over one another in this order.
    /// </summary>
    static readonly (float Top, float Height, SKColor Color)[] Rail = [(-0.64f, 0.36f, Ink), (-0.61f, 0.30f, new(98, 102, 146)), (-0.61f, 0.10f, new(226, 232, 250))];

    readonly SKPaint stroke = new() { IsAntialias = true, IsStroke = true };
    readonly SKPaint fill = new() { IsAntialias = true };

    /// <summary>
    /// Leaves the canvas alone, since Camera created it and disposes it.
    /// </summary>
    public void Dispose()
    {
        stroke.Dispose();
        fill.Dispose();
    }

    /// <summary>The part of the picture that the claw, its cable and its lamp's beam may touch.</summary>
    public static SKRect Bounds(Claw claw)
    {
        Vector3 hub = claw.Hub.Position;
        var (x, y, scale) = Lens.Project(hub);
        // Camera redraws only inside reported areas, so anything painted beyond this rectangle
        // would be cut off or leave traces. It starts at the picture's top edge to take in the
        // cable.
        return new SKRect(x - 1.9f * scale, 0, x + 1.9f * scale, y + 3.6f * scale);
    }

    public static SKRect GantryBounds(Claw claw)
    {
        (_, var y, var scale) = Lens.Project(claw.TrolleyPosition);
        // Full width because the rail crosses the whole picture. One unit above and 0.1 below
        // cover the trolley, which reaches from -0.8 to 0.02, with its outline.
        return new SKRect(0, y - scale, Lens.Width, y + 0.1f * scale);
    }

    /// <summary>The claw's parts, each at its own distance, so that balls can hide what has dug in behind them.</summary>
    public void AddParts(Claw claw, SKRect bounds, List<Thing> things)
    {
        Vector3 hub = claw.Hub.Position;
        things.Add(new Thing(Lens.Distance(hub), bounds, () => DrawHub(claw)));
        foreach (var finger in claw.Fingers)
        {
            // The curve lies flat in the finger's own plane, so z is 0 until the body's
            // orientation turns it into the cabinet.
            Vector3[] curve = [.. FingerCurve.Select(bend => (Vector3)finger.Position + Vector3.Transform(new Vector3(bend.Point, 0), finger.Orientation))];
            // One distance has to stand for the whole finger. Index 19 * 2 / 3 = 12 is the lower
            // bend, near where it meets the balls.
            things.Add(new Thing(Lens.Distance(curve[curve.Length * 2 / 3]), bounds, () => DrawFinger(curve)));
        }
    }

    /// <summary>A bent band of metal, broad at the elbow and narrow at the tip, with a red rubber cap that spares the balls.</summary>
    void DrawFinger(Vector3[] curve)
    {
        // The cap takes the last four points, 15 to 18.
        int count = curve.Length, cap = count - 4;
        Span<SKPoint> middle = stackalloc SKPoint[count], across = stackalloc SKPoint[count];
        for (var i = 0; i < count; i++)
        {
            (var x, var y, _) = Lens.Project(curve[i]);
            middle[i] = new SKPoint(x, y);
        }
        for (var i = 0; i < count; i++)
        {
            // The direction at a point comes from its two neighbours; at either end the point
            // itself replaces the missing one.
            var along = middle[Math.Min(i + 1, count - 1)] - middle[Math.Max(i - 1, 0)];
            // Half the width in pixels, divided by the length of the direction so that the vector
            // below gets exactly that size. The minimum prevents division by zero when the finger
            // points at the lens.
            var half = FingerCurve[i].Width / 2 * Lens.Project(curve[i]).Scale / MathF.Max(along.Length, 0.01f);
            // The direction turned by a right angle: from the middle to the band's edge.
            across[i] = new SKPoint(-along.Y * half, along.X * half);
        }
        foreach ((var width, var shift, var color) in Chrome)
            DrawBand(middle, across, width, shift, color);
        foreach ((var width, var shift, var color) in Rubber)
            DrawBand(middle[cap..], across[cap..], width, shift, color);
    }

    void DrawBand(ReadOnlySpan<SKPoint> middle, ReadOnlySpan<SKPoint> across, float width, float shift, SKColor color)
    {
        // The light comes from the upper left, whichever way the finger bends.
        var lit = shift * across[0].Length;
        // Down one side and back up the other, filled from both ends at once, so the points form a
        // closed outline without crossing over. 19 points give 38.
        Span<SKPoint> outline = stackalloc SKPoint[middle.Length * 2];
        for (var i = 0; i < middle.Length; i++)
        {
            outline[i] = new SKPoint(middle[i].X - lit + across[i].X * width, middle[i].Y - lit + across[i].Y * width);
            outline[^(i + 1)] = new SKPoint(middle[i].X - lit - across[i].X * width, middle[i].Y - lit - across[i].Y * width);
        }
        using var band = Outline.Area(outline);
        fill.Color = color;
        canvas.DrawPath(band, fill);
        // Rounds off the end with a circle as wide as the band.
        canvas.DrawCircle(middle[^1].X - lit, middle[^1].Y - lit, across[^1].Length * width, fill);
    }

    void DrawHub(Claw claw)
    {
        // The cable ends 0.2 above the hub's cylinder. This second projected point also shows how
        // far the hub leans in the picture.
        Vector3 hub = claw.Hub.Position, up = Vector3.Transform(Vector3.UnitY, claw.Hub.Orientation);
        (var topX, var topY, _) = Lens.Project(hub + up * (Claw.HubHeight / 2 + 0.2f));
        var (x, y, scale) = Lens.Project(hub);
        (var trolleyX, var trolleyY, _) = Lens.Project(claw.TrolleyPosition);

        // Dark edge, metal and highlight, each narrower than the last. Drawn before the canvas is
        // moved, because both ends are in picture coordinates.
        foreach ((var width, var color) in new[] { (0.17f, Ink), (0.11f, new SKColor(104, 108, 150)), (0.045f, new SKColor(222, 228, 246)) })
        {
            stroke.StrokeWidth = width * scale;
            stroke.Color = color;
            canvas.DrawLine(trolleyX, trolleyY, topX, topY, stroke);
        }

        canvas.Save();
        canvas.Translate(x, y);
        // 0 when the hub hangs upright, positive to the right: a top 10 pixels to the right and
        // 100 above gives about 0.1 radians. The parts below then need no tilt of their own.
        canvas.RotateRadians(MathF.Atan2(topX - x, y - topY));
        canvas.Scale(scale);
        var roundness = Lens.Roundness(hub);
        // Comes first, so that the hub's body covers the beam's upper end.
        if (claw.IsOpen)
            DrawBeam(hub.Y);
        DrawCylinder(0.64f, 0.24f, 0.46f, roundness, Steel);
        DrawCylinder(0.56f, -0.02f, 0.26f, roundness, Red);
        fill.Color = new SKColor(255, 240, 122);
        for (var bulb = -2; bulb <= 2; bulb++)
        {
            // Spreads five bulbs from -1.1 to 1.1 radians around the front of the red ring. The
            // roundness flattens their circle just as it flattens the ring.
            var (side, front) = MathF.SinCos(bulb * 0.55f);
            canvas.DrawCircle(0.55f * side, 0.12f + 0.55f * roundness * front, 0.05f, fill);
        }
        DrawDome(0.57f, -0.04f, roundness);
        canvas.Restore();
    }

    /// <summary>The lamp's light in the air between the palm and the balls.</summary>
    void DrawBeam(float height)
    {
        // The beam ends at a height of 2 above the floor. A hub at 8 gets a length of 6; below 3
        // there is too little room and none is drawn.
        var length = height - 2;
        if (length < 1)
            return;
        // One in the other, so that its edges are soft.
        foreach (var width in new[] { 1, 0.78f, 0.56f })
        {
            // Widens from 0.3 to 0.62 on each side. Where the three shapes overlap their faint
            // light adds up, so the middle is brightest.
            using var beam = Outline.Area(new(-0.3f * width, 0.5f), new(0.3f * width, 0.5f), new(0.62f * width, length), new(-0.62f * width, length));
            Fill(beam, SKShader.CreateLinearGradient(new(0, 0.5f), new(0, length), [new SKColor(255, 246, 200, 40), new SKColor(255, 246, 200, 0)], SKShaderTileMode.Clamp));
        }
    }

    /// <summary>The lamp's light on the ball that the claw would bring, brightest along the ball's edge.</summary>
    public void DrawGlow(SKRect bounds)
    {
        // The brightest stop, 0.66 of a glow that reaches 1.5 ball radii, falls at 0.99 radii,
        // right on the ball's edge.
        using var light = SKShader.CreateRadialGradient(new(bounds.MidX, bounds.MidY), bounds.Width / 2, Glow, [0, 0.5f, 0.66f, 0.8f, 1], SKShaderTileMode.Clamp);
        // Screen can only brighten what is below, so the ball's colour shows through.
        using var glow = new SKPaint { Shader = light, BlendMode = SKBlendMode.Screen };
        canvas.DrawRect(bounds, glow);
    }

    void DrawDome(float radius, float bottom, float roundness)
    {
        float bow = radius * roundness, top = bottom - 0.62f;
        using var builder = new SKPathBuilder();
        builder.MoveTo(-radius, bottom);
        builder.CubicTo(-radius, top + 0.12f, -radius * 0.6f, top, 0, top);
        builder.CubicTo(radius * 0.6f, top, radius, top + 0.12f, radius, bottom);
        // Continues from the right end along the front half of the base ellipse to the left end;
        // the half behind stays hidden.
        builder.ArcTo(new SKRect(-radius, bottom - bow, radius, bottom + bow), 0, 180, false);
        builder.Close();
        using var dome = builder.Detach();
        Fill(dome, SKShader.CreateRadialGradient(new(-0.16f, -0.30f), 0.86f, Gold, [0, 0.22f, 0.52f, 0.82f, 1], SKShaderTileMode.Clamp));
        DrawEdge(dome);
        canvas.Save();
        // Turns about the highlight's own centre, so it tilts without moving.
        canvas.RotateDegrees(-28, -0.24f, -0.38f);
        fill.Color = SKColors.White;
        canvas.DrawOval(-0.24f, -0.38f, 0.15f, 0.065f, fill);
        canvas.Restore();
    }

    /// <summary>An upright cylinder seen from above, in units of the cabinet.</summary>
    void DrawCylinder(float radius, float top, float bottom, float roundness, SKColor[] colors)
    {
        var bow = radius * roundness;
        using var builder = new SKPathBuilder();
        builder.AddOval(new SKRect(-radius, top - bow, radius, top + bow));
        // Detach also empties the builder, so the body below starts as a new shape.
        using var lid = builder.Detach();
        // The back half of the upper ellipse, joined to the front half of the lower one. The
        // outline includes the lid's area, hence the lid is painted after the body.
        builder.ArcTo(new SKRect(-radius, top - bow, radius, top + bow), 180, 180, true);
        builder.ArcTo(new SKRect(-radius, bottom - bow, radius, bottom + bow), 0, 180, false);
        builder.Close();
        using var body = builder.Detach();
        Fill(body, SKShader.CreateLinearGradient(new(-radius, 0), new(radius, 0), colors, Stops, SKShaderTileMode.Clamp));
        Fill(lid, SKShader.CreateLinearGradient(new(0, top - bow), new(0, top + bow), [colors[3], colors[2]], SKShaderTileMode.Clamp));
        DrawEdge(body);
    }

    /// <summary>
    /// Takes over the shader and disposes it, so callers can create one in the call itself.
    /// </summary>
    void Fill(SKPath path, SKShader shader)
    {
        using (shader)
        {
            // The paint's alpha also dims a shader, so it must be opaque whatever colour was used
            // before.
            fill.Color = SKColors.Black;
            fill.Shader = shader;
            canvas.DrawPath(path, fill);
            // Otherwise the next plain fill would still paint with this shader, which is about to
            // be disposed.
            fill.Shader = null;
        }
    }

    void DrawEdge(SKPath path)
    {
        // In cabinet units: the canvas must already be scaled, and the line grows with the machine
        // in the picture.
        stroke.StrokeWidth = 0.035f;
        stroke.Color = Ink;
        canvas.DrawPath(path, stroke);
    }

    /// <summary>The beam that runs to the front and back, and on it the trolley that runs left and right.</summary>
    public void DrawGantry(Claw claw)
    {
        var (x, y, scale) = Lens.Project(claw.TrolleyPosition);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        foreach ((var top, var height, var color) in Rail)
        {
            fill.Color = color;
            // Undoes the shift and scale, so that the rail begins at the picture's left edge and
            // spans its width wherever the trolley is.
            canvas.DrawRect(-x / scale, top, Lens.Width / scale, height, fill);
        }
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRoundRect(new SKRect(-0.85f, -0.8f, 0.85f, 0.02f), 0.18f));
        using var trolley = builder.Detach();
        Fill(trolley, SKShader.CreateLinearGradient(new(0, -0.8f), new(0, 0), [new(160, 124, 255), new(92, 56, 216), new(52, 32, 140)], SKShaderTileMode.Clamp));
        DrawEdge(trolley);
        fill.Color = new SKColor(255, 224, 84);
        for (var bulb = -2; bulb <= 2; bulb++)
            canvas.DrawCircle(bulb * 0.3f, -0.36f, 0.06f, fill);
        canvas.Restore();
    }

    /// <summary>The finger's bends, rounded, relative to the finger's middle, and how broad the finger is there.</summary>
    static (Vector2, float)[] Curve()
    {
        const int parts = 6;
        Vector2[] bends = [.. Claw.FingerLine.Select(bend => new Vector2(bend.Out, bend.Up) - new Vector2(Claw.FingerMiddle.X, Claw.FingerMiddle.Y))];
        // One width for each point of Claw.FingerLine, so a new bend there needs one here.
        float[] widths = [0.26f, 0.38f, 0.30f, 0.17f];
        var curve = new List<(Vector2, float)>();
        for (var i = 0; i < bends.Length - 1; i++)
        {
            // The first and last stretch lack an outer neighbour, so their own end point is used
            // twice.
            Vector2 before = bends[Math.Max(0, i - 1)], after = bends[Math.Min(bends.Length - 1, i + 2)];
            for (var part = 0; part < parts; part++)
                curve.Add((Spline(before, bends[i], bends[i + 1], after, part / (float)parts), float.Lerp(widths[i], widths[i + 1], part / (float)parts)));
        }
        // Each stretch stops at 5/6 to avoid doubling the next one's start, so the tip is added
        // here: 3 * 6 + 1 = 19 points.
        return [.. curve, (bends[^1], widths[^1])];
    }

    /// <summary>
    /// A Catmull-Rom spline: it is at b for t = 0 and at c for t = 1, so the drawn finger passes
    /// through the same bends as the capsules; a and d only shape the curve.
    /// </summary>
    static Vector2 Spline(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
