using System.Numerics;
using SkiaSharp;

namespace Practice.Machines;

/// <summary>
/// Films one machine: draws what the lens sees into a picture of <see cref="Lens.Width"/> x <see cref="Lens.Height"/> BGRA pixels.
/// Only what has moved since the last picture is drawn anew, so a resting pit costs next to nothing.
/// </summary>
sealed class Camera : IDisposable
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly SKBitmap picture = new(new SKImageInfo(Lens.Width, Lens.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
    readonly SKCanvas canvas;
    readonly SKRegion changed = new();
    readonly Scenery scenery;
    readonly ClawPainter clawPainter;
    readonly List<Thing> things = [];
    readonly Dictionary<object, SeenThing> seen = [];
    bool hadTimecode;

    public Camera(Scenery scenery)
    {
        this.scenery = scenery;
        canvas = new SKCanvas(picture);
        clawPainter = new ClawPainter(canvas);
        changed.SetRect(new SKRectI(0, 0, Lens.Width, Lens.Height));
    }

    /// <summary>The picture taken last; the next <see cref="Film"/> overwrites it.</summary>
    public ReadOnlySpan<byte> Picture => picture.GetPixelSpan();

    /// <param name="machine">What is in front of the lens.</param>
    /// <param name="hasTimecode">With the time along the top edge, see <see cref="Timecode"/>.</param>
    public void Film(ClawSimulation machine, bool hasTimecode = false)
    {
        if (hadTimecode)
            changed.Op(Timecode.Area, SKRegionOperation.Union);
        things.Clear();
        Look(machine);
        if (!changed.IsEmpty)
            Draw();
        changed.SetEmpty();
        if (hadTimecode = hasTimecode)
            Timecode.Write(picture.GetPixelSpan());
    }

    public void Dispose()
    {
        clawPainter.Dispose();
        changed.Dispose();
        canvas.Dispose();
        picture.Dispose();
    }

    void Look(ClawSimulation machine)
    {
        var (claw, lit) = (machine.Claw, machine.Lit);
        foreach (var ball in machine.Pit.Balls)
        {
            Vector3 place = ball.Body.Position;
            var (x, y, scale) = Lens.Project(place);
            SKRect bounds = Around(BallSprites.Reach), glow = Around(ClawPainter.GlowReach);
            var sprite = scenery.Balls.Get(ball.Color, scale, ball == lit ? -1 : Shade(place, machine));
            Notice(ball, ball == lit ? glow : bounds, sprite);
            things.Add(new Thing(Lens.Distance(place), bounds, () => canvas.DrawImage(sprite, bounds, Smooth)));
            if (ball == lit)
                things.Add(new Thing(Lens.Distance(place) - 0.01f, glow, () => clawPainter.DrawGlow(glow)));

            SKRect Around(float reach)
            {
                var half = scale * Cabinet.BallRadius * reach;
                return new SKRect(x - half, y - half, x + half, y + half);
            }
        }
        things.Add(new Thing(Lens.Distance(new Vector3(Cabinet.ChuteRight, Cabinet.ChuteRim, Cabinet.ChuteBack)), scenery.ChuteBounds,
            () => canvas.DrawImage(scenery.Chute, scenery.ChuteBounds.Left, scenery.ChuteBounds.Top, SKSamplingOptions.Default)));
        SKRect gantry = ClawPainter.GantryBounds(claw), clawBounds = ClawPainter.Bounds(claw);
        Notice(clawPainter, gantry, null);
        Notice(claw, clawBounds, null, !claw.IsStill);
        things.Add(new Thing(float.MaxValue, gantry, () => clawPainter.DrawGantry(claw)));
        clawPainter.AddParts(claw, clawBounds, things);
    }

    /// <summary>Marks where a thing was and where it is, if it has moved by more than the eye can see.</summary>
    void Notice(object thing, SKRect bounds, SKImage? sprite, bool isAlive = false)
    {
        const float still = 0.15f;
        if (seen.TryGetValue(thing, out var before))
        {
            var old = before.Bounds;
            if (!isAlive && before.Sprite == sprite && MathF.Abs(old.Left - bounds.Left) < still && MathF.Abs(old.Top - bounds.Top) < still
                && MathF.Abs(old.Right - bounds.Right) < still && MathF.Abs(old.Bottom - bounds.Bottom) < still)
                return;
            changed.Op(SKRectI.Ceiling(old, true), SKRegionOperation.Union);
        }
        changed.Op(SKRectI.Ceiling(bounds, true), SKRegionOperation.Union);
        seen[thing] = new SeenThing(bounds, sprite);
    }

    void Draw()
    {
        things.Sort((one, other) => other.Distance.CompareTo(one.Distance));
        canvas.Save();
        canvas.ClipRegion(changed);
        canvas.DrawImage(scenery.Background, 0, 0, SKSamplingOptions.Default);
        foreach (var thing in things)
            if (!canvas.QuickReject(thing.Bounds))
                thing.Draw();
        canvas.DrawImage(scenery.Foreground, 0, 0, SKSamplingOptions.Default);
        canvas.Restore();
    }

    /// <summary>How dark a ball is: 1 deep under others, 0 in the open.</summary>
    static float Shade(Vector3 place, ClawSimulation machine)
    {
        float shade = 0;
        foreach (var other in machine.Pit.Balls)
        {
            var way = (Vector3)other.Body.Position - place;
            if (way.Y < 0.15f || way.Y > 2.5f)
                continue;
            var flat = new Vector2(way.X, way.Z).Length();
            if (flat < 1.25f)
                shade += MathF.Min(1, (way.Y - 0.15f) * 1.6f) * (1 - flat / 1.25f);
        }
        shade *= 0.45f;
        var up = (Vector3)machine.Claw.Hub.Position - place;
        // Balls between the fingers get light from all sides.
        if (up.Y < 2)
            return shade;
        return shade + 0.5f * MathF.Max(0, 1 - MathF.Abs(new Vector2(up.X, up.Z).Length() - 1.2f) / 0.6f);
    }

    readonly record struct SeenThing(SKRect Bounds, SKImage? Sprite);
}
