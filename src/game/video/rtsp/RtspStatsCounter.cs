/*
 * Turns single pictures into one sample per interval: FramePresented counts, and TryTake hands out
 * the count and starts again. Reset must be called when a player starts, or the first interval
 * would reach back before it.
 */
namespace Game.Video;

/// <summary>Counts the pictures shown: RTSP tells nothing else.</summary>
public sealed class RtspStatsCounter(string decoder)
{
    public const float IntervalSeconds = 1;

    int frames;
    double since;

    public void Reset(double now) => (frames, since) = (0, now);

    public void FramePresented() => frames++;

    public bool TryTake(double now, int width, int height, out StreamStatsSample sample)
    {
        sample = default;
        if (now - since < IntervalSeconds)
            return false;
        // Reports the time that really passed: a call after 1.25 s with 30 pictures gives 30 in
        // 1.25 s, not in 1 s.
        sample = StreamStatsSample.FramesOnly(StreamMode.Rtsp, (float)(now - since), frames, width, height, decoder);
        Reset(now);
        return true;
    }
}
