namespace Engine;

/// <summary>
/// Tweens after and beside each other. Time left over by one step goes into the next, so lengths add up exactly.
/// The steps stop with the sequence; <see cref="Tween.StopAll"/> does not find them by their own targets.
/// </summary>
public sealed class Sequence : Tween
{
    readonly List<List<Func<Tween?>>> steps = [];
    readonly List<(float At, Func<Tween?> Make)> inserted = [];
    readonly List<Tween> current = [], beside = [];
    int nextStep, nextInserted, round;
    float time;

    internal Sequence(TweenOptions? options)
        : base(1, null, _ => { }, options) => time = -Options.Delay;

    public Sequence Append(Func<Tween?> make)
    {
        steps.Add([make]);
        return this;
    }

    /// <summary>Starts together with the last one appended.</summary>
    public Sequence Join(Func<Tween?> make)
    {
        if (steps.Count == 0)
            return Append(make);
        steps[^1].Add(make);
        return this;
    }

    /// <summary>Starts at a time from the beginning of a round.</summary>
    public Sequence Insert(float at, Func<Tween?> make)
    {
        inserted.Add((at, make));
        inserted.Sort((a, b) => a.At.CompareTo(b.At));
        return this;
    }

    public Sequence Wait(float seconds) => Append(() => After(seconds, () => { }));

    public Sequence Call(Action action) => Append(() =>
    {
        action();
        return null;
    });

    private protected override float Move(float delta)
    {
        var before = time;
        time += delta;
        if (time < 0)
            return -1;
        if (before < 0)
            delta = time;

        var left = Drive(beside, delta);
        while (nextInserted < inserted.Count && inserted[nextInserted].At <= time)
        {
            var (at, make) = inserted[nextInserted++];
            left = Math.Min(left, Begin(make, time - at, beside));
        }

        var stepsLeft = Drive(current, delta);
        while (IsRunning && stepsLeft >= 0 && nextStep < steps.Count)
        {
            var over = stepsLeft;
            foreach (var make in steps[nextStep++])
                stepsLeft = Math.Min(stepsLeft, Begin(make, over, current));
        }

        left = Math.Min(left, stepsLeft);
        if (!IsRunning || left < 0 || nextInserted < inserted.Count)
            return -1;
        if (Options.Loops >= 0 && ++round >= Options.Loops)
        {
            Finish(true);
            return left;
        }

        (nextStep, nextInserted, time) = (0, 0, 0);
        return left > 0 ? Move(left) : -1;
    }

    protected override void OnFinish()
    {
        foreach (var tween in current.Concat(beside).ToArray())
            tween.Stop();
    }

    // Gives the time left over by the last one to end: negative while one runs, all of it when there is none.
    static float Drive(List<Tween> tweens, float delta)
    {
        var left = delta;
        foreach (var tween in tweens.ToArray())
        {
            if (tween.IsRunning)
                left = Math.Min(left, tween.Advance(delta));
            if (!tween.IsRunning)
                tweens.Remove(tween);
        }

        return tweens.Count > 0 ? -1 : Math.Max(0, left);
    }

    // Makes a step and gives it the time that is already over; the answer is what it left.
    static float Begin(Func<Tween?> make, float over, List<Tween> into)
    {
        if (make() is not { IsRunning: true } tween)
            return over;
        tween.Adopt();
        var left = tween.Advance(over);
        if (!tween.IsRunning)
            return Math.Max(0, left);
        into.Add(tween);
        return -1;
    }
}
