using Engine;

namespace Game.Video;

/// <summary>Plays one connection and changes to another, once and for good, when the first brings no picture, gives up or keeps freezing.</summary>
public sealed class FallbackStreamConnection : IStreamConnection
{
    readonly Func<IStreamConnection> _createFallback;
    readonly double _firstFrameTimeout;
    readonly Func<double> _clock;
    readonly FallbackQualityMonitor _quality = new();
    IStreamConnection? _active;
    double? _waitingSince;
    bool _primaryPlaying, _disposed;
    string? _pendingSwitch;

    public FallbackStreamConnection(IStreamConnection primary, Func<IStreamConnection> createFallback, double firstFrameTimeout, Func<double>? clock = null)
    {
        (_createFallback, _firstFrameTimeout, _clock) = (createFallback, firstFrameTimeout, clock ?? (() => Clock.Now));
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
    public StreamMode ActiveMode => _active?.ActiveMode ?? StreamMode.WebRtc;

    public void Restart()
    {
        if (_disposed)
            return;
        WaitForFirstFrame();
        _active!.Restart();
    }

    public void Update()
    {
        if (_disposed)
            return;
        _active!.Update();
        // A handler may have closed this connection meanwhile.
        if (_disposed)
            return;
        if (_pendingSwitch is { } reason)
            SwitchToFallback(reason);
        else if (_clock() - _waitingSince > _firstFrameTimeout)
            SwitchToFallback(FormattableString.Invariant($"no WebRTC frame within {_firstFrameTimeout}s"));
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        Detach();
        OnRestarting = OnConnected = OnReady = null;
        OnUnavailable = null;
        OnVideoFrame = null;
        OnModeChanged = null;
        OnStats = null;
    }

    void Attach(IStreamConnection connection)
    {
        _active = connection;
        connection.OnRestarting += HandleRestarting;
        connection.OnConnected += HandleConnected;
        connection.OnReady += HandleReady;
        connection.OnUnavailable += HandleUnavailable;
        connection.OnVideoFrame += HandleVideoFrame;
        connection.OnStats += HandleStats;
    }

    void Detach()
    {
        if (_active is not { } connection)
            return;
        _active = null;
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
        _waitingSince = null;
        _primaryPlaying = false;
        _pendingSwitch = null;
        IsFallbackActive = true;
        Detach();
        Attach(_createFallback());
        OnModeChanged?.Invoke(ActiveMode);
        _active?.Restart();
    }

    void WaitForFirstFrame()
    {
        if (IsFallbackActive)
            return;
        _waitingSince = _clock();
        _primaryPlaying = false;
        _quality.ResetFreeze();
    }

    void HandleRestarting()
    {
        WaitForFirstFrame();
        OnRestarting?.Invoke();
    }

    void HandleConnected() => OnConnected?.Invoke();

    void HandleReady() => OnReady?.Invoke();

    void HandleVideoFrame(Texture texture)
    {
        _waitingSince = null;
        _primaryPlaying = !IsFallbackActive;
        OnVideoFrame?.Invoke(texture);
    }

    /// <summary>A change decided here waits for the next <see cref="Update"/>: the connection must not be closed from inside its own event.</summary>
    void HandleStats(StreamStatsSample sample)
    {
        OnStats?.Invoke(sample);
        if (IsFallbackActive || !_primaryPlaying || _pendingSwitch != null)
            return;
        if (_quality.Add(sample, _clock()) is { } reason)
            _pendingSwitch = "WebRTC keeps freezing: " + reason;
    }

    void HandleUnavailable(string error)
    {
        if (IsFallbackActive)
            OnUnavailable?.Invoke(error);
        else
            SwitchToFallback("WebRTC unavailable: " + error);
    }
}
