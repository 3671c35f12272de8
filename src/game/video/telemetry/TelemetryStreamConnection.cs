/*
 * Wraps another IStreamConnection, forwards its calls and events, and writes key=value log lines
 * about starts, first frames, freezes and failures. Restart opens the timeline and begins an
 * attempt; the first OnReady of an attempt marks it as playing, and from then on stats samples
 * feed the totals and the freeze detector. A new attempt or the end of the stream closes an open
 * freeze first, so that its time is counted. LogEnd, reached from Dispose or Application.Quitting,
 * writes the summary. Handlers log before they pass an event on.
 */
using System.Globalization;

namespace Game.Video;

/// <summary>Passes a connection through and writes one log line for each notable moment of the stream's life.</summary>
public sealed class TelemetryStreamConnection : IStreamConnection
{
    public const string Tag = "[StreamTelemetry]";

    readonly string streamName;
    readonly bool verbose;
    readonly Func<double> clock;
    readonly Func<string?>? matchId;
    readonly StreamFreezeDetector freeze = new();
    string lastMatchId = "", attempt = "start", decoder = "";
    /// <summary>
    /// A negative startedAt means that no stream is running. A negative firstFrameMs or jitterMs
    /// means that nothing was measured yet, and prints as n/a.
    /// </summary>
    double startedAt = -1, attemptStartedAt, firstFrameMs = -1, freezeSeconds, longestFreeze, jitterMs = -1;
    /// <summary>
    /// BeginAttempt sets awaitsFirstFrame and clears playing; the first HandleReady after it swaps
    /// them. fallbackPending lasts from a mode change to the next restart that the owner did not
    /// ask for.
    /// </summary>
    bool awaitsFirstFrame, playing, restartRequested, fallbackPending, disposed;
    int restarts, reconnects, fallbacks, freezes, width, height;
    /// <summary>
    /// The first sums samples over the stream's whole playing time, the second over the current or
    /// latest freeze.
    /// </summary>
    SampleTotals totals = SampleTotals.Empty, freezeTotals = SampleTotals.Empty;

    public TelemetryStreamConnection(IStreamConnection inner, string streamName, bool verbose, Func<double>? clock = null, Func<string?>? matchId = null)
    {
        (Inner, this.streamName, this.verbose, this.clock, this.matchId) = (inner, streamName, verbose, clock ?? (() => Clock.Now), matchId);
        inner.OnRestarting += HandleRestarting;
        inner.OnConnected += HandleConnected;
        inner.OnReady += HandleReady;
        inner.OnUnavailable += HandleUnavailable;
        inner.OnVideoFrame += HandleVideoFrame;
        inner.OnModeChanged += HandleModeChanged;
        inner.OnStats += HandleStats;
        Application.Quitting += LogEnd;
    }

    public event Action? OnRestarting;
    public event Action? OnConnected;
    public event Action? OnReady;
    public event Action<string>? OnUnavailable;
    public event Action<Texture>? OnVideoFrame;
    public event Action<StreamMode>? OnModeChanged;
    public event Action<StreamStatsSample>? OnStats;

    public IStreamConnection Inner { get; }
    public StreamMode ActiveMode => Inner.ActiveMode;
    public double StillSeconds => Inner.StillSeconds;

    public void Restart()
    {
        if (disposed)
            return;
        var now = clock();
        // Later restarts find startedAt set, so they count as restarts and leave the start of the
        // stream's duration alone.
        var isFirst = startedAt < 0;
        if (isFirst)
        {
            startedAt = now;
            Log($"stream_start {Describe()} network={StreamNetworkDiagnostics.NetworkType()}");
        }
        else
        {
            restarts++;
            Log($"stream_restart {Describe()} count={restarts} network={StreamNetworkDiagnostics.NetworkType()}");
        }
        BeginAttempt(isFirst ? "start" : "restart", now);
        // The inner connection may raise OnRestarting from inside this call. The flag tells
        // HandleRestarting that the attempt has already begun and been logged, and the finally
        // clears it even when the call throws.
        restartRequested = true;
        try
        {
            Inner.Restart();
        }
        finally
        {
            restartRequested = false;
        }
    }

    public void Update()
    {
        if (disposed)
            return;
        // Nobody sees a minimised picture stand still.
        if (Application.IsPaused)
            EndFreeze(clock(), "minimised");
        Inner.Update();
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        // Comes before the inner connection is disposed, because the summary still reads
        // ActiveMode from it.
        LogEnd();
        Inner.OnRestarting -= HandleRestarting;
        Inner.OnConnected -= HandleConnected;
        Inner.OnReady -= HandleReady;
        Inner.OnUnavailable -= HandleUnavailable;
        Inner.OnVideoFrame -= HandleVideoFrame;
        Inner.OnModeChanged -= HandleModeChanged;
        Inner.OnStats -= HandleStats;
        Inner.Dispose();
        OnRestarting = OnConnected = OnReady = null;
        OnUnavailable = null;
        OnVideoFrame = null;
        OnModeChanged = null;
        OnStats = null;
    }

