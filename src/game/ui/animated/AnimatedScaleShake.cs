/*
 * Shakes the scale of its object about the one read when it is created, which Rest brings back
 * before each shake.
 */
namespace Game.Ui;

public sealed class AnimatedScaleShake : ShakingView
{
    Vector3 originalScale;

    public AnimatedScaleShake() => Strength = 0.1f;

    protected override void OnCreate() => originalScale = Transform.LocalScale;

    protected override Tween Play()
    {
        Rest();
        return Transform.ShakeScale(Duration, Strength, Vibrato, Randomness);
    }

    protected override void Rest() => Transform.LocalScale = originalScale;
}
