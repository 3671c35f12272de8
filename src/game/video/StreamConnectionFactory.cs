/*
 * Turns a machine's stream description and the current settings into one connection. Create picks
 * the addresses, lets ResolveMode settle which mode can be used, builds the WHEP, RTSP, WebRTC or
 * fallback connection for it and wraps that for telemetry. A request for WHEP or RTSP that can't
 * be met ends as WebRTC with a warning, not as an exception. The RTSP library is chosen at its
 * first use and then shared by the connections of this factory.
 */
namespace Game.Video;

public interface IStreamConnectionFactory
{
    /// <summary>Whether this computer has what live video needs.</summary>
    bool CanPlay { get; }

    /// <param name="matchId">Asked for the current match whenever a log line names it.</param>
    /// <returns>A connection that has not started yet.</returns>
    IStreamConnection Create(MachineStreamModel stream, Func<string?>? matchId = null);
}

/// <summary>Chooses how a machine's video is played and builds the connection for it.</summary>
public sealed class StreamConnectionFactory(
    IStreamSettingsProvider settingsProvider,
    IHttpService http,
    IStreamNetworkDiagnostics diagnostics,
    IVideoReceivers? receivers = null,
    IRtspPlayers? rtspPlayers = null) : IStreamConnectionFactory
{
    /// <summary>
    /// Given to the fallback connection alone: a stream without RTSP behind it gets no such limit
    /// from here.
    /// </summary>
    const float WebRtcFirstFrameTimeoutSeconds = 8;

    readonly IVideoReceivers receivers = receivers ?? new GStreamerReceivers();
    /// <summary>
    /// Lazy keeps the outcome of the choice, and an exception from Choose too, which would come
    /// again at each use.
    /// </summary>
    readonly Lazy<IRtspPlayers> rtspPlayers = new(() => rtspPlayers ?? RtspPlayback.Choose());

    public bool CanPlay => receivers.Missing is null || IsRtspAvailable;

    public bool IsRtspAvailable => rtspPlayers.Value.UnavailableReason is null;

    public IStreamConnection Create(MachineStreamModel stream, Func<string?>? matchId = null)
    {
        // Read once, so that the addresses, mode and log line of one connection rest on the same
        // settings.
        var settings = settingsProvider.Current;
        var rtspUrl = Choose(settings.RtspUrlOverride, stream.RtspUrl);
        // The address of a WebRtc stream is for websocket signalling, so it is no candidate here;
        // such a machine can play WHEP only through the override.
        var whepUrl = Choose(settings.WhepUrlOverride, stream.Type == MachineStreamType.Whep ? stream.Url : null);
        var mode = ResolveMode(settings.Mode, stream.Name, rtspUrl, whepUrl);
        var streamId = StreamIdOf(stream);
        // The "!" holds because ResolveMode lets Rtsp and Auto through only with an RTSP address.
        // In Auto the RTSP side is a lambda: its probe and connection wait until the fallback asks
        // for them.
        var inner = mode switch
        {
            StreamMode.Whep => CreateWhep(whepUrl, settings),
            StreamMode.Rtsp => CreateRtsp(rtspUrl!, settings),
            StreamMode.Auto => new FallbackStreamConnection(CreateWebRtc(stream, settings), () => CreateRtsp(rtspUrl!, settings), WebRtcFirstFrameTimeoutSeconds),
            _ => CreateWebRtc(stream, settings),
        };
        WarnOnUrlMismatch(stream);
        Debug.Log($"[Stream] create stream={streamId} backend_type={stream.Type} url={StreamAddress.ForLog(stream.Url)} rtsp={StreamAddress.ForLog(stream.RtspUrl)}"
            + $" name={Text(stream.Name)} app={Text(stream.AppName)} settings={settingsProvider.GetType().Name} requested={settings.Mode} resolved={mode}"
            + $" transport={DescribeTransport(mode, stream)} whep_override={StreamAddress.ForLog(settings.WhepUrlOverride)} rtsp_override={StreamAddress.ForLog(settings.RtspUrlOverride)}"
            + $" rtsp_available={IsRtspAvailable} verbose={settings.VerboseLogs}");
        diagnostics.LogNetworkContext(streamId);
        return new TelemetryStreamConnection(inner, streamId, settings.VerboseLogs, matchId: matchId);
    }

    /// <summary>
    /// The machine's type decides here, not the mode: a Whep machine in Auto mode gets WHEP first
    /// and RTSP behind it.
    /// </summary>
    IStreamConnection CreateWebRtc(MachineStreamModel stream, StreamSettings settings) => stream.Type == MachineStreamType.Whep
        ? CreateWhep(stream.Url, settings)
        : new WebRtcStreamConnection(stream.Url, stream.AppName, stream.Name, settings.VerboseLogs, settings.StunServer, receivers);

    WhepStreamConnection CreateWhep(string? url, StreamSettings settings) => new(http, url, settings, receivers);

    RtspStreamConnection CreateRtsp(string url, StreamSettings settings)
    {
        diagnostics.ProbeRtsp(url);
        return new RtspStreamConnection(url, settings, rtspPlayers.Value);
    }

    StreamMode ResolveMode(StreamMode requested, string? name, string? rtspUrl, string? whepUrl)
    {
        // Auto and Rtsp share the last two arms, so Auto without usable RTSP becomes plain WebRTC:
        // there would be nothing to fall back to.
        var obstacle = requested switch
        {
            StreamMode.WebRtc => null,
            StreamMode.Whep => string.IsNullOrWhiteSpace(whepUrl) ? $"{name} has no WHEP URL" : null,
            _ when !IsRtspAvailable => $"RTSP is unavailable ({rtspPlayers.Value.UnavailableReason})",
            _ => string.IsNullOrEmpty(rtspUrl) ? $"{name} has no RTSP URL" : null,
        };
        if (obstacle is null)
            return requested;
        Debug.LogWarning($"[Stream] {requested} requested but {obstacle} - using WebRTC");
        return StreamMode.WebRtc;
    }

    static void WarnOnUrlMismatch(MachineStreamModel stream)
    {
        if (string.IsNullOrEmpty(stream.Url))
            return;
        var isHttp = stream.Url.StartsWith("http://", StringComparison.OrdinalIgnoreCase) || stream.Url.StartsWith("https://", StringComparison.OrdinalIgnoreCase);
        if (stream.Type == MachineStreamType.WebRtc && isHttp)
            Debug.LogWarning($"[Stream] stream type is Wowza WebRTC but its URL is HTTP(S) - a WHEP endpoint sent without type \"whep\"? {StreamAddress.ForLog(stream.Url)}");
        else if (stream.Type == MachineStreamType.Whep && !isHttp)
            Debug.LogWarning($"[Stream] stream type is WHEP but its URL isn't HTTP(S): {StreamAddress.ForLog(stream.Url)}");
    }

    /// <summary>
    /// A nameless stream whose address has the path "/live/cam7/whep" is called "cam7": a closing
    /// "whep" is skipped, as it tells no streams apart.
    /// </summary>
    internal static string StreamIdOf(MachineStreamModel stream) =>
        !string.IsNullOrEmpty(stream.Name) ? stream.Name : LastPathSegment(stream.Url) ?? LastPathSegment(stream.RtspUrl) ?? "unknown";

    static string? LastPathSegment(string? address) => !Uri.TryCreate(address, UriKind.Absolute, out var uri) ? null
        : uri.Segments.Select(segment => segment.Trim('/')).LastOrDefault(segment => segment != "" && !segment.Equals("whep", StringComparison.OrdinalIgnoreCase));

    static string DescribeTransport(StreamMode mode, MachineStreamModel stream)
    {
        var ownTransport = stream.Type == MachineStreamType.Whep ? "WHEP" : "WowzaWebRTC";
        return mode switch
        {
            StreamMode.Auto => ownTransport + "+RTSPFallback",
            StreamMode.Rtsp => "RTSP",
            StreamMode.Whep => "WHEP",
            _ => ownTransport,
        };
    }

    /// <summary>
    /// A blank override counts as none. The answer may still be null when the stream has no address
    /// either.
    /// </summary>
    static string? Choose(string? preferred, string? other) => string.IsNullOrWhiteSpace(preferred) ? other : preferred;

    static string Text(string? text) => string.IsNullOrWhiteSpace(text) ? "n/a" : text;
}
