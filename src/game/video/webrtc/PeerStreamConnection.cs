/*
 * Runs the life of a WebRTC session, while subclasses supply the signaling and build the peer with
 * CreatePeer. Restart either keeps a living peer and waits for frames to resume, or goes through
 * Reconnect to RetryNow, which stops the old session and opens a new one. Update is the heartbeat:
 * it fetches messages, drains the queue of deferred events, shows the newest picture, lets the
 * watchdog judge the session and polls statistics. Failures meet in RetryOrFail, which schedules
 * another RetryNow or ends with OnUnavailable.
 */
using Media;

namespace Game.Video;

/// <summary>
/// What the WebRTC connections share, however they negotiate: one session at a time, a bounded number of retries, a short wait for pictures
/// when the app comes back, and statistics.
/// </summary>
public abstract class PeerStreamConnection : IStreamConnection
{
    public const int MaxRetries = 5, BaseRetryDelayMs = 2000;
    /// <summary>
    /// Polls run twice as often during a resume, so that returning frames are noticed sooner.
    /// </summary>
    public const double StatsIntervalSeconds = 1, ResumeStatsIntervalSeconds = 0.5;

    readonly string tag, address, stunServer;
    readonly IVideoReceivers receivers;
    readonly RetryScheduler retry = new(MaxRetries, BaseRetryDelayMs);
    WebRtcStatsSampler? stats;

    private protected PeerStreamConnection(string tag, string address, bool verbose, string stunServer, IVideoReceivers receivers) =>
        (this.tag, this.address, Verbose, this.stunServer, this.receivers) = (tag, address, verbose, stunServer, receivers);

    public event Action? OnRestarting;
    public event Action? OnConnected;
    public event Action? OnReady;
    public event Action<string>? OnUnavailable;
    public event Action<Texture>? OnVideoFrame;
    public event Action<StreamStatsSample>? OnStats;

    /// <summary>Never raised: the transport stays what it is.</summary>
    public event Action<StreamMode>? OnModeChanged { add { } remove { } }

    public abstract StreamMode ActiveMode { get; }
    public double StillSeconds => Watchdog.StillSeconds(Clock.Now);

    private protected bool Verbose { get; }
    private protected bool IsDisposed { get; private set; }
    private protected MainThreadQueue Queue { get; } = new();
    private protected WebRtcRecoveryWatchdog Watchdog { get; } = new();
    private protected WebRtcPlaybackPeer? Peer { get; private set; }

    /// <summary>
    /// Keeping the peer makes sense when it has a living picture, its statistics can prove that
    /// frames resume, and no retry is about to replace it.
    /// </summary>
    bool CanResume => Peer is { VideoTexture.IsAlive: true } && stats is { IsBroken: false } && !retry.IsPending;

    public void Restart()
    {
        if (IsDisposed)
            return;
        if (!CanResume)
        {
            Reconnect();
            return;
        }
        // From here either PollStats sees frames and announces the picture again, or the watchdog
        // reports ResumeTimedOut and React reconnects.
        Watchdog.BeginResume(Clock.Now);
        stats!.RequestNow(Clock.Now);
        Debug.Log($"{tag} focus regained - keeping the peer connection if frames resume within {WebRtcRecoveryWatchdog.ResumeGraceSeconds}s");
    }

    public void Update()
    {
        ReceiveMessages();
        Queue.Drain();
        // Messages and queued actions run foreign code that may have disposed this connection.
        if (IsDisposed)
            return;
        var now = Clock.Now;
        if (Peer?.Update() == true && Watchdog.PictureShown(now))
            Debug.Log($"{tag} ICE restart reconnected");
        // While a retry waits, the session is already given up and the watchdog's verdict would no
        // longer matter.
        if (!retry.IsPending)
            React(Watchdog.Check(now, HasSignaling));
        // React may just have stopped the session, so Peer is checked again. stats is set whenever
        // Peer is: CreatePeer fills both and StopSession clears both.
        if (Peer is not null)
            PollStats(now);
    }

    public void Dispose()
    {
        // Set first, so that retries and queued actions that still come do nothing.
        IsDisposed = true;
        retry.Dispose();
        StopSession();
        OnRestarting = OnConnected = OnReady = null;
        OnUnavailable = null;
        OnVideoFrame = null;
        OnStats = null;
    }

    /// <summary>Starts to negotiate a session. The one before is stopped by then.</summary>
    private protected abstract void OpenSignaling();

    /// <summary>
    /// Also called when nothing is open, as before the very first session, so an override must bear
    /// that.
    /// </summary>
    private protected abstract void CloseSignaling();

    /// <summary>Messages that wait to be fetched, once a frame.</summary>
    private protected virtual void ReceiveMessages()
    {
    }

    private protected virtual void SendCandidate(IceCandidate candidate)
    {
    }

    /// <summary>False when a socket that the session was negotiated on has closed. One call needs none.</summary>
    private protected virtual bool HasSignaling => true;

    /// <summary>The line has been dead for <see cref="WebRtcRecoveryWatchdog.DisconnectedGraceSeconds"/>.</summary>
    private protected abstract void RecoverLine();

    private protected abstract string LineLostReason { get; }

    private protected abstract string DescribeGivingUp(string reason);

