/*
 * Keeps one RTSP stream playing, driven by a regular call of Update. Update drains the queue of
 * player failures, then moves the newest picture into the renderer's texture, or asks the watchdog
 * whether one is overdue. Failures meet in RetryOrFail, which stops the player and schedules
 * StartAnew until the retries are used up, and then raises OnUnavailable. A null player means that
 * nothing is playing: a retry is pending, the stream has failed, or the connection is closed.
 */
namespace Game.Video;

/// <summary>Plays a machine's RTSP address and starts a new player when the pictures stay away.</summary>
public sealed class RtspStreamConnection : IStreamConnection
{
    public const int MaxRetries = 5, BaseRetryDelayMs = 2000;

    readonly string url;
    readonly bool verbose;
    readonly IReadOnlyList<string> options;
    readonly IRtspPlayers players;
    readonly Func<double> clock;
    readonly MainThreadQueue queue = new();
    readonly RetryScheduler retry = new(MaxRetries, BaseRetryDelayMs);
    readonly RtspPlaybackWatchdog watchdog = new();
    readonly RtspFrameRenderer renderer = new();
    readonly RtspStatsCounter stats;
    IRtspPlayer? player;
    bool disposed;

    public RtspStreamConnection(string url, StreamSettings settings, IRtspPlayers players, Func<double>? clock = null)
    {
        (this.url, verbose, this.players, this.clock) = (url, settings.VerboseLogs, players, clock ?? (() => Clock.Now));
        options = RtspMediaOptions.Build(settings);
        stats = new RtspStatsCounter(players.DescribeDecoder(options));
        // A static event keeps this object alive until Close unsubscribes.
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
    public double StillSeconds => player is null ? 0 : watchdog.StillSeconds(clock());

    public void Restart()
    {
        if (disposed)
            return;
        // A player that has shown pictures is kept and gets 5 seconds to deliver another. That
        // picture counts as a first one, so OnConnected, OnReady and OnVideoFrame are raised
        // again.
        if (player is not null && watchdog.HasFrame)
        {
            watchdog.BeginResume(clock());
            return;
        }
        // Drops a waiting retry, which would otherwise replace the player started here, and grants
        // the full number of retries again.
        retry.Cancel();
        retry.ResetAttempts();
        StartAnew();
    }

    public void Update()
    {
        // Comes before the check below, because a queued failure runs RetryOrFail, which sets the
        // player to null.
        queue.Drain();
        if (disposed || player is null)
            return;
        if (player.IsHardwareDecoderLost)
        {
            HandleLostDecoder();
            return;
        }
        var now = clock();
        if (stats.TryTake(now, renderer.Width, renderer.Height, out var sample))
            OnStats?.Invoke(sample);
        // The player is tested again because an OnStats handler may have closed the connection.
        // Limits are checked only when no new picture waits, so a picture that is late but there
        // still counts.
        if (player?.TryReadFrame(renderer.Upload) == true)
            HandlePicture(now);
        else if (player is not null)
            CheckTime(now);
    }

    public void Dispose() => Close(blocking: false);

    /// <summary>
    /// Blocks, because a release left to the thread pool might not finish before the process ends.
    /// </summary>
    void Quit() => Close(blocking: true);

    void Close(bool blocking)
    {
        if (disposed)
            return;
        // Set before anything is torn down, so that Restart, StartAnew and RetryOrFail do nothing
        // from here on.
        disposed = true;
        Application.Quitting -= Quit;
        retry.Dispose();
        StopPlayer(blocking);
        renderer.Dispose();
        OnRestarting = OnConnected = OnReady = null;
        OnUnavailable = null;
        OnVideoFrame = null;
        OnStats = null;
    }

    void StartAnew()
    {
        if (disposed)
            return;
        OnRestarting?.Invoke();
        StopPlayer();
        StartPlayer();
    }

    void StartPlayer()
    {
        // A missing library is reported at once and not retried, as waiting would not bring it.
        if (players.UnavailableReason is { } reason)
        {
            Debug.LogError("[RTSP] " + reason);
            OnUnavailable?.Invoke(reason);
            return;
        }
        Debug.Log($"[RTSP] playing {StreamAddress.ForLog(url)} ({string.Join(' ', options)})");
        player = players.TryStart(url, options, queue, verbose, out var error);
        if (player is null)
        {
            RetryOrFail(error ?? "player error");
            return;
        }
        // A failure before this line is not lost: LibVlcPlayer puts it into the queue, which is
        // drained only in Update.
        player.OnFailed += RetryOrFail;
        watchdog.PlayerStarted(clock());
        stats.Reset(clock());
    }

    void StopPlayer(bool blocking = false)
    {
        player?.Stop(blocking);
        player = null;
    }

    void HandlePicture(double now)
    {
        var isFirst = watchdog.FramePresented(now);
        stats.FramePresented();
        if (isFirst)
        {
            // Retries are counted from the last first picture, so a stream that recovers has all
            // of them again.
            retry.ResetAttempts();
            Debug.Log($"[RTSP] first frame {renderer.Width}x{renderer.Height}");
            OnConnected?.Invoke();
            OnReady?.Invoke();
        }
        // TakeOutputChanged stands on the left so that it is called each time and clears its flag.
        // On the right it would be skipped for a first picture, and the next one would announce
        // the same texture again.
        if ((renderer.TakeOutputChanged() || isFirst) && renderer.Output is { } texture)
            OnVideoFrame?.Invoke(texture);
    }

    void CheckTime(double now)
    {
        switch (watchdog.Check(now))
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
        // Without a picture the loss counts as a failed attempt, so a decoder that never works
        // runs out of retries. After one, a new player starts at once and uses up none. HasFrame
        // would not do here, since BeginResume clears it.
        if (!watchdog.HasPlayerShownVideo)
        {
            RetryOrFail("VideoToolbox session invalidated before the first frame");
            return;
        }
        Debug.LogWarning("[RTSP] VideoToolbox session invalidated - restarting the player");
        StartAnew();
    }

    void RetryOrFail(string error)
    {
        // A pending retry already answers the failure; a second report must not use up another
        // attempt.
        if (disposed || retry.IsPending)
            return;
        StopPlayer();
        if (players.DrainLog() is { } said)
            Debug.LogWarning(said == "" ? "[RTSP] libvlc log: <empty>" : "[RTSP] libvlc log:\n" + said);
        if (retry.TrySchedule(StartAnew, out var delay))
        {
            Debug.LogWarning($"[RTSP] {error} - retrying in {delay}ms (attempt {retry.Attempt}/{MaxRetries})");
            return;
        }
        Debug.LogError($"[RTSP] stream failed after {MaxRetries} retries: {error}");
        // No player and no retry are left now, so Update does nothing more until Restart is
        // called.
        OnUnavailable?.Invoke(error);
    }
}
