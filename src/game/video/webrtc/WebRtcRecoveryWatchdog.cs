namespace Game.Video;

/// <summary>The time limits of a WebRTC session. Every "now" is real time in seconds.</summary>
public sealed class WebRtcRecoveryWatchdog
{
    public const double DisconnectedGraceSeconds = 2.5, IceRestartTimeoutSeconds = 5, ResumeGraceSeconds = 3;

    /// <summary>Longer than the fallback to RTSP waits, so that this one comes first.</summary>
    public const double FirstVideoTimeoutSeconds = 15;

    double? _disconnectedSince, _iceRestartDeadline, _resumeDeadline, _firstVideoDeadline;
    bool _baselineTaken;

    public bool IsIceRestarting => _iceRestartDeadline != null;
    public bool IsResuming => _resumeDeadline != null;

    public void BeginSession(double now) => _firstVideoDeadline = now + FirstVideoTimeoutSeconds;

    public void VideoReceived()
    {
        _firstVideoDeadline = null;
        EndResume();
    }

    public void IceDisconnected(double now) => _disconnectedSince ??= now;

    /// <summary>True when this ends a restart of ICE.</summary>
    public bool IceConnected()
    {
        bool wasRestarting = IsIceRestarting;
        _disconnectedSince = _iceRestartDeadline = null;
        return wasRestarting;
    }

    public void BeginResume(double now)
    {
        _resumeDeadline = now + ResumeGraceSeconds;
        _baselineTaken = false;
    }

    public void EndResume() => _resumeDeadline = null;

    /// <summary>True when the sample shows that pictures arrive again. The first one after the return only counts from before it.</summary>
    public bool IsResumedBy(StreamStatsSample sample)
    {
        if (!IsResuming)
            return false;
        if (!_baselineTaken)
        {
            _baselineTaken = true;
            return false;
        }
        if (sample.FramesDecoded <= 0)
            return false;
        EndResume();
        return true;
    }

    public WebRtcRecoveryAction Check(double now)
    {
        if (_resumeDeadline < now)
            return End(WebRtcRecoveryAction.ResumeTimedOut);
        if (_firstVideoDeadline < now)
            return End(WebRtcRecoveryAction.FirstVideoTimedOut);
        if (IsIceRestarting)
            return now <= _iceRestartDeadline ? WebRtcRecoveryAction.None : End(WebRtcRecoveryAction.IceRestartTimedOut);
        if (!(now - _disconnectedSince >= DisconnectedGraceSeconds))
            return WebRtcRecoveryAction.None;
        _iceRestartDeadline = now + IceRestartTimeoutSeconds;
        return WebRtcRecoveryAction.StartIceRestart;
    }

    public void Reset()
    {
        _disconnectedSince = _iceRestartDeadline = _resumeDeadline = _firstVideoDeadline = null;
        _baselineTaken = false;
    }

    WebRtcRecoveryAction End(WebRtcRecoveryAction action)
    {
        Reset();
        return action;
    }
}