    /// <summary>
    /// To be called from a session that RetryNow has opened: it replaces Peer without disposing the
    /// one before, which StopSession has done by then.
    /// </summary>
    private protected WebRtcPlaybackPeer CreatePeer()
    {
        Peer = new WebRtcPlaybackPeer(Queue, Verbose, receivers.Create(address, stunServer), stunServer);
        // A failed peer lives on until its retry starts. UnlessRetrying keeps its late events from
        // reaching listeners or the watchdog.
        Peer.OnConnected += () => UnlessRetrying(() => OnConnected?.Invoke());
        Peer.OnFailed += RetryOrFail;
        Peer.OnIceConnected += () => UnlessRetrying(Watchdog.IceConnected);
        Peer.OnIceDisconnected += () => UnlessRetrying(() => Watchdog.IceDisconnected(Clock.Now));
        Peer.OnLocalCandidate += SendCandidate;
        Peer.OnVideoReceived += HandleVideo;
        stats = new WebRtcStatsSampler(Peer.GetStats, Clock.Now);
        return Peer;
    }

    /// <summary>The first failure wins: those that follow while a retry waits are its consequences.</summary>
    private protected void RetryOrFail(string reason)
    {
        if (IsDisposed || retry.IsPending)
            return;
        Watchdog.Reset();
        // The session is not stopped here, so its last picture stays until RetryNow runs. When
        // nothing more can be scheduled, it is stopped and the owner is told.
        if (retry.TrySchedule(RetryNow, out var delay))
        {
            Debug.LogWarning($"{tag} {reason} - retrying in {delay}ms (attempt {retry.Attempt}/{MaxRetries})");
            return;
        }
        if (Verbose)
            Debug.LogError(DescribeGivingUp(reason));
        StopSession();
        OnUnavailable?.Invoke(reason);
    }

    /// <summary>For what no retry can mend. The event comes with the next <see cref="Update"/>, never from inside the call that failed.</summary>
    private protected void GiveUp(string reason)
    {
        Debug.LogWarning($"{tag} {reason}");
        StopSession();
        Queue.Enqueue(() =>
        {
            // The owner may dispose the connection between the queuing and the next Update.
            if (!IsDisposed)
                OnUnavailable?.Invoke(reason);
        });
    }

    void Reconnect()
    {
        // A retry left waiting would later tear down the session that starts now. Resetting the
        // attempts gives the new session the full number of retries.
        retry.Cancel();
        retry.ResetAttempts();
        RetryNow();
    }

    void RetryNow()
    {
        if (IsDisposed)
            return;
        // Raised while the old peer and its texture still exist, so that listeners can let go of
        // the picture before StopSession disposes it.
        OnRestarting?.Invoke();
        StopSession();
        if (receivers.Missing is { } missing)
        {
            GiveUp(missing);
            return;
        }
        // Must follow StopSession, which resets the watchdog.
        Watchdog.BeginSession(Clock.Now);
        OpenSignaling();
    }

    void StopSession()
    {
        CloseSignaling();
        Peer?.Dispose();
        Peer = null;
        stats = null;
        Watchdog.Reset();
    }

    void React(WebRtcRecoveryAction action)
    {
        // Timeouts of the first video and of an ICE restart use up a retry. A failed resume or a
        // total loss starts over with fresh attempts, and StartIceRestart leaves the mending to
        // the subclass.
        switch (action)
        {
            case WebRtcRecoveryAction.ResumeTimedOut:
                Debug.LogWarning($"{tag} no frames within {WebRtcRecoveryWatchdog.ResumeGraceSeconds}s after resume - reconnecting");
                Reconnect();
                break;
            case WebRtcRecoveryAction.FirstVideoTimedOut:
                RetryOrFail($"no video within {WebRtcRecoveryWatchdog.FirstVideoTimeoutSeconds}s");
                break;
            case WebRtcRecoveryAction.IceRestartTimedOut:
                RetryOrFail(LineLostReason);
                break;
            case WebRtcRecoveryAction.AllLost:
                Debug.LogWarning($"{tag} neither pictures nor signaling - reconnecting");
                Reconnect();
                break;
            case WebRtcRecoveryAction.StartIceRestart:
                RecoverLine();
                break;
        }
    }

    void PollStats(double now)
    {
        if (!stats!.TryPoll(now, Watchdog.IsResuming ? ResumeStatsIntervalSeconds : StatsIntervalSeconds, out var sample))
            return;
        OnStats?.Invoke(sample);
        // Peer is looked at anew, since an OnStats listener may have stopped the session.
        if (!Watchdog.IsResumedBy(sample) || Peer is not { VideoTexture: { } texture })
            return;
        Debug.Log($"{tag} frames resumed - peer connection kept");
        // The peer announces a texture only when it makes a new one. After a resume the old one
        // goes on, so both events are raised here by hand.
        OnReady?.Invoke();
        OnVideoFrame?.Invoke(texture);
    }

    void HandleVideo(Texture texture)
    {
        // A connection that never shows a picture is a failure like any other, so only the picture starts the count anew.
        if (!retry.IsPending)
            retry.ResetAttempts();
        Watchdog.VideoReceived();
        OnReady?.Invoke();
        OnVideoFrame?.Invoke(texture);
    }

    void UnlessRetrying(Action action)
    {
        if (!retry.IsPending)
            action();
    }
}
