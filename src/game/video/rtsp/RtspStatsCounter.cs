namespace Game.Video;

/// <summary>Counts the pictures shown: RTSP tells nothing else.</summary>
public sealed class RtspStatsCounter(string decoder)
{
    public const float IntervalSeconds = 1;

    int _frames;
    double _since;

    public void Reset(double now) => (_frames, _since) = (0, now);

    public void FramePresented() => _frames++;

    public bool TryTake(double now, int width, int height, out StreamStatsSample sample)
    {
        sample = default;
        if (now - _since < IntervalSeconds)
            return false;
        sample = StreamStatsSample.FramesOnly(StreamMode.Rtsp, (float)(now - _since), _frames, width, height, decoder);
        Reset(now);
        return true;
    }
}
