using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>Shakes its object's angle, over and over unless told otherwise.</summary>
public sealed class AnimatedRotationShake : AnimatedView
{
    Vector3 originalAngles;

    public float Duration { get; set; } = 0.5f;

    /// <summary>Degrees.</summary>
    public float Strength { get; set; } = 15;

    public int Vibrato { get; set; } = 10;

    public float Randomness { get; set; } = 90;

    public bool Repeatable { get; set; } = true;

    protected override void OnCreate() => originalAngles = Transform.LocalAngles;

    protected override Tween Play()
    {
        Rest();
        return Transform.ShakeTurn(Duration, Strength, Vibrato, Randomness, new() { Loops = Repeatable ? -1 : 1 });
    }

    protected override void Rest() => Transform.LocalAngles = originalAngles;
}
