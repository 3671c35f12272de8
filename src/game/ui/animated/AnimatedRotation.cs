/*
 * Turns its object back and forth without end until it is disabled. Rest sets only the Z angle and
 * keeps X and Y.
 */
namespace Game.Ui;

/// <summary>Rocks its object between two angles, in degrees.</summary>
public sealed class AnimatedRotation : AnimatedView
{
    public float StartRotation { get; set; }

    public float TargetRotation { get; set; } = 2;

    public float Duration { get; set; } = 0.5f;

    public Ease Ease { get; set; } = Ease.InOutSine;

    public float SpeedVariance { get; set; } = 0.1f;

    protected override Tween Play()
    {
        Rest();
        // With the defaults one way takes 0.45 to 0.55 seconds, drawn anew each time the object is
        // shown.
        return Transform.TurnTo(TargetRotation, Duration * Vary(SpeedVariance), new() { Ease = Ease, Loops = -1, LoopKind = LoopKind.BackAndForth });
    }

    protected override void Rest() => Transform.LocalAngles = Transform.LocalAngles with { Z = StartRotation };
}
