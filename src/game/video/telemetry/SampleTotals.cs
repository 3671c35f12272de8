/*
 * Adds up stream samples while keeping "not measured" apart from a measured zero. Start from Empty
 * and replace the value with what Add returns, as Add changes nothing in place. A default value
 * would not do as a start, since its zeros would pass for measurements.
 */
namespace Game.Video;

/// <summary>A sum of samples. What none of them measured stays -1.</summary>
readonly record struct SampleTotals
{
    /// <summary>
    /// Seconds and Frames are left at 0, because they have no unmeasured state.
    /// </summary>
    public static readonly SampleTotals Empty = new()
    {
        Dropped = -1,
        Bytes = -1,
        PacketsReceived = -1,
        PacketsLost = -1,
        Pli = -1,
        KeyFrames = -1,
        ReceiverFreezes = -1,
        ReceiverFreezesSeconds = -1,
    };

    public double Seconds { get; private init; }
    public long Frames { get; private init; }
    public long Dropped { get; private init; }
    public long Bytes { get; private init; }
    public long PacketsReceived { get; private init; }
    public long PacketsLost { get; private init; }
    public long Pli { get; private init; }
    public long KeyFrames { get; private init; }
    public long ReceiverFreezes { get; private init; }
    public double ReceiverFreezesSeconds { get; private init; }

    /// <summary>
    /// A negative frame count adds nothing. The freeze seconds follow the rule of Sum, written out
    /// because they are a double.
    /// </summary>
    public SampleTotals Add(StreamStatsSample sample) => new()
    {
        Seconds = Seconds + sample.IntervalSeconds,
        Frames = Frames + Math.Max(0, sample.FramesDecoded),
        Dropped = Sum(Dropped, sample.FramesDropped),
        Bytes = Sum(Bytes, sample.BytesReceived),
        PacketsReceived = Sum(PacketsReceived, sample.PacketsReceived),
        PacketsLost = Sum(PacketsLost, sample.PacketsLost),
        Pli = Sum(Pli, sample.PliCount),
        KeyFrames = Sum(KeyFrames, sample.KeyFramesDecoded),
        ReceiverFreezes = Sum(ReceiverFreezes, sample.ReceiverFreezes),
        ReceiverFreezesSeconds = sample.ReceiverFreezesSeconds < 0 ? ReceiverFreezesSeconds : Math.Max(0, ReceiverFreezesSeconds) + sample.ReceiverFreezesSeconds,
    };

    /// <summary>
    /// A negative value leaves the total alone, and the first real one lifts it from -1 to 0 before
    /// adding: -1 and 5 give 5, 5 and -1 give 5, -1 and -1 stay -1.
    /// </summary>
    static long Sum(long total, long value) => value < 0 ? total : Math.Max(0, total) + value;
}
