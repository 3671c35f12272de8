namespace Media;

/// <summary>Counts a video's packets as they leave the jitter buffer, in order.</summary>
sealed class PacketCounter
{
    uint? stream;
    ushort last;

    public long Received { get; private set; }
    public long Bytes { get; private set; }

    /// <summary>Never came, or too late, even when asked for again.</summary>
    public long Lost { get; private set; }

    /// <summary>How long all packets together have waited in the jitter buffer.</summary>
    public double WaitSeconds { get; private set; }

    /// <summary>How often a new key frame was asked for.</summary>
    public long KeyFrameRequests { get; set; }

    public void Add(uint stream, ushort number, long bytes, double waitSeconds)
    {
        // The numbers go round: what matters is the distance. Every stream begins with one of its own.
        if (stream == this.stream)
            Lost += Math.Max(0, (short)(number - last) - 1);
        (this.stream, last) = (stream, number);
        Received++;
        Bytes += bytes;
        WaitSeconds += Math.Max(0, waitSeconds);
    }
}
