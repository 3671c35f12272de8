using Engine;

namespace Game.Video;

/// <summary>Plays a machine's RTSP address and starts a new player when the pictures stay away.</summary>
public sealed class RtspStreamConnection : IStreamConnection
{
    public const int MaxRetries = 5, BaseRetryDelayMs = 2000;

    readonly string _url;
    readonly bool _verbose;
    readonly IReadOnlyList<string> _options;
    readonly IRtspPlayers _players;
    readonly Func<double> _clock;
    readonly MainThreadQueue _queue = new();
    readonly RetryScheduler _retry = new(MaxRetries, BaseRetryDelayMs);
    readonly RtspPlaybackWatchdog _watchdog = new();
    readonly RtspFrameRenderer _renderer = new();
    readonly RtspStatsCounter _stats;
    IRtspPlayer? _player;
    bool _disposed;

    public RtspStreamConnection(string url, StreamSettings settings, IRtspPlayers players, Func<double>? clock = null)
    {
        (_url, _verbose, _players, _clock) = (url, settings.VerboseLogs, players, clock ?? (() => Clock.Now));
        _options = RtspMediaOptions.Build(settings);
        _stats = new RtspStatsCounter(players.DescribeDecoder(_options));
        Application.Quitting += Quit;
    }

    public event Action? OnRestarting;
    public event Action? OnConnected;
    public event Action? OnReady;
    public event Action<string>? OnUnavailable;
    public event Action<Texture>? OnVideoFrame;
    public event Action<StreamStatsSample>? OnStats;

    /// <summary>Never raised: the transport stays what it is.</summary>
    public event Action<StreamMode>? OnModeChanged { add { } remove { } }

    public StreamMode ActiveMode => StreamMode.Rtsp;

    public void Restart()
    {
        if (_disposed)
            return;
        if (_player != null && _watchdog.HasFrame)
        {
            _watchdog.BeginResume(_clock());
            return;
        }
        _retry.Cancel();
        _retry.ResetAttempts();
        StartAnew();
    }

    public void Update()
    {
        _queue.Drain();
        if (_disposed || _player == null)
            return;
        if (_player.IsHardwareDecoderLost)
        {
            HandleLostDecoder();
            return;
        }
        double now = _clock();
        if (_stats.TryTake(now, _renderer.Width, _renderer.Height, out StreamStatsSample sample))
            OnStats?.Invoke(sample);
        if (_player?.TryReadFrame(_renderer.Upload) == true)
            HandlePicture(now);
        else if (_player != null)
            CheckTime(now);
    }

    public void Dispose() => Close(blocking: false);

    void Quit() => Close(blocking: true);

    void Close(bool blocking)
    {
        if (_disposed)
            return;
        _disposed = true;
        Application.Quitting -= Quit;
        _retry.Dispose();
        StopPlayer(blocking);
        _renderer.Dispose();
        OnRestarting = OnConnected = OnReady = null;
        OnUnavailable = null;
        OnVideoFrame = null;
        OnStats = null;
    }

    void StartAnew()
    {
        if (_disposed)
            return;
        OnRestarting?.Invoke();
        StopPlayer();
        StartPlayer();
    }

    void StartPlayer()
    {
        if (_players.UnavailableReason is { } reason)
        {
            Debug.LogError("[RTSP] " + reason);
            OnUnavailable?.Invoke(reason);
            return;
        }
        Debug.Log($"[RTSP] playing {StreamAddress.ForLog(_url)} ({string.Join(' ', _options)})");
        _player = _players.TryStart(_url, _options, _queue, _verbose, out string? error);
        if (_player == null)
        {
            RetryOrFail(error ?? "player error");
            return;
        }
        _player.OnFailed += RetryOrFail;
        _watchdog.PlayerStarted(_clock());
        _stats.Reset(_clock());
    }

    void StopPlayer(bool blocking = false)
    {
        _player?.Stop(blocking);
        _player = null;
    }

    void HandlePicture(double now)
    {
        bool isFirst = _watchdog.FramePresented(now);
        _stats.FramePresented();
        if (isFirst)
        {
            _retry.ResetAttempts();
            Debug.Log($"[RTSP] first frame {_renderer.Width}x{_renderer.Height}");
            OnConnected?.Invoke();
            OnReady?.Invoke();
        }
        if ((_renderer.TakeOutputChanged() || isFirst) && _renderer.Output is { } texture)
            OnVideoFrame?.Invoke(texture);
    }

    void CheckTime(double now)
    {
        switch (_watchdog.Check(now))
        {
            case RtspPlaybackProblem.Stalled:
                RetryOrFail($"stream stalled for {RtspPlaybackWatchdog.StallTimeoutSeconds}s");
                break;
            case RtspPlaybackProblem.NoFirstFrame:
                RetryOrFail("no frame in time");
                break;
        }
    }

    void HandleLostDecoder()
    {
        if (!_watchdog.HasPlayerShownVideo)
        {
            RetryOrFail("VideoToolbox session invalidated before the first frame");
            return;
        }
        Debug.LogWarning("[RTSP] VideoToolbox session invalidated - restarting the player");
        StartAnew();
    }

    void RetryOrFail(string error)
    {
        if (_disposed || _retry.IsPending)
            return;
        StopPlayer();
        if (_players.DrainLog() is { } said)
            Debug.LogWarning(said == "" ? "[RTSP] libvlc log: <empty>" : "[RTSP] libvlc log:\n" + said);
        if (_retry.TrySchedule(StartAnew, out int delay))
        {
            Debug.LogWarning($"[RTSP] {error} - retrying in {delay}ms (attempt {_retry.Attempt}/{MaxRetries})");
            return;
        }
        Debug.LogError($"[RTSP] stream failed after {MaxRetries} retries: {error}");
        OnUnavailable?.Invoke(error);
    }
}
