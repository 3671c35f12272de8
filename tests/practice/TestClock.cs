namespace Practice.Tests;

/// <summary>Can be put forward for what depends on dates, and runs faster than real time for what takes long.</summary>
public sealed class TestClock(double speed = 1) : TimeProvider
{
    readonly DateTimeOffset start = System.GetUtcNow();
    readonly long startStamp = System.GetTimestamp();
    Pace pace = new(speed, System.GetTimestamp(), System.GetTimestamp());
    TimeSpan ahead;

    sealed record Pace(double Speed, long Since, long Stamp);

    /// <summary>Waits that have begun keep the speed of their beginning.</summary>
    public double Speed
    {
        get => pace.Speed;
        set => pace = new Pace(value, System.GetTimestamp(), GetTimestamp());
    }

    public override long TimestampFrequency => System.TimestampFrequency;

    public override long GetTimestamp()
    {
        var now = pace;
        return now.Stamp + (long)((System.GetTimestamp() - now.Since) * now.Speed);
    }

    public override DateTimeOffset GetUtcNow() => start + GetElapsedTime(startStamp) + ahead;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        System.CreateTimer(callback, state, Scaled(dueTime), Scaled(period));

    public void Pass(TimeSpan time) => ahead += time;

    TimeSpan Scaled(TimeSpan time) => time > TimeSpan.Zero ? time / Speed : time;
}
