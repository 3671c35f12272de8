/*
 * Shakes its object about the anchored position read when it is created, and returns it there
 * before each shake and when one is cut short.
 */
namespace Game.Ui;

public sealed class AnimatedPositionShake : ShakingView
{
    Vector2 originalPos;

    public AnimatedPositionShake() => Strength = 15;

    protected override void OnCreate() => originalPos = Transform.AnchoredPosition;

    protected override Tween Play()
    {
        Rest();
        return Transform.ShakePosition(Duration, Strength, Vibrato, Randomness);
    }

    protected override void Rest() => Transform.AnchoredPosition = originalPos;
}
