/*
 * Scales its object between two sizes each time it is shown, and leaves it at To when it is
 * disabled on the way.
 */
namespace Game.Ui;

/// <summary>Lets its object pop in.</summary>
public sealed class AnimatedScale : AnimatedView
{
    /// <summary>
    /// With both ends left at one, the size does not change.
    /// </summary>
    public Vector2 From { get; set; } = Vector2.One;

    public Vector2 To { get; set; } = Vector2.One;

    public float Duration { get; set; } = 0.25f;

    public Ease Ease { get; set; } = Ease.InOutBack;

    protected override Tween Play()
    {
        Transform.LocalScale = new Vector3(From, 1);
        return Transform.ScaleTo(To, Duration, new() { Ease = Ease });
    }

    protected override void Rest() => Transform.LocalScale = new Vector3(To, 1);
}
