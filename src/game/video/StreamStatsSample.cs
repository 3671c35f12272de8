namespace Game.Video;

/// <summary>One interval of a playing stream. The counters are those of the interval; -1 is one that the transport can't measure.</summary>
public readonly record struct StreamStatsSample
{
    public StreamMode Transport { get; init; }
    public float IntervalSeconds { get; init; }
    public int FramesDecoded { get; init; }
    public int KeyFramesDecoded { get; init; }
    public int FramesDropped { get; init; }
    public long BytesReceived { get; init; }
    public long PacketsReceived { get; init; }
    public long PacketsLost { get; init; }

    /// <summary>How often the receiver asked for a new key frame.</summary>
    public int PliCount { get; init; }
    public int ReceiverFreezes { get; init; }
    public double ReceiverFreezesSeconds { get; init; }
    public double JitterBufferMs { get; init; }
    public int Width { get; init; }
    public int Height { get; init; }
    public string? Decoder { get; init; }

    public bool HasBytes => BytesReceived >= 0;

    /// <summary>For a transport that counts pictures and nothing else.</summary>
    public static StreamStatsSample FramesOnly(StreamMode transport, float intervalSeconds, int framesDecoded, int width, int height, string decoder) => new()
    {
        Transport = transport,
        IntervalSeconds = intervalSeconds,
        FramesDecoded = framesDecoded,
        KeyFramesDecoded = -1,
        FramesDropped = -1,
        BytesReceived = -1,
        PacketsReceived = -1,
        PacketsLost = -1,
        PliCount = -1,
        ReceiverFreezes = -1,
        ReceiverFreezesSeconds = -1,
        JitterBufferMs = -1,
        Width = width,
        Height = height,
        Decoder = decoder,
    };
}
