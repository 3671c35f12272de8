namespace Game.Video;

/// <summary>The time limits of a WebRTC session. Every "now" is real time in seconds.</summary>
public sealed class WebRtcRecoveryWatchdog
{
    public const double DisconnectedGraceSeconds = 2.5, IceRestartTimeoutSeconds = 5, ResumeGraceSeconds = 3;

    /// <summary>Without a picture for so long, and without signaling to ask for one: the server itself has gone.</summary>
    public const double AllLostSeconds = 0.5;

    /// <summary>Longer than the fallback to RTSP waits, so that this one comes first.</summary>
    public const double FirstVideoTimeoutSeconds = 15;

    double? disconnectedSince, iceRestartDeadline, resumeDeadline, firstVideoDeadline, lastPictureAt;
    bool baselineTaken;

    public bool IsIceRestarting => iceRestartDeadline is not null;
    public bool IsResuming => resumeDeadline is not null;

    public void BeginSession(double now)
    {
        firstVideoDeadline = now + FirstVideoTimeoutSeconds;
        lastPictureAt = null;
    }

    public void VideoReceived()
    {
        firstVideoDeadline = null;
        EndResume();
    }

    public void IceDisconnected(double now) => disconnectedSince ??= now;

    /// <summary>Ends no restart of ICE: a line that brings no picture is as good as dead.</summary>
    public void IceConnected() => disconnectedSince = null;

    /// <summary>True when this ends a restart of ICE.</summary>
    public bool PictureShown(double now)
    {
        var wasRestarting = IsIceRestarting;
        disconnectedSince = iceRestartDeadline = null;
        lastPictureAt = now;
        return wasRestarting;
    }

    /// <summary>How long the session's picture has stood still, also while a retry waits; 0 before the first.</summary>
    public double StillSeconds(double now) => now - lastPictureAt ?? 0;

    public void BeginResume(double now)
    {
        resumeDeadline = now + ResumeGraceSeconds;
        baselineTaken = false;
    }

    public void EndResume() => resumeDeadline = null;

    /// <summary>True when the sample shows that pictures arrive again. The first one after the return only counts from before it.</summary>
    public bool IsResumedBy(StreamStatsSample sample)
    {
        if (!IsResuming)
            return false;
        if (!baselineTaken)
        {
            baselineTaken = true;
            return false;
        }
        if (sample.FramesDecoded <= 0)
            return false;
        EndResume();
        return true;
    }

    public WebRtcRecoveryAction Check(double now, bool hasSignaling)
    {
        if (resumeDeadline < now)
            return End(WebRtcRecoveryAction.ResumeTimedOut);
        if (firstVideoDeadline < now || !IsResuming && StillSeconds(now) > FirstVideoTimeoutSeconds)
            return End(WebRtcRecoveryAction.FirstVideoTimedOut);
        if (IsIceRestarting)
            return now <= iceRestartDeadline ? WebRtcRecoveryAction.None : End(WebRtcRecoveryAction.IceRestartTimedOut);
        if (!hasSignaling && StillSeconds(now) >= AllLostSeconds)
            return End(WebRtcRecoveryAction.AllLost);
        if (!(now - disconnectedSince >= DisconnectedGraceSeconds))
            return WebRtcRecoveryAction.None;
        iceRestartDeadline = now + IceRestartTimeoutSeconds;
        return WebRtcRecoveryAction.StartIceRestart;
    }

    public void Reset()
    {
        disconnectedSince = iceRestartDeadline = resumeDeadline = firstVideoDeadline = null;
        baselineTaken = false;
    }

    WebRtcRecoveryAction End(WebRtcRecoveryAction action)
    {
        Reset();
        return action;
    }
}
