/*
 * Play puts the object back at its original place and builds an endless sequence of moves around
 * it, each relative to that place and not to the point before.
 */
namespace Game.Ui;

/// <summary>Moves its object from point to point and back the same way, without end.</summary>
public sealed class AnimatedPath : AnimatedView
{
    Vector2 originalPos;

    /// <summary>As seen from the object's place.</summary>
    public IReadOnlyList<Vector2> Waypoints { get; set; } = [new(-20, 10), new(0, 20), new(0, -20)];

    public float SegmentDuration { get; set; } = 0.5f;

    public Ease Ease { get; set; } = Ease.Linear;

    public float SpeedVariance { get; set; } = 0.1f;

    public float MaxStartDelay { get; set; } = 0.15f;

    protected override void OnCreate() => originalPos = Transform.AnchoredPosition;

    protected override Tween? Play()
    {
        if (Waypoints.Count == 0)
            return null;
        Rest();
        // Drawn once for each Play, so all segments take equally long.
        var seconds = SegmentDuration * Vary(SpeedVariance);
        // The last point isn't visited twice: A, B, C gives B, A and the origin as the way back,
        // six moves a round.
        var wayBack = Waypoints.Reverse().Skip(1).Append(Vector2.Zero);
        return Tween.Sequence(
            path =>
            {
                foreach (var point in Waypoints.Concat(wayBack))
                    path.Append(() => Transform.MoveTo(originalPos + point, seconds, new() { Ease = Ease }));
            },
            new() { Delay = MaxStartDelay * Random.Shared.NextSingle(), Loops = -1, Owner = this });
    }

    protected override void Rest() => Transform.AnchoredPosition = originalPos;
}