    void HandleRestarting()
    {
        // The owner's restart is counted by Restart itself.
        if (!restartRequested)
        {
            // A mode change has already been logged and counted as a fallback, so the restart that
            // follows it must not count as a reconnect too.
            var isFallback = fallbackPending;
            fallbackPending = false;
            if (!isFallback)
            {
                reconnects++;
                Log($"stream_reconnect {Describe()} count={reconnects} network={StreamNetworkDiagnostics.NetworkType()}");
            }
            BeginAttempt(isFallback ? "fallback" : "reconnect", clock());
        }
        OnRestarting?.Invoke();
    }

    void HandleConnected() => OnConnected?.Invoke();

    void HandleReady()
    {
        // OnReady can come again within an attempt, for example when the picture's size changes
        // and a new texture is made. Such repeats are passed on without a log line.
        if (awaitsFirstFrame)
        {
            // Measured from the start of this attempt, not of the stream: begun at 12.0 and ready
            // at 12.5 gives 500 ms.
            var ms = (clock() - attemptStartedAt) * 1000;
            (awaitsFirstFrame, playing) = (false, true);
            freeze.Reset(clock());
            // Keeps the time of the first attempt that got a picture. If the start fails and a
            // reconnect shows one after 800 ms, the summary says 800.
            if (firstFrameMs < 0)
                firstFrameMs = ms;
            Log($"first_frame {Describe()} attempt={attempt} ms={Ms(ms)}");
        }
        OnReady?.Invoke();
    }

    void HandleUnavailable(string reason)
    {
        Warn($"stream_unavailable {Describe()} error=\"{reason}\"");
        OnUnavailable?.Invoke(reason);
    }

    void HandleVideoFrame(Texture texture) => OnVideoFrame?.Invoke(texture);

    void HandleModeChanged(StreamMode mode)
    {
        fallbacks++;
        // Set before the event goes out, so that a restart raised by a listener is already
        // labelled as a fallback.
        fallbackPending = true;
        Log($"stream_fallback {Describe()} network={StreamNetworkDiagnostics.NetworkType()}");
        OnModeChanged?.Invoke(mode);
    }

    void HandleStats(StreamStatsSample sample)
    {
        // Size, decoder and jitter keep their last known value when a sample lacks them, so that
        // the summary and the freeze lines still have something to show.
        if (sample.Width > 0)
            (width, height) = (sample.Width, sample.Height);
        if (!string.IsNullOrEmpty(sample.Decoder))
            decoder = sample.Decoder;
        if (sample.JitterBufferMs >= 0)
            jitterMs = sample.JitterBufferMs;
        if (verbose)
        {
            // The lower bound of 0.001 keeps the division finite for an empty interval. Normally
            // 15 frames in 0.5 s give 30.0 fps.
            Log($"stream_stats {Describe()} interval={Seconds(sample.IntervalSeconds)} frames={sample.FramesDecoded} fps={Number(sample.FramesDecoded / Math.Max(sample.IntervalSeconds, 0.001))}"
                + $" key_frames={Count(sample.KeyFramesDecoded)} dropped={Count(sample.FramesDropped)} kbps={Kbps(sample.BytesReceived, sample.IntervalSeconds)} loss={Loss(sample.PacketsLost, sample.PacketsReceived)}"
                + $" pli={Count(sample.PliCount)} jitter_ms={Ms(sample.JitterBufferMs)} receiver_freezes={Count(sample.ReceiverFreezes)} resolution={Resolution(sample.Width, sample.Height)} decoder={Text(sample.Decoder)}");
        }
        // Samples taken while an attempt still waits for its first frame are left out, or
        // negotiation time would pull down the averages.
        if (playing)
        {
            totals = totals.Add(sample);
            AccountFreeze(sample);
        }
        OnStats?.Invoke(sample);
    }

    void AccountFreeze(StreamStatsSample sample)
    {
        // Read before Add, which may change the kind; the old and the new kind together tell an
        // end, a change and a start apart.
        var was = freeze.Kind;
        // The sample that ends a freeze still belongs to it, so it is added before the detector
        // sees it.
        if (was != StreamFreezeKind.None)
            freezeTotals = freezeTotals.Add(sample);
        if (!freeze.Add(sample, clock()))
            return;
        if (freeze.Kind == StreamFreezeKind.None)
        {
            LogFreezeEnd(was, freeze.LastFreezeSeconds, "resumed");
        }
        else if (was != StreamFreezeKind.None)
        {
            Warn($"stream_freeze_change {Describe()} kind={freeze.Kind} was={was}");
        }
        else
        {
            freezes++;
            // Starts from the sample that revealed the freeze and drops the sums of the one
            // before.
            freezeTotals = SampleTotals.Empty.Add(sample);
            Warn($"stream_freeze_start {Describe()} kind={freeze.Kind} count={freezes} jitter_ms={Ms(jitterMs)} network={StreamNetworkDiagnostics.NetworkType()}");
        }
    }

    void BeginAttempt(string attempt, double now)
    {
        // The name of the new attempt doubles as the reason why the open freeze ended.
        EndFreeze(now, attempt);
        (this.attempt, attemptStartedAt, awaitsFirstFrame, playing) = (attempt, now, true, false);
    }

