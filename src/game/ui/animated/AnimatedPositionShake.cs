using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>Shakes its object when it is shown.</summary>
public sealed class AnimatedPositionShake : AnimatedView
{
    Vector2 originalPos;

    public float Duration { get; set; } = 0.5f;

    public float Strength { get; set; } = 15;

    public int Vibrato { get; set; } = 10;

    public float Randomness { get; set; } = 90;

    protected override void OnCreate() => originalPos = Transform.AnchoredPosition;

    protected override Tween Play()
    {
        Rest();
        return Transform.ShakePosition(Duration, Strength, Vibrato, Randomness);
    }

    protected override void Rest() => Transform.AnchoredPosition = originalPos;
}
