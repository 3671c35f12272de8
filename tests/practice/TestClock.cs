namespace Practice.Tests;

/// <summary>Can be put forward for what depends on dates, and runs faster than real time for what takes long.</summary>
public sealed class TestClock(double speed = 1) : TimeProvider
{
    readonly DateTimeOffset start = System.GetUtcNow();
    readonly long startStamp = System.GetTimestamp();
    TimeSpan ahead;

    public override long TimestampFrequency => System.TimestampFrequency;

    public override long GetTimestamp() => startStamp + (long)((System.GetTimestamp() - startStamp) * speed);

    public override DateTimeOffset GetUtcNow() => start + GetElapsedTime(startStamp) + ahead;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        System.CreateTimer(callback, state, Scaled(dueTime), Scaled(period));

    public void Pass(TimeSpan time) => ahead += time;

    TimeSpan Scaled(TimeSpan time) => time > TimeSpan.Zero ? time / speed : time;
}
