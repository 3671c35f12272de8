using Game.Tests.Framework;
using Media;
using Xunit;

namespace Game.Tests.Video;

public sealed class TelemetryTests : IDisposable
{
    readonly RecordingLog log = new();

    public TelemetryTests() => Application.ReachabilitySource = () => Reachability.ReachableViaLocalAreaNetwork;

    public void Dispose()
    {
        Loop.Reset();
        log.Dispose();
    }

    [Fact]
    public void The_log_tells_a_streams_life()
    {
        double now = 10;
        var match = "a1";
        var inner = new FakeConnection(StreamMode.WebRtc);
        using (var connection = new TelemetryStreamConnection(inner, "m1", false, () => now, () => match))
        {
            connection.Restart();
            match = "";
            now = 10.25;
            inner.ShowPicture();
            for (var i = 0; i < 6; i++)
            {
                now++;
                inner.Measure(new StreamStatsSample { IntervalSeconds = 1, FramesDecoded = i is 1 or 2 or 3 ? 0 : 30, BytesReceived = i == 1 ? 500 : i is 2 or 3 ? 0 : 250_000, PacketsReceived = 99, PacketsLost = 1, Width = 720, Height = 1280, Decoder = "some decoder", JitterBufferMs = -1 });
            }
            inner.RestartItself();
            inner.ChangeMode(StreamMode.Rtsp);
            inner.RestartItself();
            now++;
            inner.ShowPicture();
            inner.GiveUp("player error");
        }
        Assert.True(inner.IsDisposed);
        Assert.Equal(
        [
            "stream_start stream=m1 match=a1 transport=WebRTC network=wifi",
            "first_frame stream=m1 match=a1 transport=WebRTC attempt=start ms=250",
            "stream_freeze_start stream=m1 match=a1 transport=WebRTC kind=KeyframeWait count=1 jitter_ms=n/a network=wifi",
            "stream_freeze_change stream=m1 match=a1 transport=WebRTC kind=TransportStall was=KeyframeWait",
            "stream_freeze_end stream=m1 match=a1 transport=WebRTC kind=TransportStall duration=3.0s reason=resumed loss=1.0% pli=0 key_frames=0 jitter_ms=n/a",
            "stream_reconnect stream=m1 match=a1 transport=WebRTC count=1 network=wifi",
            "stream_fallback stream=m1 match=a1 transport=RTSP network=wifi",
            "first_frame stream=m1 match=a1 transport=RTSP attempt=fallback ms=1000",
            "stream_unavailable stream=m1 match=a1 transport=RTSP error=\"player error\"",
            "stream_summary stream=m1 match=a1 transport=RTSP duration=7.3s first_frame_ms=250 restarts=0 reconnects=1 fallbacks=1 freezes=1 freeze_total=3.0s longest_freeze=3.0s avg_fps=15.0"
                + " avg_kbps=1001 loss=1.0% dropped=0 pli=0 receiver_freezes=0 receiver_freeze_total=0.0s resolution=720x1280 decoder=some_decoder network=wifi",
        ], log.Lines.Select(line => line.Message.Replace("[StreamTelemetry] ", "")));
    }

    [Fact]
    public void A_program_that_ends_sums_up_its_streams_and_where_nothing_was_shown_nothing_froze()
    {
        double now = 0;
        var inner = new FakeConnection(StreamMode.WebRtc);
        using (var connection = new TelemetryStreamConnection(inner, "m1", false, () => now))
        {
            connection.Restart();
            now = 10;
            inner.ShowPicture();
            inner.Measure(new StreamStatsSample { IntervalSeconds = 10 });
            TestInput.Minimise(true);
            for (; now < 20; now++)
            {
                connection.Update();
                inner.Measure(new StreamStatsSample { IntervalSeconds = 1 });
            }
            Application.Quit();
        }
        Assert.Equal(["stream_start", "first_frame", "stream_summary"], log.Lines.Select(line => line.Message.Split(' ')[1]));
    }

    [Fact]
    public void Samples_hold_what_has_grown_and_the_pair_is_logged_when_it_changes()
    {
        IReadOnlyList<StatsEntry>? report = null;
        var sampler = new WebRtcStatsSampler(() => Task.FromResult(report!), 10);
        var first = Sample(10, Report(frames: 100, lost: 5, delay: 1, emitted: 100, remoteType: "host"));
        Assert.Equal((100, 5, 10), (first.FramesDecoded, first.PacketsLost, first.JitterBufferMs));
        var second = Sample(11, Report(frames: 130, lost: 3, delay: 1, emitted: 100, remoteType: "host"));
        Assert.Equal((30, 0, -1, 1), (second.FramesDecoded, second.PacketsLost, second.JitterBufferMs, second.IntervalSeconds));
        Sample(12, Report(frames: 130, lost: 3, delay: 1, emitted: 100, remoteType: "srflx"));
        Assert.Equal(
        [
            "[ICE] selected pair local=relay/udp(relay:tls)(wifi) remote=host/udp 10.0.0.5:5000",
            "[ICE] selected pair local=relay/udp(relay:tls)(wifi) remote=srflx/udp 10.0.0.5:5000",
        ], log.Lines.Select(line => line.Message));

        StreamStatsSample Sample(double now, IReadOnlyList<StatsEntry> next)
        {
            report = next;
            Assert.False(sampler.TryPoll(now, 1, out _));
            Assert.True(sampler.TryPoll(now, 1, out var sample));
            Assert.False(sampler.TryPoll(now + 0.9, 1, out _));
            return sample;
        }
    }

    static StatsEntry[] Report(long frames, long lost, double delay, long emitted, string remoteType) =>
    [
        Entry("inbound-rtp", "v", ("kind", "video"), ("framesDecoded", frames), ("packetsLost", lost), ("jitterBufferDelay", delay), ("jitterBufferEmittedCount", emitted)),
        Entry("transport", "t", ("selectedCandidatePairId", "p")),
        Entry("candidate-pair", "p", ("localCandidateId", "l"), ("remoteCandidateId", "r")),
        Entry("local-candidate", "l", ("candidateType", "relay"), ("protocol", "udp"), ("relayProtocol", "tls"), ("networkType", "wifi")),
        Entry("remote-candidate", "r", ("candidateType", remoteType), ("protocol", "udp"), ("ip", "10.0.0.5"), ("port", 5000L)),
    ];

    static StatsEntry Entry(string type, string id, params (string Name, object Value)[] values) => new(type, id, values.ToDictionary(value => value.Name, value => value.Value));
}
