using System.Globalization;
using Engine;

namespace Game.Video;

/// <summary>Passes a connection through and writes one log line for each notable moment of the stream's life.</summary>
public sealed class TelemetryStreamConnection : IStreamConnection
{
    public const string Tag = "[StreamTelemetry]";

    readonly string _streamName;
    readonly bool _verbose;
    readonly Func<double> _clock;
    readonly Func<string?>? _matchId;
    readonly StreamFreezeDetector _freeze = new();
    string _lastMatchId = "", _attempt = "start", _decoder = "";
    double _startedAt = -1, _attemptStartedAt, _firstFrameMs = -1, _freezeSeconds, _longestFreeze, _jitterMs = -1;
    bool _awaitsFirstFrame, _playing, _restartRequested, _fallbackPending, _disposed;
    int _restarts, _reconnects, _fallbacks, _freezes, _width, _height;
    SampleTotals _totals = SampleTotals.Empty, _freezeTotals = SampleTotals.Empty;

    public TelemetryStreamConnection(IStreamConnection inner, string streamName, bool verbose, Func<double>? clock = null, Func<string?>? matchId = null)
    {
        (Inner, _streamName, _verbose, _clock, _matchId) = (inner, streamName, verbose, clock ?? (() => Clock.Now), matchId);
        inner.OnRestarting += HandleRestarting;
        inner.OnConnected += HandleConnected;
        inner.OnReady += HandleReady;
        inner.OnUnavailable += HandleUnavailable;
        inner.OnVideoFrame += HandleVideoFrame;
        inner.OnModeChanged += HandleModeChanged;
        inner.OnStats += HandleStats;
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

    public void Restart()
    {
        if (_disposed)
            return;
        double now = _clock();
        bool isFirst = _startedAt < 0;
        if (isFirst)
        {
            _startedAt = now;
            Log($"stream_start {Describe()} network={StreamNetworkDiagnostics.NetworkType()}");
        }
        else
        {
            _restarts++;
            Log($"stream_restart {Describe()} count={_restarts} network={StreamNetworkDiagnostics.NetworkType()}");
        }
        BeginAttempt(isFirst ? "start" : "restart", now);
        _restartRequested = true;
        try
        {
            Inner.Restart();
        }
        finally
        {
            _restartRequested = false;
        }
    }

    public void Update()
    {
        if (!_disposed)
            Inner.Update();
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        if (_startedAt >= 0)
        {
            double now = _clock();
            EndFreeze(now, "dispose");
            LogSummary(now);
        }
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
        if (!_restartRequested)
        {
            bool isFallback = _fallbackPending;
            _fallbackPending = false;
            if (!isFallback)
            {
                _reconnects++;
                Log($"stream_reconnect {Describe()} count={_reconnects} network={StreamNetworkDiagnostics.NetworkType()}");
            }
            BeginAttempt(isFallback ? "fallback" : "reconnect", _clock());
        }
        OnRestarting?.Invoke();
    }

    void HandleConnected() => OnConnected?.Invoke();

    void HandleReady()
    {
        if (_awaitsFirstFrame)
        {
            double ms = (_clock() - _attemptStartedAt) * 1000;
            (_awaitsFirstFrame, _playing) = (false, true);
            if (_firstFrameMs < 0)
                _firstFrameMs = ms;
            Log($"first_frame {Describe()} attempt={_attempt} ms={Ms(ms)}");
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
        _fallbacks++;
        _fallbackPending = true;
        Log($"stream_fallback {Describe()} network={StreamNetworkDiagnostics.NetworkType()}");
        OnModeChanged?.Invoke(mode);
    }

    void HandleStats(StreamStatsSample sample)
    {
        if (sample.Width > 0)
            (_width, _height) = (sample.Width, sample.Height);
        if (!string.IsNullOrEmpty(sample.Decoder))
            _decoder = sample.Decoder;
        if (sample.JitterBufferMs >= 0)
            _jitterMs = sample.JitterBufferMs;
        if (_verbose)
        {
            Log($"stream_stats {Describe()} interval={Seconds(sample.IntervalSeconds)} frames={sample.FramesDecoded} fps={Number(sample.FramesDecoded / Math.Max(sample.IntervalSeconds, 0.001))}"
                + $" key_frames={Count(sample.KeyFramesDecoded)} dropped={Count(sample.FramesDropped)} kbps={Kbps(sample.BytesReceived, sample.IntervalSeconds)} loss={Loss(sample.PacketsLost, sample.PacketsReceived)}"
                + $" pli={Count(sample.PliCount)} jitter_ms={Ms(sample.JitterBufferMs)} receiver_freezes={Count(sample.ReceiverFreezes)} resolution={Resolution(sample.Width, sample.Height)} decoder={Text(sample.Decoder)}");
        }
        if (_playing)
        {
            _totals = _totals.Add(sample);
            AccountFreeze(sample);
        }
        OnStats?.Invoke(sample);
    }

    void AccountFreeze(StreamStatsSample sample)
    {
        StreamFreezeKind was = _freeze.Kind;
        if (was != StreamFreezeKind.None)
            _freezeTotals = _freezeTotals.Add(sample);
        if (!_freeze.Add(sample, _clock()))
            return;
        if (_freeze.Kind == StreamFreezeKind.None)
        {
            LogFreezeEnd(was, _freeze.LastFreezeSeconds, "resumed");
        }
        else if (was != StreamFreezeKind.None)
        {
            Warn($"stream_freeze_change {Describe()} kind={_freeze.Kind} was={was}");
        }
        else
        {
            _freezes++;
            _freezeTotals = SampleTotals.Empty.Add(sample);
            Warn($"stream_freeze_start {Describe()} kind={_freeze.Kind} count={_freezes} jitter_ms={Ms(_jitterMs)} network={StreamNetworkDiagnostics.NetworkType()}");
        }
    }

    void BeginAttempt(string attempt, double now)
    {
        EndFreeze(now, attempt);
        (_attempt, _attemptStartedAt, _awaitsFirstFrame, _playing) = (attempt, now, true, false);
    }

    void EndFreeze(double now, string reason)
    {
        if (_freeze.Kind != StreamFreezeKind.None)
            LogFreezeEnd(_freeze.Kind, now - _freeze.FrozenSince, reason);
        _freeze.Reset();
    }

    void LogFreezeEnd(StreamFreezeKind kind, double seconds, string reason)
    {
        _freezeSeconds += seconds;
        _longestFreeze = Math.Max(_longestFreeze, seconds);
        Warn($"stream_freeze_end {Describe()} kind={kind} duration={Seconds(seconds)} reason={reason} loss={Loss(_freezeTotals.PacketsLost, _freezeTotals.PacketsReceived)}"
            + $" pli={Count(_freezeTotals.Pli)} key_frames={Count(_freezeTotals.KeyFrames)} jitter_ms={Ms(_jitterMs)}");
    }

    void LogSummary(double now) =>
        Log($"stream_summary {Describe()} duration={Seconds(now - _startedAt)} first_frame_ms={Ms(_firstFrameMs)} restarts={_restarts} reconnects={_reconnects} fallbacks={_fallbacks}"
            + $" freezes={_freezes} freeze_total={Seconds(_freezeSeconds)} longest_freeze={Seconds(_longestFreeze)} avg_fps={Number(_totals.Seconds > 0 ? _totals.Frames / _totals.Seconds : -1)}"
            + $" avg_kbps={Kbps(_totals.Bytes, _totals.Seconds)} loss={Loss(_totals.PacketsLost, _totals.PacketsReceived)} dropped={Count(_totals.Dropped)} pli={Count(_totals.Pli)}"
            + $" receiver_freezes={Count(_totals.ReceiverFreezes)} receiver_freeze_total={Seconds(_totals.ReceiverFreezesSeconds)} resolution={Resolution(_width, _height)}"
            + $" decoder={Text(_decoder)} network={StreamNetworkDiagnostics.NetworkType()}");

    string Describe()
    {
        if (_matchId?.Invoke() is { Length: > 0 } id)
            _lastMatchId = id;
        string transport = ActiveMode switch { StreamMode.Rtsp => "RTSP", StreamMode.Whep => "WHEP", _ => "WebRTC" };
        return $"stream={_streamName} match={(_lastMatchId == "" ? "n/a" : _lastMatchId)} transport={transport}";
    }

    static void Log(string line) => Debug.Log($"{Tag} {line}");

    static void Warn(string line) => Debug.LogWarning($"{Tag} {line}");

    static string Count(long value) => value < 0 ? "n/a" : value.ToString(CultureInfo.InvariantCulture);

    static string Kbps(long bytes, double seconds) => bytes < 0 || seconds <= 0 ? "n/a" : Format(bytes * 8 / 1000.0 / seconds, "0");

    static string Loss(long lost, long received) =>
        lost < 0 || received < 0 ? "n/a" : lost + received < 1 ? "0.0%" : Format(lost * 100.0 / (lost + received), "0.0") + "%";

    static string Ms(double value) => value >= 0 ? Format(value, "0") : "n/a";

    static string Number(double value) => value >= 0 ? Format(value, "0.0") : "n/a";

    static string Seconds(double value) => value >= 0 ? Format(value, "0.0") + "s" : "n/a";

    static string Resolution(int width, int height) => width <= 0 ? "n/a" : $"{width}x{height}";

    static string Text(string? text) => string.IsNullOrEmpty(text) ? "n/a" : text.Replace(' ', '_');

    static string Format(double value, string format) => value.ToString(format, CultureInfo.InvariantCulture);
}
