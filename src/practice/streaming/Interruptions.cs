using System.Collections.Concurrent;
using Practice.Control;

namespace Practice.Streaming;

/// <summary>Which machines' streams are disturbed at the moment.</summary>
public sealed class Interruptions(SwitchBoard switches)
{
    readonly ConcurrentDictionary<(string Machine, Interruption How), long> ends = new();

    public void Start(string machine, Interruption how, TimeSpan time) => ends[(machine, how)] = Environment.TickCount64 + (long)time.TotalMilliseconds;

    public bool IsOn(string machine, Interruption how) => ends.TryGetValue((machine, how), out var end) && Environment.TickCount64 < end;

    /// <summary>The share of the video's packets that get lost.</summary>
    public double PacketLoss(string machine) => IsOn(machine, Interruption.Packets) ? 1 : switches.Current.PacketLoss;
}
