namespace Game.Ui;

/// <summary>Sways its object about its place.</summary>
public sealed class AnimatedShake : AnimatedView
{
    Vector2 originalPos;

    /// <summary>From one end of the way to the other.</summary>
    public Vector2 Offset { get; set; } = new(0, 15);

    public float Duration { get; set; } = 1;

    public Ease Ease { get; set; } = Ease.InOutSine;

    protected override void OnCreate() => originalPos = Transform.AnchoredPosition;

    protected override Tween Play()
    {
        Transform.AnchoredPosition = originalPos - Offset / 2;
        return Transform.MoveTo(originalPos + Offset / 2, Duration, new() { Ease = Ease, Loops = -1, LoopKind = LoopKind.BackAndForth });
    }

    protected override void Rest() => Transform.AnchoredPosition = originalPos;
}
