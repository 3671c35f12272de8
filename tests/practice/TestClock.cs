using System.Collections.Concurrent;

namespace Practice.Tests;

/// <summary>
/// Can be put forward for what depends on dates, and runs faster than real time for what takes long. It can keep step with
/// an app: a busy computer slows down both alike.
/// </summary>
public sealed class TestClock(double speed = 1) : TimeProvider
{
    static readonly TimeSpan ShortestWait = TimeSpan.FromMilliseconds(1);

    readonly DateTimeOffset start = System.GetUtcNow();
    readonly long startStamp = System.GetTimestamp();
    readonly ConcurrentDictionary<Timer, bool> timers = [];
    Pace pace = new(speed, System.GetTimestamp(), System.GetTimestamp(), long.MaxValue);
    TimeSpan ahead;
    long steppedAt;

    sealed record Pace(double Speed, long Since, long Stamp, long End)
    {
        public long At(long now) => Math.Min(End, Stamp + (long)((now - Since) * Speed));
    }

    /// <summary>At 0 nothing falls due: nobody comes too late, however busy this computer is.</summary>
    public double Speed
    {
        get => pace.Speed;
        set
        {
            Go(value, long.MaxValue);
            foreach (var (timer, _) in timers)
                timer.Wait();
        }
    }

    public override long TimestampFrequency => System.TimestampFrequency;

    public override long GetTimestamp() => pace.At(System.GetTimestamp());

    public override DateTimeOffset GetUtcNow() => start + GetElapsedTime(startStamp) + ahead;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timers[timer] = true;
        timer.Change(dueTime, period);
        return timer;
    }

    public void Pass(TimeSpan time) => ahead += time;

    /// <summary>The next one. For who must not run into the next day, which brings other gifts.</summary>
    public void StartAtNoon() => ahead = TimeSpan.FromHours(start.Hour < 12 ? 12 : 36) - start.TimeOfDay;

    /// <summary>What has passed since the last step. Until the next one no more than this passes, however long that takes.</summary>
    public TimeSpan Step(TimeSpan atMost)
    {
        var before = steppedAt;
        steppedAt = Go(Speed, (long)(atMost.TotalSeconds * TimestampFrequency));
        return GetElapsedTime(before, steppedAt);
    }

    /// <summary>Runs on by itself after the last step.</summary>
    public void Run() => Go(Speed, long.MaxValue);

    long Go(double speed, long atMost)
    {
        var now = System.GetTimestamp();
        var stamp = pace.At(now);
        pace = new Pace(speed, now, stamp, atMost == long.MaxValue ? atMost : stamp + atMost);
        return stamp;
    }

    /// <summary>Looks at the clock when it should be due, and waits on while the clock has been slower.</summary>
    sealed class Timer : ITimer
    {
        const long Never = long.MaxValue;

        readonly TestClock clock;
        readonly ITimer real;
        readonly Lock gate = new();
        TimeSpan period;
        long due = Never;

        public Timer(TestClock clock, TimerCallback callback, object? state)
        {
            this.clock = clock;
            real = System.CreateTimer(
                _ =>
                {
                    if (IsDue())
                        callback(state);
                },
                null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        }

        public bool Change(TimeSpan dueTime, TimeSpan every)
        {
            lock (gate)
            {
                period = every;
                due = dueTime == Timeout.InfiniteTimeSpan ? Never : clock.GetTimestamp() + Stamps(dueTime);
                return Wait();
            }
        }

        public bool Wait()
        {
            lock (gate)
            {
                var speed = clock.Speed;
                if (due == Never || speed == 0)
                    return real.Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
                var left = clock.GetElapsedTime(clock.GetTimestamp(), due) / speed;
                return real.Change(left > ShortestWait ? left : left > TimeSpan.Zero ? ShortestWait : TimeSpan.Zero, Timeout.InfiniteTimeSpan);
            }
        }

        public void Dispose()
        {
            clock.timers.Remove(this, out _);
            real.Dispose();
        }

        public ValueTask DisposeAsync()
        {
            clock.timers.Remove(this, out _);
            return real.DisposeAsync();
        }

        bool IsDue()
        {
            lock (gate)
            {
                var isDue = clock.GetTimestamp() >= due;
                if (isDue)
                    due = period > TimeSpan.Zero ? due + Stamps(period) : Never;
                Wait();
                return isDue;
            }
        }

        long Stamps(TimeSpan time) => (long)(time.TotalSeconds * clock.TimestampFrequency);
    }
}
