namespace Game.Ui;

/// <summary>Lets a light run over the graphic on its object, again and again.</summary>
public sealed class AnimatedShine : AnimatedView
{
    Graphic target = null!;

    /// <summary>0 is the left edge, 1 the right one.</summary>
    public float From { get; set; } = -0.5f;

    public float To { get; set; } = 1.5f;

    public float Duration { get; set; } = 3;

    /// <summary>Seconds of rest after each run.</summary>
    public float Interval { get; set; } = 2;

    public Ease Ease { get; set; } = Ease.InOutSine;

    protected override void OnCreate() => target = Object.Get<Graphic>()!;

    protected override Tween Play() => Tween.Sequence(
        steps => steps.Append(() => Tween.Run(From, To, Duration, place => target.Shine = place, new() { Ease = Ease })).Wait(Interval),
        new() { Loops = -1, Owner = this });

    protected override void Rest() => target.Shine = From;
}
