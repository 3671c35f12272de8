/*
 * Wraps the active connection and passes its events on, so listeners stay subscribed across a
 * change. Restart starts a wait for the first frame, and Update ends it with a switch when it
 * lasts too long. Statistics go through the quality monitor, whose verdict is kept in
 * pendingSwitch until the next Update. Once the fallback is active, neither the wait nor the
 * monitor runs again, so there is no second switch.
 */
namespace Game.Video;

/// <summary>Plays one connection and changes to another, once and for good, when the first brings no picture, gives up or keeps freezing.</summary>
public sealed class FallbackStreamConnection : IStreamConnection
{
    readonly Func<IStreamConnection> createFallback;
    readonly double firstFrameTimeout;
    readonly Func<double> clock;
    readonly FallbackQualityMonitor quality = new();
    IStreamConnection? active;
    /// <summary>
    /// Clock time at which the wait for a first frame began; null when none is awaited.
    /// </summary>
    double? waitingSince;
    /// <summary>
    /// True from the primary's first frame until it restarts or is replaced; only then are freezes
    /// judged.
    /// </summary>
    bool primaryPlaying, disposed;
    string? pendingSwitch;

    public FallbackStreamConnection(IStreamConnection primary, Func<IStreamConnection> createFallback, double firstFrameTimeout, Func<double>? clock = null)
    {
        (this.createFallback, this.firstFrameTimeout, this.clock) = (createFallback, firstFrameTimeout, clock ?? (() => Clock.Now));
        // Only subscribes; playing and the timeout begin with Restart.
        Attach(primary);
    }

    public event Action? OnRestarting;
    public event Action? OnConnected;
    public event Action? OnReady;
    public event Action<string>? OnUnavailable;
    public event Action<Texture>? OnVideoFrame;
    public event Action<StreamMode>? OnModeChanged;
    public event Action<StreamStatsSample>? OnStats;

    public bool IsFallbackActive { get; private set; }
    public StreamMode ActiveMode => active?.ActiveMode ?? StreamMode.WebRtc;
    public double StillSeconds => active?.StillSeconds ?? 0;

    public void Restart()
    {
        if (disposed)
            return;
        WaitForFirstFrame();
        active!.Restart();
    }

    public void Update()
    {
        if (disposed)
            return;
        active!.Update();
        // A handler may have closed this connection meanwhile.
        if (disposed)
            return;
        // While waitingSince is null the comparison is false, so no timeout can strike. With a
        // timeout of 5 and a wait begun at 100, the first Update after 105 switches.
        if (pendingSwitch is { } reason)
            SwitchToFallback(reason);
        else if (clock() - waitingSince > firstFrameTimeout)
            SwitchToFallback(FormattableString.Invariant($"no WebRTC frame within {firstFrameTimeout}s"));
    }

    public void Dispose()
    {
        if (disposed)
            return;
        // Set before anything is torn down, so that later calls to Restart, Update or Dispose
        // return at once.
        disposed = true;
        Detach();
        OnRestarting = OnConnected = OnReady = null;
        OnUnavailable = null;
        OnVideoFrame = null;
        OnModeChanged = null;
        OnStats = null;
    }

    void Attach(IStreamConnection connection)
    {
        active = connection;
        connection.OnRestarting += HandleRestarting;
        connection.OnConnected += HandleConnected;
        connection.OnReady += HandleReady;
        connection.OnUnavailable += HandleUnavailable;
        connection.OnVideoFrame += HandleVideoFrame;
        connection.OnStats += HandleStats;
    }

    void Detach()
    {
        if (active is not { } connection)
            return;
        active = null;
        // Handlers are removed before the connection is disposed, so nothing it raises while
        // closing reaches the listeners.
        connection.OnRestarting -= HandleRestarting;
        connection.OnConnected -= HandleConnected;
        connection.OnReady -= HandleReady;
        connection.OnUnavailable -= HandleUnavailable;
        connection.OnVideoFrame -= HandleVideoFrame;
        connection.OnStats -= HandleStats;
        connection.Dispose();
    }

    void SwitchToFallback(string reason)
    {
        Debug.LogWarning("[Stream] switching to RTSP fallback: " + reason);
        waitingSince = null;
        primaryPlaying = false;
        pendingSwitch = null;
        // Must be set before the restart below: WaitForFirstFrame then does nothing, and the
        // fallback gets no timeout of its own.
        IsFallbackActive = true;
        Detach();
        // The second connection is created only now, after the first has been disposed.
        Attach(createFallback());
        OnModeChanged?.Invoke(ActiveMode);
        // A handler of OnModeChanged may have disposed this object, which leaves active null.
        active?.Restart();
    }

    void WaitForFirstFrame()
    {
        if (IsFallbackActive)
            return;
        waitingSince = clock();
        primaryPlaying = false;
    }

    /// <summary>
    /// A restart that the connection begins by itself also starts the wait anew.
    /// </summary>
    void HandleRestarting()
    {
        WaitForFirstFrame();
        OnRestarting?.Invoke();
    }

    void HandleConnected() => OnConnected?.Invoke();

    void HandleReady() => OnReady?.Invoke();

    void HandleVideoFrame(Texture texture)
    {
        waitingSince = null;
        // On the first frame after a restart the running freeze is forgotten, so the time without
        // a picture does not count as one; earlier freezes still do.
        if (!primaryPlaying)
            quality.ResetFreeze(clock());
        primaryPlaying = !IsFallbackActive;
        OnVideoFrame?.Invoke(texture);
    }

    /// <summary>A change decided here waits for the next <see cref="Update"/>: the connection must not be closed from inside its own event.</summary>
    void HandleStats(StreamStatsSample sample)
    {
        // Listeners get every sample, even those that the monitor does not judge.
        OnStats?.Invoke(sample);
        if (IsFallbackActive || !primaryPlaying || pendingSwitch is not null)
            return;
        if (quality.Add(sample, clock()) is { } reason)
            pendingSwitch = "WebRTC keeps freezing: " + reason;
    }

    void HandleUnavailable(string error)
    {
        // Listeners hear of a failure only from the fallback; one of the primary leads to the
        // switch instead.
        if (IsFallbackActive)
            OnUnavailable?.Invoke(error);
        else
            SwitchToFallback("WebRTC unavailable: " + error);
    }
}
