using Game.Tests.Framework;
using Game.Tests.Platform;
using Media;
using Microsoft.Extensions.DependencyInjection;
using Practice;
using Practice.Machines;
using Practice.Storage;
using Practice.Streaming;
using Xunit;

namespace Game.Tests.Video;

/// <summary>A practice machine's camera, watched over both ways to negotiate its video.</summary>
public sealed class LiveStreamTests : IDisposable
{
    readonly RecordingLog log = new();
    readonly string folder = Directory.CreateTempSubdirectory("practice-").FullName;
    readonly List<string> events = [];
    PracticeServer? server;
    int frames;

    public LiveStreamTests() => StartServer(port: 0);

    int Port => new Uri(server!.Address).Port;

    public void Dispose()
    {
        StopServer();
        Directory.Delete(folder, recursive: true);
        Loop.Reset();
        log.Dispose();
    }

    [Fact]
    public void Websocket_a_dead_line_is_mended_and_a_lost_server_found_again()
    {
        using var connection = Open(MachineStreamType.WebRtc, $"ws://127.0.0.1:{Port}/webrtc-session.json");
        connection.Restart();
        WatchFrames(connection);
        Assert.Equal(["restarting", "connected", "ready", "frame"], events);

        server!.Services.GetRequiredService<MediaServer>().Interrupt("m1", Interruption.Packets, TimeSpan.FromSeconds(6));
        Until(connection, () => IsLogged("[WebRTC] ICE restart reconnected"));
        WatchFrames(connection);
        Assert.Single(events, "restarting");
        Assert.Single(events, "frame");

        var port = Port;
        StopServer();
        Until(connection, () => IsLogged("retrying in 2000ms (attempt 1/5)"));
        StartServer(port);
        Until(connection, () => events.Count(name => name == "frame") == 2);
        Assert.Equal(["restarting", "connected", "ready", "frame"], events[^4..]);
    }

    [Fact]
    public void Whep_the_session_outlives_a_glance_away_and_ends_with_the_connection()
    {
        var connection = Open(MachineStreamType.Whep, $"http://127.0.0.1:{Port}/live/m1/whep");
        connection.Restart();
        WatchFrames(connection);

        connection.Restart();
        Until(connection, () => events.Count(name => name == "ready") == 2);
        Assert.Equal(["restarting", "connected", "ready", "frame", "ready", "frame"], events);

        connection.Dispose();
        Until(connection, () => IsLogged("WHEP → DELETE") && IsLogged(": 200 Success"));
        Assert.DoesNotContain(log.Lines, line => line.Message.Contains(Token));
    }

    [Fact]
    public void A_picture_that_stays_away_is_brought_over_RTSP()
    {
        Assert.SkipWhen(GStreamer.MissingForRtspServing is not null, GStreamer.MissingForRtspServing ?? "");
        var rtsp = server!.Services.GetRequiredService<RtspCameras>().AddressOf(server.Services.GetRequiredService<MachineHall>().Machines[0])!;
        using var connection = Open(MachineStreamType.WebRtc, $"ws://127.0.0.1:{Port}/webrtc-session.json", rtsp);
        connection.Restart();
        WatchFrames(connection);

        server.Services.GetRequiredService<MediaServer>().Interrupt("m1", Interruption.Packets, TimeSpan.FromSeconds(60));
        // It takes a freeze of 10 s.
        Until(connection, () => connection.ActiveMode == StreamMode.Rtsp, 20);
        AssertLogged("WebRTC keeps freezing: frozen for");
        WatchFrames(connection);
    }

    string Token => server!.Services.GetRequiredService<Keys>().Video;

    IStreamConnection Open(MachineStreamType type, string url, string? rtsp = null)
    {
        var http = new EngineHttpService();
        var settings = new DefaultStreamSettingsProvider(StreamSettings.Default with { Mode = rtsp is null ? StreamMode.WebRtc : StreamMode.Auto, WhepAccessToken = Token, VerboseLogs = true });
        var connection = new StreamConnectionFactory(settings, http, new StreamNetworkDiagnostics(http)).Create(new MachineStreamModel(type, "m1", "live", url, rtsp));
        connection.OnRestarting += () => events.Add("restarting");
        connection.OnConnected += () => events.Add("connected");
        connection.OnReady += () => events.Add("ready");
        connection.OnVideoFrame += _ => events.Add("frame");
        connection.OnStats += sample => frames += sample.FramesDecoded;
        return connection;
    }

    void WatchFrames(IStreamConnection connection)
    {
        frames = 0;
        Until(connection, () => frames >= 20);
    }

    static void Until(IStreamConnection connection, Func<bool> condition, double seconds = 10) => PracticePhone.Until(
        () =>
        {
            connection.Update();
            return condition();
        },
        seconds);

    void AssertLogged(string text) => Assert.True(IsLogged(text), text);

    bool IsLogged(string text) => log.Lines.Any(line => line.Message.Contains(text));

    void StartServer(int port) => server = Task.Run(() => PracticeServer.StartAsync(port, folder)).Result;

    // The frame loop stands still meanwhile: nothing here may wait for it.
    void StopServer() => Task.Run(() => server!.DisposeAsync().AsTask()).Wait();
}
