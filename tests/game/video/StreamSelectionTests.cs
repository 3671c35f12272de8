using Game.Tests.Framework;
using Xunit;

namespace Game.Tests.Video;

/// <summary>Which transport a stream gets, and when another one takes over.</summary>
public sealed class StreamSelectionTests : IDisposable
{
    const string Socket = "wss://media/session", Http = "https://user:password@media/live/machine7/whep?key=password", Rtsp = "rtsp://user:password@media/m1";

    readonly RecordingLog log = new();

    public void Dispose()
    {
        Loop.Reset();
        log.Dispose();
    }

    [Theory]
    [InlineData(StreamMode.Auto, false, MachineStreamType.WebRtc, Socket, Rtsp, typeof(WebRtcStreamConnection), "Auto requested but RTSP is unavailable (absent) - using WebRTC")]
    [InlineData(StreamMode.Auto, false, MachineStreamType.Whep, Http, null, typeof(WhepStreamConnection), "transport=WHEP ")]
    [InlineData(StreamMode.Auto, true, MachineStreamType.WebRtc, Socket, "", typeof(WebRtcStreamConnection), "Auto requested but m1 has no RTSP URL - using WebRTC")]
    [InlineData(StreamMode.Auto, true, MachineStreamType.WebRtc, Socket, Rtsp, typeof(FallbackStreamConnection), "transport=WowzaWebRTC+RTSPFallback ")]
    [InlineData(StreamMode.Rtsp, true, MachineStreamType.WebRtc, Socket, Rtsp, typeof(RtspStreamConnection), "transport=RTSP ")]
    [InlineData(StreamMode.Whep, true, MachineStreamType.WebRtc, Socket, Rtsp, typeof(WebRtcStreamConnection), "Whep requested but m1 has no WHEP URL - using WebRTC")]
    [InlineData(StreamMode.WebRtc, true, MachineStreamType.WebRtc, Http, Rtsp, typeof(WebRtcStreamConnection), "a WHEP endpoint sent without type \"whep\"? https://media/live/machine7/whep?...")]
    [InlineData(StreamMode.WebRtc, true, MachineStreamType.Whep, Socket, Rtsp, typeof(WhepStreamConnection), "its URL isn't HTTP(S): wss://media/session")]
    public void Settings_stream_and_libraries_decide_on_the_transport(StreamMode mode, bool hasRtsp, MachineStreamType type, string url, string? rtspUrl, Type expected, string line)
    {
        var settings = new DefaultStreamSettingsProvider(StreamSettings.Default with { Mode = mode });
        var factory = new StreamConnectionFactory(settings, new EngineHttpService(), new NoDiagnostics(), new FakeReceiver(), new FakeRtspPlayers { UnavailableReason = hasRtsp ? null : "absent" });
        using var connection = factory.Create(new MachineStreamModel(type, "m1", "live", url, rtspUrl));
        Assert.IsType(expected, Assert.IsType<TelemetryStreamConnection>(connection).Inner);
        Assert.Contains(log.Lines, logged => logged.Message.Contains(line));
        Assert.DoesNotContain(log.Lines, logged => logged.Message.Contains("password"));
    }

    [Theory]
    [InlineData("m1", Http, null, "m1")]
    [InlineData("", Http, null, "machine7")]
    [InlineData(null, "not an address", Rtsp, "m1")]
    [InlineData(null, null, null, "unknown")]
    public void A_stream_without_a_name_is_called_by_its_address(string? name, string? url, string? rtspUrl, string expected) =>
        Assert.Equal(expected, StreamConnectionFactory.StreamIdOf(new MachineStreamModel(MachineStreamType.WebRtc, name, null, url, rtspUrl)));

