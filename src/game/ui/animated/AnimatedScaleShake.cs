using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>Lets its object tremble in size when it is shown.</summary>
public sealed class AnimatedScaleShake : AnimatedView
{
    Vector3 originalScale;

    public float Duration { get; set; } = 0.5f;

    public float Strength { get; set; } = 0.1f;

    public int Vibrato { get; set; } = 10;

    public float Randomness { get; set; } = 90;

    protected override void OnCreate() => originalScale = Transform.LocalScale;

    protected override Tween Play()
    {
        Rest();
        return Transform.ShakeScale(Duration, Strength, Vibrato, Randomness);
    }

    protected override void Rest() => Transform.LocalScale = originalScale;
}
