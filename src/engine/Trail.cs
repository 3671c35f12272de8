/*
 * Records where its object was in each late frame and draws those places as one tapering ribbon,
 * clear at the oldest and in full colour at the newest. Places are kept in world coordinates, so
 * the ribbon stays behind while the object moves on. Reach and Draw both turn them into the
 * rectangle's units through InUnits, and must agree on the ribbon's width.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A ribbon of light behind a moving object: as wide as its rectangle is high, thinner and fainter the older it is.</summary>
public sealed class Trail : Graphic
{
    // Places in the world, the oldest first.
    readonly List<(Vector2 Place, double Time)> way = [];

    public Trail() => TakesTouches = false;

    /// <summary>How long a place is remembered.</summary>
    public float Seconds { get; set; } = 0.25f;

    /// <summary>
    /// Otherwise a ribbon would stretch from where the object was before it was disabled.
    /// </summary>
    protected override void OnEnable() => way.Clear();

    protected override void OnLateFrame()
    {
        var place = Transform.Position;
        way.Add((new Vector2(place.X, place.Y), Clock.GameNow));
        way.RemoveAll(one => one.Time < Clock.GameNow - Seconds);
        Redraw();
    }

    protected internal override Padding Reach
    {
        get
        {
            var rect = Transform.Rect;
            // Starting from the rectangle itself keeps the padding from going below zero.
            var (min, max) = (Vector2.Zero, rect.Size);
            foreach (var (place, _) in way)
            {
                var at = InUnits(place, rect);
                (min, max) = (Vector2.Min(min, at - new Vector2(rect.Height / 2)), Vector2.Max(max, at + new Vector2(rect.Height / 2)));
            }

            return new Padding(-min.X, -min.Y, max.X - rect.Width, max.Y - rect.Height);
        }
    }

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        if (way.Count < 2)
            return;
        var own = Transform.Rect;
        var places = way.ConvertAll(one => InUnits(one.Place, own));
        var left = new List<SKPoint>();
        var right = new List<SKPoint>();
        for (var i = 1; i < places.Count; i++)
        {
            var step = places[i] - places[i - 1];
            // A step shorter than 0.1 has no reliable direction, and normalizing a zero one gives
            // NaN.
            if (step.LengthSquared() < 0.01f)
                continue;
            // Half the width, growing towards the head: with height 20 and 5 places, i = 2 gives
            // 10 * 2 / 4 = 5 to each side.
            var aside = Vector2.Normalize(new Vector2(-step.Y, step.X)) * own.Height / 2 * i / (places.Count - 1);
            left.Add(Point(places[i] + aside));
            right.Add(Point(places[i] - aside));
        }

        if (left.Count == 0)
            return;
        var (tail, head) = (Point(places[0]), Point(places[^1]));
        using var ribbon = new SKPathBuilder();
        ribbon.MoveTo(tail);
        foreach (var point in left)
            ribbon.LineTo(point);
        // Back along the other side, from head to tail, so that the outline does not cross itself.
        for (var i = right.Count - 1; i >= 0; i--)
            ribbon.LineTo(right[i]);
        ribbon.Close();
        using var path = ribbon.Detach();
        using var fading = SKShader.CreateLinearGradient(tail, head, [DrawColor.WithAlpha(0), DrawColor], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fading };
        canvas.DrawPath(path, paint);
    }

    // From the upper left corner of the rectangle, as drawings count.
    Vector2 InUnits(Vector2 place, Rect rect)
    {
        var local = Transform.FromScreen(place);
        // Local y grows upwards and drawn y downwards: with YMax 10, a local y of 4 becomes 6.
        return new Vector2(local.X - rect.XMin, rect.YMax - local.Y);
    }

    static SKPoint Point(Vector2 at) => new(at.X, at.Y);
}
