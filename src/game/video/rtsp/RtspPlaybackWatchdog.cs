namespace Game.Video;

/// <summary>The time limits of an RTSP player. Every "now" is real time in seconds.</summary>
public sealed class RtspPlaybackWatchdog
{
    public const float FirstFrameTimeoutSeconds = 25, StallTimeoutSeconds = 5;

    double firstFrameDeadline, lastFrameAt;

    /// <summary>A picture came since the player started or the app came back.</summary>
    public bool HasFrame { get; private set; }

    public bool HasPlayerShownVideo { get; private set; }

    public void PlayerStarted(double now)
    {
        HasFrame = HasPlayerShownVideo = false;
        firstFrameDeadline = now + FirstFrameTimeoutSeconds;
    }

    public void BeginResume(double now)
    {
        HasFrame = false;
        firstFrameDeadline = now + StallTimeoutSeconds;
    }

    /// <summary>True for the first picture.</summary>
    public bool FramePresented(double now)
    {
        var isFirst = !HasFrame;
        HasFrame = HasPlayerShownVideo = true;
        lastFrameAt = now;
        return isFirst;
    }

    public double StillSeconds(double now) => HasFrame ? now - lastFrameAt : 0;

    public RtspPlaybackProblem Check(double now) =>
        HasFrame ? StillSeconds(now) > StallTimeoutSeconds ? RtspPlaybackProblem.Stalled : RtspPlaybackProblem.None
        : now > firstFrameDeadline ? RtspPlaybackProblem.NoFirstFrame : RtspPlaybackProblem.None;
}
