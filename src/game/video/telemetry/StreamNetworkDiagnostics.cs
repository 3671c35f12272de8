/*
 * Gathers facts about the network for the log: connection type, NAT64 and edge location in one
 * line, and in another whether an RTSP host resolves and accepts a TCP connection. The two public
 * entry points start an async method and do not wait for it. Blocking lookups run on the thread
 * pool, and failures end as text in the log, not as exceptions for the caller.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Game.Video;

/// <summary>Writes to the log what tells a stream's trouble from the network's. Nothing is decided from it.</summary>
public interface IStreamNetworkDiagnostics
{
    void LogNetworkContext(string streamId);

    void ProbeRtsp(string rtspUrl);
}

/// <param name="http">Asks the back end's edge where the question came from.</param>
public sealed class StreamNetworkDiagnostics(IHttpService http) : IStreamNetworkDiagnostics
{
    public const int TimeoutMs = 5000;

    /// <summary>A name that has IPv4 addresses only, so that an IPv6 one was made up on the way (RFC 7050).</summary>
    const string Nat64ProbeHost = "ipv4only.arpa";
    const string CloudflareTracePath = "cdn-cgi/trace";
    const int RtspPort = 554;

    /// <summary>
    /// Nobody awaits the task, so the async method has to catch its own exceptions.
    /// </summary>
    public void LogNetworkContext(string streamId) => LogNetworkContextAsync(streamId).Forget();

    public void ProbeRtsp(string rtspUrl) => ProbeRtspAsync(rtspUrl).Forget();

    public static string NetworkType() => Application.Reachability switch
    {
        Reachability.ReachableViaLocalAreaNetwork => "wifi",
        Reachability.ReachableViaCarrierDataNetwork => "cellular",
        _ => "none",
    };

    /// <summary>
    /// The trace has one key=value pair on a line: for the key "colo", the line "colo=FRA" gives
    /// "FRA". The equals sign is part of the search, so a longer key with the same beginning does
    /// not match. Null when the trace or the key is missing.
    /// </summary>
    public static string? TraceValue(string? trace, string key) =>
        (trace ?? "").Split('\n', StringSplitOptions.TrimEntries).FirstOrDefault(line => line.StartsWith(key + "=", StringComparison.Ordinal))?[(key.Length + 1)..];

    public static string DescribeAddresses(IReadOnlyCollection<IPAddress> addresses) => addresses.Count == 0 ? "none"
        : string.Join(',', addresses.Select(address => $"{address}({(address.AddressFamily == AddressFamily.InterNetworkV6 ? "v6" : "v4")})"));

    /// <summary>Blocks: for the thread pool.</summary>
    public static string ProbeTcp(string host, int port)
    {
        var start = Stopwatch.GetTimestamp();
        // Reads the variable start at each call, so assigning it again below makes the same
        // function time the connection alone.
        long Elapsed() => (long)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        IPAddress[] addresses;
        try
        {
            addresses = Dns.GetHostAddresses(host);
        }
        catch (Exception e)
        {
            return $"dns=failed({Describe(e)}) in {Elapsed()}ms";
        }
        var dns = $"dns={DescribeAddresses(addresses)} in {Elapsed()}ms";
        if (addresses.Length == 0)
            return dns;
        start = Stopwatch.GetTimestamp();
        // The socket must be of the family of the address it connects to. Only the first address
        // is tried, though the log names them all.
        using var client = new TcpClient(addresses[0].AddressFamily);
        try
        {
            // Wait returns false when the time is up, and leaving the method then disposes the
            // client. A refused connection makes Wait throw instead, which the catch below turns
            // into text.
            return client.ConnectAsync(addresses[0], port).Wait(TimeoutMs) ? $"{dns} tcp=connected in {Elapsed()}ms" : $"{dns} tcp=timeout after {TimeoutMs}ms";
        }
        catch (Exception e)
        {
            return $"{dns} tcp=failed({Describe(e)}) in {Elapsed()}ms";
        }
    }

    /// <summary>
    /// Wait wraps the cause in an AggregateException; GetBaseException digs it out, so the log says
    /// ConnectionRefused and not the wrapper's name.
    /// </summary>
    public static string Describe(Exception exception) => exception.GetBaseException() switch
    {
        SocketException socket => socket.SocketErrorCode.ToString(),
        var other => other.GetType().Name,
    };

    async Task LogNetworkContextAsync(string streamId)
    {
        try
        {
            var network = NetworkType();
            // Started before the trace is awaited, so the two run side by side and the slower one
            // sets the total time.
            var nat64 = Task.Run(DetectNat64);
            var trace = FetchCloudflareTraceAsync();
            var edge = await trace;
            Debug.Log($"{TelemetryStreamConnection.Tag} stream_network stream={streamId} network={network} nat64={await nat64}"
                + $" colo={TraceValue(edge, "colo") ?? "n/a"} country={TraceValue(edge, "loc") ?? "n/a"}");
        }
        catch (Exception e)
        {
            Debug.LogWarning($"{TelemetryStreamConnection.Tag} stream_network stream={streamId} failed: {e.Message}");
        }
    }

    static string DetectNat64()
    {
        try
        {
            var addresses = Dns.GetHostAddresses(Nat64ProbeHost);
            // The name has no IPv6 address of its own, so IPv6 answers alone mean that the
            // network's resolver made them. One IPv4 address among them gives "no".
            return addresses.Length == 0 ? "n/a" : addresses.All(address => address.AddressFamily == AddressFamily.InterNetworkV6) ? "yes" : "no";
        }
        catch (Exception e)
        {
            // Caught here so that a failed lookup spoils only its own field and not the whole log
            // line.
            return $"n/a({e.GetType().Name})";
        }
    }

    async Task<string?> FetchCloudflareTraceAsync()
    {
        // Without an active address no request is made, and the log shows n/a for both edge
        // values.
        if (AppDeclinationManager.AppDeclination.ActiveUrl is not { Length: > 0 } url)
            return null;
        // Has to live until the request has ended, since disposing it earlier would also stop its
        // timer.
        using var limit = new CancellationTokenSource(TimeoutMs);
        var response = await http.SendAsync(new HttpRequest(Backend.HttpMethod.Get, url, CloudflareTracePath), limit.Token);
        return response.Success ? response.Body : null;
    }

    static async Task ProbeRtspAsync(string rtspUrl)
    {
        if (!Uri.TryCreate(rtspUrl, UriKind.Absolute, out var uri))
        {
            Debug.LogWarning($"[RTSP] probe: invalid URL '{StreamAddress.ForLog(rtspUrl)}'");
            return;
        }
        // Uri gives -1 when the address names no port and the scheme has no default known to it;
        // the RTSP port 554 is used then.
        var port = uri.Port > 0 ? uri.Port : RtspPort;
        try
        {
            // DnsSafeHost gives an IPv6 address without its brackets, as the resolver needs it,
            // while Host keeps them for the log.
            var result = await Task.Run(() => ProbeTcp(uri.DnsSafeHost, port));
            Debug.Log($"[RTSP] probe {uri.Host}:{port} {result}");
        }
        catch (Exception e)
        {
            Debug.LogWarning($"[RTSP] probe {uri.Host}:{port} failed: {e.Message}");
        }
    }
}
