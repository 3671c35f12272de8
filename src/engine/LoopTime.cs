/*
 * Keeps a time that stands still between calls of Advance, so that timers made from it end on the
 * frame loop. Change enters a timer in the list; Advance picks the earliest one due, lets Fired
 * move or remove its entry, and then calls it. The list is touched only under its own lock.
 */
namespace Engine;

/// <summary>A clock that the frame loop moves. Its timers fire on the loop, in the order in which they are due.</summary>
sealed class LoopTime : TimeProvider
{
    static readonly DateTimeOffset began = DateTimeOffset.UtcNow;

    readonly List<Timer> timers = [];

    public double Now { get; private set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => (long)(Now * TimeSpan.TicksPerSecond);

    public override DateTimeOffset GetUtcNow() => began + TimeSpan.FromSeconds(Now);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    public void Advance(double seconds)
    {
        // Moved to the end first, so a callback sees the time after the whole step, not its own
        // due time.
        Now += seconds;
        while (true)
        {
            Timer? next = null;
            lock (timers)
            {
                foreach (var timer in timers)
                    if (timer.Due <= Now && (next is null || timer.Due < next.Due))
                        next = timer;
                next?.Fired();
            }

            if (next is null)
                return;
            // Called outside the lock. The list is searched anew afterwards, so a timer that a
            // callback sets and that is already due still fires in this call.
            Loop.Guard(() => next.Callback(next.State));
        }
    }

    public void Reset()
    {
        Now = 0;
        lock (timers)
            timers.Clear();
    }

    sealed class Timer(LoopTime clock, TimerCallback callback, object? state) : ITimer
    {
        double period;

        public TimerCallback Callback => callback;
        public object? State => state;
        public double Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan every)
        {
            lock (clock.timers)
            {
                // Taken out first so that it is never listed twice; an infinite due time leaves it
                // out until the next Change.
                clock.timers.Remove(this);
                if (dueTime == Timeout.InfiniteTimeSpan)
                    return true;
                Due = clock.Now + dueTime.TotalSeconds;
                period = every == Timeout.InfiniteTimeSpan ? 0 : every.TotalSeconds;
                clock.timers.Add(this);
                return true;
            }
        }

        public void Fired()
        {
            // Counting from Due makes up for missed rounds: due at 1 with a period of 1, a step to
            // 3.5 fires three times and leaves 4.
            if (period > 0)
                Due += period;
            else
                clock.timers.Remove(this);
        }

        public void Dispose()
        {
            lock (clock.timers)
                clock.timers.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
