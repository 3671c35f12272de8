/*
 * Moves its object round a closed path and rocks it to and fro while the component is enabled.
 */
namespace Game.Match;

/// <summary>A magnifying glass that looks around for as long as it is seen.</summary>
public sealed class MagnifyingGlassSearch : Component
{
    /// <summary>
    /// The last point is the starting point, so the path closes; its four legs take 2.8 seconds.
    /// </summary>
    static readonly (float X, float Y, float Seconds)[] way = [(25, 15, 0.6f), (-5, -10, 0.7f), (20, -25, 0.8f), (0, 0, 0.7f)];

    Tween? sequence;

    protected override void OnEnable()
    {
        // Disabling may stop the glass halfway, so each run starts from rest.
        Transform.AnchoredPosition = Vector2.Zero;
        Transform.LocalAngles = Vector3.Zero;
        sequence = Tween.Sequence(search =>
        {
            foreach (var (x, y, seconds) in way)
                search.Append(() => Transform.MoveTo(new(x, y), seconds, new() { Ease = Ease.InOutSine }));
            search.Join(() => Transform.TurnTo(15, 0.5f, new() { Ease = Ease.InOutSine, Loops = 8, LoopKind = LoopKind.BackAndForth }));
        }, new() { Loops = -1, Owner = this });
    }

    protected override void OnDisable() => sequence?.Stop();
}