    [Theory]
    [InlineData("https://user:password@media:8443/live/m1?key=password#password", "https://media:8443/live/m1?...")]
    [InlineData("user:pass/word@media/m1?key=password", "media/m1")]
    [InlineData("rtsp://user:12/password@media/m1", "media/m1")]
    [InlineData("rtsp://user:pass?word@media/m1", "...")]
    [InlineData(" ", "n/a")]
    public void Addresses_are_logged_without_what_is_secret(string address, string expected) => Assert.Equal(expected, StreamAddress.ForLog(address));

    [Fact]
    public void Where_an_address_is_cut_off_all_of_it_may_be_secret() =>
        Assert.Equal("to rtsp://media/m1 or …", StreamAddress.MaskIn("to rtsp://user:password@media/m1 or rtsp://user:pass…"));

    [Fact]
    public void A_stream_without_a_picture_falls_back_eight_seconds_after_its_last_start()
    {
        double now = 0;
        var (primary, rtsp) = (new FakeConnection(StreamMode.WebRtc), new FakeConnection(StreamMode.Rtsp));
        using var connection = new FallbackStreamConnection(primary, () => rtsp, 8, () => now);
        var events = new List<string>();
        connection.OnModeChanged += mode => events.Add($"{mode} {rtsp.Restarts}");
        connection.OnUnavailable += events.Add;

        connection.Restart();
        now = 6;
        primary.RestartItself();
        now = 14;
        connection.Update();
        Assert.False(connection.IsFallbackActive);
        now = 14.1;
        connection.Update();
        Assert.True(connection.IsFallbackActive && primary.IsDisposed && rtsp.Restarts == 1);
        Assert.Equal(StreamMode.Rtsp, connection.ActiveMode);

        primary.GiveUp("late");
        rtsp.GiveUp("player error");
        Assert.Equal(["Rtsp 0", "player error"], events);
    }

    [Theory]
    [InlineData(new[] { 3, 2, 3, 2, 3 }, "3 freezes within 60s")]
    [InlineData(new[] { 11 }, "frozen for 10.0s (KeyframeWait)")]
    [InlineData(new[] { 3, 70, 3, 2, 3 }, null)]
    public void A_stream_that_keeps_freezing_falls_back(int[] frozenAndFineSeconds, string? reason)
    {
        double now = 100;
        var primary = new FakeConnection(StreamMode.WebRtc);
        using var connection = new FallbackStreamConnection(primary, () => new FakeConnection(StreamMode.Rtsp), 8, () => now);
        connection.Restart();
        primary.ShowPicture();
        var frozen = true;
        foreach (var seconds in frozenAndFineSeconds)
        {
            for (var i = 0; i < seconds && !primary.IsDisposed; i++)
            {
                now++;
                primary.Measure(new StreamStatsSample { IntervalSeconds = 1, FramesDecoded = frozen ? 0 : 30, BytesReceived = 1000 });
                Assert.False(primary.IsDisposed);
                connection.Update();
            }
            frozen = !frozen;
        }
        Assert.Equal(reason is not null, connection.IsFallbackActive);
        if (reason is not null)
            Assert.Contains(log.Lines, line => line.Message == "[Stream] switching to RTSP fallback: WebRTC keeps freezing: " + reason);
    }

    [Fact]
    public void The_frame_rate_is_low_while_any_stream_plays()
    {
        var limiter = new StreamFrameRateLimiter(new DefaultStreamSettingsProvider());
        Application.FrameRate = 60;
        IDisposable first = limiter.Acquire(), second = limiter.Acquire();
        first.Dispose();
        first.Dispose();
        Assert.Equal(30, Application.FrameRate);
        second.Dispose();
        Assert.Equal(60, Application.FrameRate);

        Application.FrameRate = 24;
        limiter.Acquire().Dispose();
        Assert.Equal(24, Application.FrameRate);
    }

    sealed class NoDiagnostics : IStreamNetworkDiagnostics
    {
        public void LogNetworkContext(string streamId)
        {
        }

        public void ProbeRtsp(string rtspUrl)
        {
        }
    }
}
