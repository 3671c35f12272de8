using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Engine;
using Game.Backend;
using Game.Tests.Framework;
using Game.Video;
using Xunit;

namespace Game.Tests.Video;

/// <summary>Real video from a sender in this process, over both ways to negotiate it.</summary>
public sealed class LiveStreamTests : IDisposable
{
    readonly RecordingLog _log = new();
    readonly int _port = FreePort();
    readonly List<string> _events = [];
    int _frames;

    public void Dispose()
    {
        Loop.Reset();
        _log.Dispose();
    }

    [Fact]
    public void Websocket_a_silent_line_gets_a_new_ICE_and_a_lost_server_a_new_session()
    {
        var server = new MediaServer(_port);
        using IStreamConnection connection = Open(new MachineStreamModel(MachineStreamType.WebRtc, "m1", "live", $"ws://127.0.0.1:{_port}/session", null));
        connection.Restart();
        WatchFrames(connection, 20, seconds: 5);
        Assert.Equal(["restarting", "connected", "ready", "frame"], _events);
        Assert.Equal("getOffer", server.Requests.First());

        server.IsSilent = true;
        LiveLoop.Until(() => server.Requests.Contains("getOffer s1"), 8, connection.Update, "restart of ICE");
        server.IsSilent = false;
        WatchFrames(connection, 20, seconds: 3);
        Assert.Single(_events, "restarting");
        Assert.Single(_events, "frame");

        server.Dispose();
        LiveLoop.Until(() => _log.Lines.ToArray().Any(line => line.Message.Contains("retrying in 2000ms (attempt 1/5)")), 8, connection.Update, "retry");
        using var next = new MediaServer(_port);
        LiveLoop.Until(() => _events.Count(name => name == "frame") == 2, 8, connection.Update, "picture of the new server");
        Assert.Equal(["restarting", "connected", "ready", "frame"], _events[^4..]);
    }

    [Fact]
    public void Whep_keeps_the_session_when_the_app_comes_back_and_deletes_it_at_the_end()
    {
        using var server = new MediaServer(_port);
        IStreamConnection connection = Open(new MachineStreamModel(MachineStreamType.Whep, "m1", "live", $"http://127.0.0.1:{_port}/whep", null));
        connection.Restart();
        WatchFrames(connection, 20, seconds: 5);

        connection.Restart();
        LiveLoop.Until(() => _events.Count(name => name == "ready") == 2, 3, connection.Update, "resumed");
        Assert.Equal(["restarting", "connected", "ready", "frame", "ready", "frame"], _events);

        connection.Dispose();
        LiveLoop.Until(() => server.Sessions == 0, 3, () => { }, "session deleted");
        Assert.Equal(["POST Bearer secret", "DELETE Bearer secret"], server.Requests);
        Assert.DoesNotContain(_log.Lines, line => line.Message.Contains("secret"));
    }

    IStreamConnection Open(MachineStreamModel stream)
    {
        var http = new EngineHttpService();
        var settings = new DefaultStreamSettingsProvider(StreamSettings.Default with { Mode = StreamMode.WebRtc, WhepAccessToken = "secret" });
        IStreamConnection connection = new StreamConnectionFactory(settings, http, new StreamNetworkDiagnostics(http)).Create(stream);
        connection.OnRestarting += () => _events.Add("restarting");
        connection.OnConnected += () => _events.Add("connected");
        connection.OnReady += () => _events.Add("ready");
        connection.OnVideoFrame += _ => _events.Add("frame");
        connection.OnStats += sample => _frames += sample.FramesDecoded;
        return connection;
    }

    void WatchFrames(IStreamConnection connection, int count, double seconds)
    {
        _frames = 0;
        LiveLoop.Until(() => _frames >= count, seconds, connection.Update, $"{count} frames; {string.Join(", ", _events)}; {string.Join("\n", _log.Lines.ToArray())}");
    }

    static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
