using System.Net;
using System.Net.Sockets;

namespace Game.Platform;

/// <summary>The way out for every request and web socket of the app. What is given up goes with its connection, and never happens later.</summary>
public sealed class Network : HttpMessageHandler
{
    /// <summary>The largest message that the app takes in on a line that stays open.</summary>
    public const int LargestMessage = 1024 * 1024;

    /// <summary>The largest answer that is read as a whole. Whoever fetches files sets a limit of his own.</summary>
    public const int LargestAnswer = 4 * LargestMessage;

    /// <summary>A connection that leaves an answer out for so long is dead, whatever it looks like.</summary>
    public static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(10);

    static readonly TimeSpan LongestConnect = TimeSpan.FromSeconds(5);

    HttpMessageInvoker connections = Connections(TimeSpan.FromMinutes(5));

    /// <summary>Each web socket gets a connection of its own.</summary>
    public static HttpMessageInvoker Sockets { get; } = Connections(lifetime: TimeSpan.Zero);

    /// <summary>Answers in place of the network: for pictures and tests.</summary>
    internal static Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>>? Replacement { get; set; }

    static Network Line { get; } = new();

    /// <param name="limit">How long a call may take.</param>
    public static HttpClient NewClient(TimeSpan limit) => new(Line, disposeHandler: false) { Timeout = limit, MaxResponseContentBufferSize = LargestAnswer };

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
    {
        if (Replacement?.Invoke(request, token) is { } replaced)
            return await replaced;

        var used = connections;
        using var silence = new CancellationTokenSource(LongestSilence, Clock.Real);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(silence.Token, token);
        try
        {
            return await used.SendAsync(request, either.Token);
        }
        catch (OperationCanceledException) when (!token.IsCancellationRequested)
        {
            // After a change of network the idle ones are as dead, and each would swallow a request.
            Interlocked.CompareExchange(ref connections, Connections(TimeSpan.FromMinutes(5)), used);
            throw new HttpRequestException(HttpRequestError.ConnectionError, $"No answer within {LongestSilence.TotalSeconds} s");
        }
    }

    static HttpMessageInvoker Connections(TimeSpan lifetime) => new(new SocketsHttpHandler
    {
        UseCookies = false,
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = lifetime,
        PooledConnectionIdleTimeout = LongestSilence,
        ConnectCallback = ConnectAsync,
    });

    static async ValueTask<Stream> ConnectAsync(SocketsHttpConnectionContext context, CancellationToken token)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            using var patience = CancellationTokenSource.CreateLinkedTokenSource(token);
            patience.CancelAfter(LongestConnect);
            await socket.ConnectAsync(context.DnsEndPoint, patience.Token);
            // Closed politely, the system would still deliver a minute later what nobody waits for any more.
            socket.LingerState = new(enable: true, seconds: 0);
            // Where only the other side speaks, the system finds out whether it is still there.
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, 4);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, 2);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, 3);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