    void EndFreeze(double now, string reason)
    {
        // A freeze that is cut short has no length from the detector yet, so it is reckoned from
        // FrozenSince.
        if (freeze.Kind != StreamFreezeKind.None)
            LogFreezeEnd(freeze.Kind, now - freeze.FrozenSince, reason);
        // Done even without a freeze, so that stillness seen before this moment doesn't count
        // afterwards.
        freeze.Reset(now);
    }

    void LogFreezeEnd(StreamFreezeKind kind, double seconds, string reason)
    {
        freezeSeconds += seconds;
        longestFreeze = Math.Max(longestFreeze, seconds);
        Warn($"stream_freeze_end {Describe()} kind={kind} duration={Seconds(seconds)} reason={reason} loss={Loss(freezeTotals.PacketsLost, freezeTotals.PacketsReceived)}"
            + $" pli={Count(freezeTotals.Pli)} key_frames={Count(freezeTotals.KeyFrames)} jitter_ms={Ms(jitterMs)}");
    }

    /// <summary>Once, for a program that ends may dispose its streams or not.</summary>
    void LogEnd()
    {
        Application.Quitting -= LogEnd;
        // Nothing was started, or the summary has already been written.
        if (startedAt < 0)
            return;
        var now = clock();
        // Must come before the summary, which would otherwise miss the length of a freeze that is
        // still open.
        EndFreeze(now, "dispose");
        LogSummary(now);
        // Makes a Dispose after Quitting return early instead of writing a second summary.
        startedAt = -1;
    }

    /// <summary>
    /// Averages are weighted by time: 1500 frames over 50 playing seconds give 30.0 fps. Without
    /// playing time, -1 turns into n/a.
    /// </summary>
    void LogSummary(double now) =>
        Log($"stream_summary {Describe()} duration={Seconds(now - startedAt)} first_frame_ms={Ms(firstFrameMs)} restarts={restarts} reconnects={reconnects} fallbacks={fallbacks}"
            + $" freezes={freezes} freeze_total={Seconds(freezeSeconds)} longest_freeze={Seconds(longestFreeze)} avg_fps={Number(totals.Seconds > 0 ? totals.Frames / totals.Seconds : -1)}"
            + $" avg_kbps={Kbps(totals.Bytes, totals.Seconds)} loss={Loss(totals.PacketsLost, totals.PacketsReceived)} dropped={Count(totals.Dropped)} pli={Count(totals.Pli)}"
            + $" receiver_freezes={Count(totals.ReceiverFreezes)} receiver_freeze_total={Seconds(totals.ReceiverFreezesSeconds)} resolution={Resolution(width, height)}"
            + $" decoder={Text(decoder)} network={StreamNetworkDiagnostics.NetworkType()}");

    string Describe()
    {
        // Asked anew for each line. When the id is gone again, the last one is kept, so that
        // closing lines still name their match.
        if (matchId?.Invoke() is { Length: > 0 } id)
            lastMatchId = id;
        var transport = ActiveMode switch { StreamMode.Rtsp => "RTSP", StreamMode.Whep => "WHEP", _ => "WebRTC" };
        return $"stream={streamName} match={(lastMatchId == "" ? "n/a" : lastMatchId)} transport={transport}";
    }

    static void Log(string line) => Debug.Log($"{Tag} {line}");

    static void Warn(string line) => Debug.LogWarning($"{Tag} {line}");

    /// <summary>
    /// Negative counts stand for unknown, which is kept apart from a true zero.
    /// </summary>
    static string Count(long value) => value < 0 ? "n/a" : value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Bytes to kilobits per second: 125000 bytes in 1 s give 1000.
    /// </summary>
    static string Kbps(long bytes, double seconds) => bytes < 0 || seconds <= 0 ? "n/a" : Format(bytes * 8 / 1000.0 / seconds, "0");

    /// <summary>
    /// The share of lost packets among lost and received ones: 1 lost and 199 received give 0.5%.
    /// No packets at all give 0.0% instead of a division by zero.
    /// </summary>
    static string Loss(long lost, long received) =>
        lost < 0 || received < 0 ? "n/a" : lost + received < 1 ? "0.0%" : Format(lost * 100.0 / (lost + received), "0.0") + "%";

    static string Ms(double value) => value >= 0 ? Format(value, "0") : "n/a";

    static string Number(double value) => value >= 0 ? Format(value, "0.0") : "n/a";

    static string Seconds(double value) => value >= 0 ? Format(value, "0.0") + "s" : "n/a";

    static string Resolution(int width, int height) => width <= 0 ? "n/a" : $"{width}x{height}";

    /// <summary>
    /// Spaces would break a line that is split into key=value pairs at spaces.
    /// </summary>
    static string Text(string? text) => string.IsNullOrEmpty(text) ? "n/a" : text.Replace(' ', '_');

    /// <summary>
    /// The invariant culture keeps the decimal point the same on every machine, so that logs can be
    /// compared.
    /// </summary>
    static string Format(double value, string format) => value.ToString(format, CultureInfo.InvariantCulture);
}
