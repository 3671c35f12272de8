namespace Engine;

/// <summary>Waits that end on the frame loop. A cancelled one ends silently, as every cancelled task does.</summary>
public static class Wait
{
    static readonly List<Waiter> frames = [], ends = [];

    /// <summary>Ends in the next frame, never at once.</summary>
    public static Task NextFrame(CancellationToken token = default) => Add(frames, null, token);

    /// <summary>Ends after this frame's late callbacks and layout, before it is drawn.</summary>
    public static Task EndOfFrame(CancellationToken token = default) => Add(ends, null, token);

    /// <summary>Tests at once, then once a frame. A condition that throws fails the wait.</summary>
    public static Task Until(Func<bool> condition, CancellationToken token = default)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);
        try
        {
            return condition() ? Task.CompletedTask : Add(frames, condition, token);
        }
        catch (Exception e)
        {
            return Task.FromException(e);
        }
    }

    /// <summary>Game time; never ends before the next frame.</summary>
    public static Task Seconds(double seconds, CancellationToken token = default)
    {
        var end = Clock.GameNow + seconds;
        return Add(frames, () => Clock.GameNow >= end, token);
    }

    /// <summary>Real time; never ends before the next frame.</summary>
    public static Task RealSeconds(double seconds, CancellationToken token = default)
    {
        var end = Clock.Now + seconds;
        return Add(frames, () => Clock.Now >= end, token);
    }

    internal static int Pending => frames.Count + ends.Count;

    internal static void RunFrame() => Run(frames);

    internal static void RunEndOfFrame() => Run(ends);

    internal static void Reset()
    {
        foreach (var waiter in frames.Concat(ends).ToArray())
            waiter.Done.TrySetCanceled();
        frames.Clear();
        ends.Clear();
    }

    static Task Add(List<Waiter> list, Func<bool>? condition, CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);
        var waiter = new Waiter(condition);
        if (token.CanBeCanceled)
        {
            waiter.Registration = token.Register(() =>
            {
                if (!Loop.IsHere)
                    Loop.Post(Cancel);
                else
                    Cancel();
            });
        }

        list.Add(waiter);
        return waiter.Done.Task;

        void Cancel()
        {
            list.Remove(waiter);
            waiter.Done.TrySetCanceled(token);
        }
    }

    // Only the waits that were there when the round began: one that starts in a continuation ends a frame later.
    static void Run(List<Waiter> list)
    {
        if (list.Count == 0)
            return;
        foreach (var waiter in list.ToArray())
        {
            if (waiter.Done.Task.IsCompleted)
                continue;
            try
            {
                if (waiter.Condition?.Invoke() == false)
                    continue;
            }
            catch (Exception e)
            {
                Finish(waiter);
                waiter.Done.TrySetException(e);
                continue;
            }

            Finish(waiter);
            waiter.Done.TrySetResult();
        }

        void Finish(Waiter waiter)
        {
            list.Remove(waiter);
            waiter.Registration.Dispose();
        }
    }

    sealed class Waiter(Func<bool>? condition)
    {
        public Func<bool>? Condition => condition;
        public TaskCompletionSource Done { get; } = new();
        public CancellationTokenRegistration Registration { get; set; }
    }
}
