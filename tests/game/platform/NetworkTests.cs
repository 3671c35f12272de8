/*
 * Checks how the network layer copes with a silent server and with dead addresses. A bare TCP
 * listener plays the server: Hear accepts a connection and reads the request, Answer writes a
 * status and closes. The test thus decides which of two requests is answered first and with what.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Platform;

/// <summary>Ways to a server that lead nowhere, beside others that do.</summary>
public sealed class NetworkTests : UiTest
{
    const string Fine = "200 OK", Busy = "503 Busy", Nonsense = "";

    /// <summary>
    /// Port 0 lets the system choose a free one, so the tests read it back from LocalEndpoint.
    /// </summary>
    readonly TcpListener server = new(IPAddress.Loopback, 0);

    public NetworkTests() => server.Start();

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The second request is answered first. With Fine and Busy a 503 arrives early but the later
    /// 200 wins; with Busy and Nonsense the unusable answer is passed over and the 503 is returned.
    /// </summary>
    [Theory]
    [InlineData(Fine, Nonsense, 200)]
    [InlineData(Fine, Busy, 200)]
    [InlineData(Nonsense, Busy, 503)]
    [InlineData(Busy, Nonsense, 503)]
    public void Whoever_has_asked_a_second_time_takes_the_answer_that_helps(string first, string second, int expected)
    {
        using var app = Network.NewClient(TimeSpan.FromSeconds(10));
        var asking = app.GetAsync($"http://{server.LocalEndpoint}");
        using var slow = Hear();
        // One second beyond the longest silence makes the app ask again while the first request
        // stays open.
        Loop.Step((float)Network.LongestSilence.TotalSeconds + 1);
        using (var quick = Hear())
            Answer(quick, second);
        // The app learns of it before the other one comes.
        SpinWait.SpinUntil(() => asking.IsCompleted, 100);
        Answer(slow, first);
        Loop.StepUntil(() => asking.IsCompleted);
        Assert.Equal(expected, (int)asking.Result.StatusCode);
    }

    [Fact]
    public void A_server_is_reached_at_whichever_of_its_addresses_answers()
    {
        var (swallows, refuses, port) = (IPAddress.Parse("127.0.0.2"), IPAddress.Parse("127.0.0.3"), ((IPEndPoint)server.LocalEndpoint).Port);
        using var full = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        full.Bind(new IPEndPoint(swallows, port));
        full.Listen(0);
        using var waiting = new TcpClient();
        // Takes up the listener's queue, which nobody accepts from, so a further attempt gets
        // neither a connection nor a refusal.
        waiting.Connect(swallows, port);
        using var line = Connect(refuses, swallows, refuses, IPAddress.Loopback).Result;
        Assert.Equal(IPAddress.Loopback, ((IPEndPoint)line.RemoteEndPoint!).Address);
        // When every address refuses, the caller gets the socket error itself as the cause.
        Assert.IsType<SocketException>(Connect(refuses, refuses).Exception?.InnerException);

        Task<Socket> Connect(params IPAddress[] addresses)
        {
            var connecting = Network.ConnectAsync(addresses, port, default);
            Loop.StepUntil(() => connecting.IsCompleted, 4);
            return connecting;
        }
    }

    /// <summary>A question that has come in.</summary>
    NetworkStream Hear()
    {
        var line = new NetworkStream(server.AcceptSocket(), ownsSocket: true);
        using var question = new StreamReader(line, leaveOpen: true);
        // An empty line ends the headers, and a GET has no body to read after it.
        while (question.ReadLine() is { Length: > 0 })
        {
        }

        return line;
    }

    static void Answer(NetworkStream line, string status)
    {
        line.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: 0\r\n\r\n"));
        line.Close();
    }
}
