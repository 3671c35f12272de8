using System.Collections.Concurrent;

namespace Practice.Streaming;

/// <summary>Which machines' streams are disturbed at the moment.</summary>
sealed class Interruptions
{
    readonly ConcurrentDictionary<(string Machine, Interruption How), long> ends = new();

    public void Start(string machine, Interruption how, TimeSpan time) => ends[(machine, how)] = Environment.TickCount64 + (long)time.TotalMilliseconds;

    public bool IsOn(string machine, Interruption how) => ends.TryGetValue((machine, how), out long end) && Environment.TickCount64 < end;
}
