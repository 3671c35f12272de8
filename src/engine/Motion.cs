/*
 * Builds tweens for fading, scaling, moving, turning and shaking from two actions: one that notes
 * the start value and one that applies the progress t. Simple changes go through To, shakes
 * through Shake, and turns and paths directly to Start, which hands them all to Tween.Start. The
 * two actions share captured variables, so the first must have run before the second. Paths and
 * shakes work out their points at the call, before the tween begins.
 */
using System.Numerics;

namespace Engine;

/// <summary>Short forms of tweens. Each reads its start value when it starts, and its target is the object it is called on.</summary>
public static class Motion
{
    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds, TweenOptions? options = null) =>
        To(group, () => group.Alpha, alpha, v => group.Alpha = v, seconds, options);

    /// <summary>
    /// Only the alpha is tweened and it is put into the colour of the moment, so a change of hue on
    /// the way is kept.
    /// </summary>
    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds, TweenOptions? options = null) =>
        To(graphic, () => graphic.Color.A, alpha, v => graphic.Color = graphic.Color.WithAlpha(v), seconds, options);

    public static Tween ScaleTo(this RectTransform rect, float scale, float seconds, TweenOptions? options = null) =>
        rect.ScaleTo(new Vector2(scale), seconds, options);

    /// <summary>
    /// Z is read anew at each write and stays as it is.
    /// </summary>
    public static Tween ScaleTo(this RectTransform rect, Vector2 scale, float seconds, TweenOptions? options = null) =>
        To(rect, () => new Vector2(rect.LocalScale.X, rect.LocalScale.Y), scale, v => rect.LocalScale = new Vector3(v, rect.LocalScale.Z), seconds, options);

    /// <summary>Moves the anchored position.</summary>
    public static Tween MoveTo(this RectTransform rect, Vector2 position, float seconds, TweenOptions? options = null) =>
        To(rect, () => rect.AnchoredPosition, position, v => rect.AnchoredPosition = v, seconds, options);

    /// <summary>
    /// Only Y is replaced, so something else may move X at the same time.
    /// </summary>
    public static Tween MoveYTo(this RectTransform rect, float y, float seconds, TweenOptions? options = null) =>
        To(rect, () => rect.AnchoredPosition.Y, y, v => rect.AnchoredPosition = rect.AnchoredPosition with { Y = v }, seconds, options);

    public static Tween SizeTo(this RectTransform rect, Vector2 sizeDelta, float seconds, TweenOptions? options = null) =>
        To(rect, () => rect.SizeDelta, sizeDelta, v => rect.SizeDelta = v, seconds, options);

    /// <summary>Turns to an angle in degrees, the shortest way.</summary>
    public static Tween TurnTo(this RectTransform rect, float angle, float seconds, TweenOptions? options = null)
    {
        float from = 0, way = 0;
        return Start(rect, () =>
        {
            from = rect.LocalAngles.Z;
            // The remainder lies between -180 and 180: from 350 to 10 the difference of -340
            // becomes 20, and the turn runs on to 370 instead of back through 180.
            way = MathF.IEEERemainder(angle - from, 360);
        }, t => Turn(rect, from + way * t), seconds, options);
    }

    /// <summary>
    /// The degrees are not reduced, so 720 makes two full turns and a negative value turns the
    /// other way.
    /// </summary>
    public static Tween TurnBy(this RectTransform rect, float degrees, float seconds, TweenOptions? options = null)
    {
        var from = 0f;
        return Start(rect, () => from = rect.LocalAngles.Z, t => Turn(rect, from + degrees * t), seconds, options);
    }

    /// <summary>
    /// Moves through places of the world on a smooth curve, at an even speed but for the easing. The first one is where it starts.
    /// </summary>
    public static Tween PathTo(this RectTransform rect, IReadOnlyList<Vector2> places, float seconds, TweenOptions? options = null)
    {
        // Needs at least two places, since Curve extends the way from its first and last pairs.
        var way = Curve(places);
        // Distance covered up to each point of the curve, never falling, with 0 at the first; it
        // turns an even progress into an even speed.
        var lengths = new float[way.Length];
        for (var i = 1; i < way.Length; i++)
            lengths[i] = lengths[i - 1] + Vector2.Distance(way[i - 1], way[i]);
        return Start(rect, () => { }, t =>
        {
            // Clamped, so an easing that overshoots stops at the ends of the way.
            var gone = Math.Clamp(t, 0, 1) * lengths[^1];
            // The first point at or beyond the distance. The lower limit of 1 leaves a forerunner
            // to start from when nothing has been covered yet.
            var next = Math.Clamp(Array.FindIndex(lengths, length => length >= gone), 1, way.Length - 1);
            var step = lengths[next] - lengths[next - 1];
            // With lengths 0, 10 and 30, a distance of 15 lies a quarter of the way from the
            // second point to the third. Places that coincide give a step of 0, which must not be
            // divided by.
            rect.Position = new Vector3(Vector2.Lerp(way[next - 1], way[next], step > 0 ? (gone - lengths[next - 1]) / step : 1), 0);
        }, seconds, options);
    }

    /// <summary>Shakes the place: <paramref name="vibrato"/> swings a second, each turned by up to <paramref name="randomness"/> degrees, fading out.</summary>
    public static Tween ShakePosition(this RectTransform rect, float seconds, float strength, int vibrato = 10, float randomness = 90, TweenOptions? options = null)
    {
        var rest = Vector2.Zero;
        return Shake(rect, () => rest = rect.AnchoredPosition, v => rect.AnchoredPosition = rest + v, seconds, strength, vibrato, randomness, options);
    }

    public static Tween ShakeTurn(this RectTransform rect, float seconds, float degrees, int vibrato = 10, float randomness = 90, TweenOptions? options = null)
    {
        var rest = 0f;
        // A turn has one dimension, so only the X part of each swing is used, in degrees.
        return Shake(rect, () => rest = rect.LocalAngles.Z, v => Turn(rect, rest + v.X), seconds, degrees, vibrato, randomness, options);
    }

    public static Tween ShakeScale(this RectTransform rect, float seconds, float strength, int vibrato = 10, float randomness = 90, TweenOptions? options = null)
    {
        var rest = Vector3.One;
        return Shake(rect, () => rest = rect.LocalScale, v => rect.LocalScale = rest + new Vector3(v, 0), seconds, strength, vibrato, randomness, options);
    }

    // Catmull-Rom: each place is passed in the direction from its forerunner to its follower.
    static Vector2[] Curve(IReadOnlyList<Vector2> places)
    {
        const int Steps = 24;
        var way = new Vector2[(places.Count - 1) * Steps + 1];
        for (var i = 0; i < way.Length; i++)
        {
            // Three places give 49 points. The last, 48, would begin a third stretch that does not
            // exist; held at the second, it gets t = 1 and so falls on the last place.
            var part = Math.Min(i / Steps, places.Count - 2);
            var t = (float)(i - part * Steps) / Steps;
            var (a, b, c, d) = (Place(part - 1), Place(part), Place(part + 1), Place(part + 2));
            // Gives b at t = 0 and c at t = 1, so the curve goes through the places themselves and
            // neighbouring stretches meet.
            way[i] = 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
        }

        return way;

        // Beyond its ends the way goes straight on.
        Vector2 Place(int i) => i < 0 ? 2 * places[0] - places[1] : i >= places.Count ? 2 * places[^1] - places[^2] : places[i];
    }

    static void Turn(RectTransform rect, float angle) => rect.LocalAngles = rect.LocalAngles with { Z = angle };

    static Tween To(object target, Func<float> read, float to, Action<float> write, float seconds, TweenOptions? options)
    {
        var from = 0f;
        // Not clamped: a t above 1 goes past the target, as an overshooting easing needs.
        return Start(target, () => from = read(), t => write(from + (to - from) * t), seconds, options);
    }

    static Tween To(object target, Func<Vector2> read, Vector2 to, Action<Vector2> write, float seconds, TweenOptions? options)
    {
        var from = Vector2.Zero;
        return Start(target, () => from = read(), t => write(from + (to - from) * t), seconds, options);
    }

    static Tween Shake(RectTransform rect, Action begin, Action<Vector2> write, float seconds, float strength, int vibrato, float randomness, TweenOptions? options)
    {
        var swings = Math.Max(1, (int)(seconds * vibrato));
        // The first and last points stay zero, so a shake begins and ends at rest. A single swing
        // has no point between them and moves nothing.
        var points = new Vector2[swings + 1];
        var angle = Random.Shared.NextSingle() * 360;
        for (var i = 1; i < swings; i++)
        {
            // Each swing goes to about the opposite side; a randomness of 0 keeps them all on one
            // line.
            angle += 180 + (Random.Shared.NextSingle() * 2 - 1) * randomness;
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            // Fades evenly: with 5 swings and a strength of 10, the points lie 8, 6, 4 and 2 from
            // rest.
            points[i] = new Vector2(cos, sin) * strength * (1 - (float)i / swings);
        }

        return Start(rect, begin, t =>
        {
            var at = Math.Clamp(t, 0, 1) * swings;
            // At t = 1 the index would be the last point, which has no follower, so it is held one
            // lower.
            var i = Math.Min((int)at, swings - 1);
            write(Vector2.Lerp(points[i], points[i + 1], at - i));
        }, seconds, options);
    }

    /// <summary>
    /// The object becomes the target only if the options name none. It is set on a copy, so options
    /// that a caller uses for several tweens stay unchanged.
    /// </summary>
    static Tween Start(object target, Action begin, Action<float> apply, float seconds, TweenOptions? options) =>
        Tween.Start(seconds, begin, apply, (options ?? new TweenOptions()) is { Target: null } plain ? plain with { Target = target } : options);
}
