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

    /// <summary>Bounds between which the rest is drawn each time the object is shown, so that equal things side by side do not shine in step.</summary>
    public (float Least, float Most)? IntervalRandomness { get; set; }

    /// <summary>Rests before the first run too.</summary>
    public bool StartFromInterval { get; set; }

    public Ease Ease { get; set; } = Ease.InOutSine;

    protected override void OnCreate() => target = Object.Get<Graphic>()!;

    protected override Tween Play()
    {
        if (IntervalRandomness is var (least, most))
            Interval = least + (most - least) * Random.Shared.NextSingle();
        return Tween.Sequence(
            steps => steps.Append(() => Tween.Run(From, To, Duration, place => target.Shine = place, new() { Ease = Ease })).Wait(Interval),
            new() { Delay = StartFromInterval ? Interval : 0, Loops = -1, Owner = this });
    }

    protected override void Rest() => target.Shine = From;
}
