namespace Game.Ui;

public enum SpinDirection
{
    Forward = 0,
    Backwards = 1,
}

/// <summary>Turns its object without end, starting upright each time it is switched on.</summary>
public sealed class AdjustableSpinner : Component
{
    /// <summary>Seconds for half a turn.</summary>
    public float OneCircleDuration { get; set; } = 0.5f;

    public SpinDirection Direction { get; set; }

    protected override void OnEnable()
    {
        Tween.StopAll(Transform);
        Transform.LocalAngles = Vector3.Zero;
        Transform.TurnBy(Direction == SpinDirection.Forward ? 180 : -180, OneCircleDuration,
            new() { Ease = Ease.Linear, Loops = -1, LoopKind = LoopKind.AddUp });
    }

    protected override void OnDisable() => Tween.StopAll(Transform);
}
