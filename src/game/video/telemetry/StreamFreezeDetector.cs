namespace Game.Video;

/// <summary>Finds the freezes in a stream's statistics. Every "now" is the end of the sample's interval, in seconds.</summary>
public sealed class StreamFreezeDetector
{
    public const float ThresholdSeconds = 2;

    double? noFramesSince, noBytesSince;
    double shownSince;

    public StreamFreezeKind Kind { get; private set; }

    /// <summary>The beginning of the freeze, whatever kinds it went through.</summary>
    public double FrozenSince { get; private set; }
    public double LastFreezeSeconds { get; private set; }

    /// <summary>True when the kind has changed.</summary>
    public bool Add(StreamStatsSample sample, double now)
    {
        var start = Math.Max(now - sample.IntervalSeconds, shownSince);
        noFramesSince = sample.FramesDecoded > 0 ? null : noFramesSince ?? start;
        noBytesSince = sample.BytesReceived != 0 ? null : noBytesSince ?? start;
        var before = Kind;
        Kind = Classify(sample, now);
        if (before == StreamFreezeKind.None)
            FrozenSince = Kind == StreamFreezeKind.None ? FrozenSince : noFramesSince!.Value;
        else if (Kind == StreamFreezeKind.None)
            LastFreezeSeconds = start - FrozenSince;
        return Kind != before;
    }

    public StreamFreezeKind Classify(StreamStatsSample sample, double now)
    {
        if (!(now - noFramesSince >= ThresholdSeconds))
            return StreamFreezeKind.None;
        if (!sample.HasBytes)
            return StreamFreezeKind.NoFrames;
        return now - noBytesSince >= ThresholdSeconds ? StreamFreezeKind.TransportStall : StreamFreezeKind.KeyframeWait;
    }

    /// <summary>Nothing was shown before now: no freeze reaches back further, though a sample may.</summary>
    public void Reset(double now)
    {
        shownSince = now;
        Kind = StreamFreezeKind.None;
        noFramesSince = noBytesSince = null;
    }
}
