using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A value on its way. Stopped, it stays where it is, ends its wait and skips its completion.
/// With neither duration nor delay it is over before the call that made it returns.
/// </summary>
public class Tween
{
    static readonly List<Tween> running = [];
    static readonly TweenOptions plain = new();

    readonly TweenOptions options;
    readonly float seconds;
    readonly Action<float> apply;
    readonly int bornIn = Loop.IsInFrame ? Clock.Frame : -1;
    Action? begin;
    TaskCompletionSource? ended;
    float time;

    /// <param name="begin">Runs once, after the delay: the place to read the start value.</param>
    /// <param name="apply">Gets the eased progress, 0 to 1 for each round.</param>
    internal Tween(float seconds, Action? begin, Action<float> apply, TweenOptions? options)
    {
        (this.seconds, this.begin, this.apply, this.options) = (seconds, begin, apply, options ?? plain);
        time = -this.options.Delay;
    }

    public bool IsRunning { get; private set; } = true;

    public static Tween Run(float from, float to, float seconds, Action<float> step, TweenOptions? options = null) =>
        Start(seconds, null, t => step(from + (to - from) * t), options);

    /// <summary>Whole numbers: called only on a change, at least once, and last with the end value.</summary>
    public static Tween Count(int from, int to, float seconds, Action<int> step, TweenOptions? options = null)
    {
        int? shown = null;
        return Start(seconds, null, t =>
        {
            var value = t >= 1 ? to : (int)MathF.Round(from + (to - from) * t);
            if (value == shown)
                return;
            shown = value;
            step(value);
        }, options);
    }

    /// <summary>Calls the action once, later.</summary>
    public static Tween After(float seconds, Action action, TweenOptions? options = null)
    {
        options ??= plain;
        var completed = options.Completed;
        return Start(seconds, null, _ => { }, options with
        {
            Completed = () =>
            {
                action();
                completed?.Invoke();
            },
        });
    }

    /// <summary>Steps after and beside each other; each is made when its turn comes.</summary>
    public static Tween Sequence(Action<Sequence> build, TweenOptions? options = null)
    {
        var sequence = new Sequence(options);
        build(sequence);
        sequence.Advance(0);
        return sequence.Started();
    }

    public static void StopAll(object target)
    {
        foreach (var tween in running.ToArray())
            if (ReferenceEquals(tween.options.Target, target))
                tween.Stop();
    }

    public void Stop() => Finish(false);

    public TaskAwaiter GetAwaiter() => End().GetAwaiter();

    /// <summary>Ends with the tween, however it ends. The token stops the tween and cancels the wait.</summary>
    public Task End(CancellationToken token = default)
    {
        if (!IsRunning)
            return Task.CompletedTask;
        ended ??= new TaskCompletionSource();
        return token.CanBeCanceled ? WithToken() : ended.Task;

        async Task WithToken()
        {
            await using var registration = token.Register(Stop);
            await ended.Task;
            token.ThrowIfCancellationRequested();
        }
    }

    internal static Tween Start(float seconds, Action? begin, Action<float> apply, TweenOptions? options) =>
        new Tween(seconds, begin, apply, options).Started();

    internal static void RunFrame()
    {
        foreach (var tween in running.ToArray())
            if (tween.IsRunning && tween.bornIn != Clock.Frame)
                tween.Advance(tween.options.RealTime ? Clock.RealDelta : Clock.Delta);
    }

    /// <summary>Stops what belongs to components and objects that are gone.</summary>
    internal static void StopOrphans()
    {
        foreach (var tween in running.ToArray())
            if (tween.IsOrphan)
                tween.Stop();
    }

    internal static void Reset()
    {
        foreach (var tween in running.ToArray())
            tween.Stop();
        running.Clear();
    }

    /// <summary>Moves on; gives the time left over when the end was reached, else a negative number.</summary>
    internal float Advance(float delta)
    {
        try
        {
            return Move(delta);
        }
        catch (Exception e)
        {
            EngineLog.Write(e, options.Owner);
            Finish(false);
            return -1;
        }
    }

    internal Tween Started()
    {
        if (IsRunning && options.Delay <= 0 && seconds <= 0)
            Advance(0);
        if (IsRunning)
            running.Add(this);
        return this;
    }

    /// <summary>Takes the tween from the frame loop: a sequence drives it.</summary>
    internal void Adopt() => running.Remove(this);

    private protected virtual float Move(float delta)
    {
        time += delta;
        if (time < 0)
            return -1;
        begin?.Invoke();
        begin = null;
        var rounds = options.Loops < 0 ? float.PositiveInfinity : options.Loops;
        var done = seconds <= 0 ? rounds : time / seconds;
        if (done >= rounds || seconds <= 0)
        {
            apply(Course((int)rounds - 1, 1));
            Finish(true);
            return Math.Max(0, time - seconds * options.Loops);
        }

        apply(Course((int)done, done - (int)done));
        return -1;
    }

    protected virtual void OnFinish()
    {
    }

    protected void Finish(bool completed)
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        running.Remove(this);
        OnFinish();
        if (completed && options.Completed is not null)
            Loop.Guard(options.Completed, options.Owner);
        if (options.Ended is not null)
            Loop.Guard(options.Ended, options.Owner);
        ended?.TrySetResult();
    }

    protected TweenOptions Options => options;

    bool IsOrphan => options.Owner is { IsAlive: false } || options.Target switch
    {
        Component component => !component.IsAlive,
        RectTransform rect => !rect.Object.IsAlive,
        _ => false,
    };

    float Course(int round, float t) => options.LoopKind switch
    {
        LoopKind.BackAndForth when round % 2 == 1 => options.Ease.At(1 - t),
        LoopKind.AddUp => round + options.Ease.At(t),
        _ => options.Ease.At(t),
    };
}
