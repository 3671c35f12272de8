namespace Practice.Tests;

/// <summary>Runs with the real time, and can be put forward for what depends on dates. Timers stay real.</summary>
public sealed class TestClock : TimeProvider
{
    TimeSpan ahead;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;

    public void Pass(TimeSpan time) => ahead += time;
}
