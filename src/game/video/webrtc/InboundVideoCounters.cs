/*
 * Holds one reading of a receiver's running totals, so what happened within an interval is the
 * difference between two readings.
 */
using Media;

namespace Game.Video;

/// <summary>What a receiver has counted since its beginning.</summary>
readonly record struct InboundVideoCounters(
    long FramesDecoded,
    long KeyFramesDecoded,
    long FramesDropped,
    long BytesReceived,
    long PacketsReceived,
    long PacketsLost,
    long PliCount,
    long Freezes,
    double FreezesSeconds,
    double JitterBufferDelay,
    long JitterBufferEmitted)
{
    /// <summary>
    /// The arguments go by position and must keep the order of the record's parameters. Nearly all
    /// are of type long, so two that are swapped would still compile.
    /// </summary>
    public static InboundVideoCounters Read(StatsEntry entry) => new(
        entry.Count("framesDecoded"),
        entry.Count("keyFramesDecoded"),
        entry.Count("framesDropped"),
        entry.Count("bytesReceived"),
        entry.Count("packetsReceived"),
        entry.Count("packetsLost"),
        entry.Count("pliCount"),
        entry.Count("freezeCount"),
        entry.Number("totalFreezesDuration"),
        entry.Number("jitterBufferDelay"),
        entry.Count("jitterBufferEmittedCount"));
}
