using System.Net;

namespace Game.Platform;

/// <summary>The way out for every request of the app.</summary>
public sealed class Network : DelegatingHandler
{
    /// <summary>The largest message that the app takes in on a line that stays open.</summary>
    public const int LargestMessage = 1024 * 1024;

    /// <summary>The largest answer that is read as a whole. Whoever fetches files sets a limit of his own.</summary>
    public const int LargestAnswer = 4 * LargestMessage;

    Network()
        : base(new SocketsHttpHandler { UseCookies = false, AutomaticDecompression = DecompressionMethods.All, PooledConnectionLifetime = TimeSpan.FromMinutes(5) })
    {
    }

    /// <summary>Answers in place of the network: for pictures and tests.</summary>
    internal static Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>>? Replacement { get; set; }

    static Network Line { get; } = new();

    /// <param name="limit">How long a call may take.</param>
    public static HttpClient NewClient(TimeSpan limit) => new(Line, disposeHandler: false) { Timeout = limit, MaxResponseContentBufferSize = LargestAnswer };

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
        Replacement?.Invoke(request, token) ?? base.SendAsync(request, token);
}
