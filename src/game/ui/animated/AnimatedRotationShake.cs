/*
 * Shakes the angles of its object about those it had when it was created.
 */
namespace Game.Ui;

public sealed class AnimatedRotationShake : ShakingView
{
    Vector3 originalAngles;

    public AnimatedRotationShake() => Strength = 15;

    /// <summary>Off: once, each time the object is shown.</summary>
    public bool Repeatable { get; set; } = true;

    protected override void OnCreate() => originalAngles = Transform.LocalAngles;

    protected override Tween Play()
    {
        Rest();
        // -1 repeats the shake until the object is disabled, when AnimatedView stops the tween and
        // calls Rest.
        return Transform.ShakeTurn(Duration, Strength, Vibrato, Randomness, new() { Loops = Repeatable ? -1 : 1 });
    }

    protected override void Rest() => Transform.LocalAngles = originalAngles;
}
