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

    /// <summary>A connection from which nothing comes back for so long is dead, whatever it looks like.</summary>
    public static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(10);

    static readonly TimeSpan LongestConnect = TimeSpan.FromSeconds(5), HeadStart = TimeSpan.FromSeconds(0.25);

    // As Linux numbers it: how long sent data may stay unconfirmed, in milliseconds.
    const int UserTimeout = 18;

    HttpMessageInvoker connections = NewConnections(TimeSpan.FromMinutes(5));

    /// <summary>Each web socket gets a connection of its own.</summary>
    public static HttpMessageInvoker Sockets { get; } = NewConnections(lifetime: TimeSpan.Zero);

    /// <summary>Answers in place of the network: for pictures and tests.</summary>
    internal static Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>>? Replacement { get; set; }

    static Network Line { get; } = new();

    /// <param name="limit">How long a call may take.</param>
    public static HttpClient NewClient(TimeSpan limit) => new(Line, disposeHandler: false) { Timeout = limit, MaxResponseContentBufferSize = LargestAnswer };

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
        Replacement?.Invoke(request, token) ?? (request.Method == HttpMethod.Get ? AskAsync(request, token) : SendOnceAsync(request, token));

    /// <summary>To ask twice does no harm: whoever has heard nothing for a while does so over a new connection.</summary>
    async Task<HttpResponseMessage> AskAsync(HttpRequestMessage request, CancellationToken token)
    {
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(token);
        var answer = SendOnceAsync(request, ended.Token);
        if (await Task.WhenAny(answer, Task.Delay(LongestSilence, Clock.Real, ended.Token)).ConfigureAwait(false) != answer && !token.IsCancellationRequested)
        {
            BeginAnew();
            answer = EitherAsync(answer, SendOnceAsync(request, ended.Token), one => one.StatusCode < HttpStatusCode.InternalServerError);
        }

        try
        {
            return await answer.ConfigureAwait(false);
        }
        finally
        {
            // The other one goes with its connection.
            ended.Cancel();
        }
    }

    async Task<HttpResponseMessage> SendOnceAsync(HttpRequestMessage request, CancellationToken token)
    {
        var (used, began) = (connections, Clock.Now);
        try
        {
            return await used.SendAsync(request, token).ConfigureAwait(false);
        }
        catch when (used == connections && Clock.Now - began >= LongestConnect.TotalSeconds)
        {
            BeginAnew();
            throw;
        }
    }

    /// <summary>After a change of network the idle connections are as dead as the one that was given up, and each would swallow a request.</summary>
    void BeginAnew() => connections = NewConnections(TimeSpan.FromMinutes(5));

    static HttpMessageInvoker NewConnections(TimeSpan lifetime) => new(new SocketsHttpHandler
    {
        UseCookies = false,
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = lifetime,
        PooledConnectionIdleTimeout = LongestSilence,
        ConnectCallback = ConnectAsync,
    });

    static async ValueTask<Stream> ConnectAsync(SocketsHttpConnectionContext context, CancellationToken token)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(token);
        patience.CancelAfter(LongestConnect);
        var addresses = await Dns.GetHostAddressesAsync(context.DnsEndPoint.Host, patience.Token);
        return new NetworkStream(await ConnectAsync(addresses, context.DnsEndPoint.Port, patience.Token), ownsSocket: true);
    }

    /// <summary>Some of a server's addresses may lead nowhere: each is tried a moment after the one before it, or as soon as that has failed.</summary>
    internal static async Task<Socket> ConnectAsync(IPAddress[] addresses, int port, CancellationToken token)
    {
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(token);
        try
        {
            var first = ConnectAsync(new IPEndPoint(addresses[0], port), ended.Token);
            if (addresses.Length > 1)
            {
                await Task.WhenAny(first, Task.Delay(HeadStart, ended.Token));
                if (!first.IsCompletedSuccessfully)
                    first = EitherAsync(first, ConnectAsync(addresses[1..], port, ended.Token), _ => true);
            }

            return await first;
        }
        finally
        {
            // The others are closed.
            ended.Cancel();
        }
    }

    static async Task<Socket> ConnectAsync(IPEndPoint address, CancellationToken token)
    {
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(address, token);
            // Closed politely, the system would still deliver a minute later what nobody waits for any more.
            socket.LingerState = new(enable: true, seconds: 0);
            // The system knows a dead line from a slow server: it asks the other end while nobody speaks ...
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, 4);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, 2);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, 3);
            // ... and sees whether what was sent has got there. Elsewhere the patience of each call has to do.
            if (OperatingSystem.IsLinux())
                socket.SetRawSocketOption((int)SocketOptionLevel.Tcp, UserTimeout, BitConverter.GetBytes((int)LongestSilence.TotalMilliseconds));
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    /// <summary>Whichever comes first and helps; a failure only when both have failed.</summary>
    static async Task<T> EitherAsync<T>(Task<T> one, Task<T> other, Func<T, bool> helps)
        where T : IDisposable
    {
        if (await Task.WhenAny(one, other).ConfigureAwait(false) == other)
            (one, other) = (other, one);
        if (!Helps(one))
        {
            await Task.WhenAny(other).ConfigureAwait(false);
            if (Helps(other) || !one.IsCompletedSuccessfully)
                (one, other) = (other, one);
        }

        // It may still come.
        _ = other.ContinueWith(late => late.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        return await one.ConfigureAwait(false);

        bool Helps(Task<T> answer) => answer.IsCompletedSuccessfully && helps(answer.Result);
    }
}
