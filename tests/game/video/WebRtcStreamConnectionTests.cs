using Game.Tests.Framework;
using Media;
using Xunit;

namespace Game.Tests.Video;

public sealed class WebRtcStreamConnectionTests : IDisposable
{
    const string Offer = """{"status": 200, "streamInfo": {"sessionId": "s1"}, "sdp": {"type": "offer", "sdp": "offer"}}""";

    readonly RecordingLog log = new();
    readonly FakeReceiver receiver = new();
    readonly List<FakeSocket> sockets = [];
    readonly List<string> events = [];
    readonly WebRtcStreamConnection connection;

    public WebRtcStreamConnectionTests()
    {
        connection = new WebRtcStreamConnection("wss://user:password@media/session", "live", "m1", false, "stun:stun:19302", receiver, _ =>
        {
            sockets.Add(new FakeSocket());
            return sockets[^1];
        });
        connection.OnRestarting += () => events.Add("restarting");
        connection.OnReady += () => events.Add("ready");
        connection.OnUnavailable += reason => events.Add(reason);
    }

    FakeSocket Socket => sockets[^1];

    public void Dispose()
    {
        connection.Dispose();
        Loop.Reset();
        log.Dispose();
    }

    [Fact]
    public void A_stream_that_keeps_failing_is_retried_five_times_ever_later_and_then_given_up()
    {
        connection.Restart();
        foreach (var delay in new[] { 2, 4, 6, 8, 10 })
        {
            Socket.Fail("refused");
            Socket.Fail("refused again");
            Run(delay - 0.5);
            var before = sockets.Count;
            Run(1);
            Assert.Equal(before + 1, sockets.Count);
        }
        Socket.Fail("refused at last");
        Run(0.1);
        Assert.Equal([.. Enumerable.Repeat("restarting", 6), "refused at last"], events);

        connection.Restart();
        Assert.Equal("restarting", events[^1]);
        Assert.DoesNotContain(log.Lines, line => line.Message.Contains("password"));
    }

    [Fact]
    public void A_session_without_a_picture_fails_in_time_even_when_it_connects()
    {
        var start = Clock.Now;
        connection.Restart();
        while (events[^1] == "restarting" && Clock.Now - start < 200)
        {
            if (!Socket.IsOpen)
            {
                Answer();
                receiver.Report(PeerState.Connected);
            }
            Run(0.5);
        }
        Assert.InRange(Clock.Now - start, 6 * 15 + 30, 6 * 15 + 30 + 5);
        Assert.Equal("no video within 15s", events[^1]);
    }

    [Fact]
    public void A_dead_line_gets_a_new_ICE_on_the_same_session_and_a_new_session_when_no_picture_comes_of_it()
    {
        Play();
        receiver.Report(IceState.Disconnected);
        Run(2);
        receiver.Report(IceState.Connected);
        Run(2);
        Assert.Single(Socket.Sent, IsGetOffer);

        receiver.Report(IceState.Disconnected);
        Run(3);
        Assert.Contains("\"sessionId\":\"s1\"", Socket.Sent.Last(IsGetOffer));
        receiver.Report(IceState.Connected);
        Run(2);
        Watch(6);
        AssertLogged("ICE restart reconnected");
        Assert.Single(events, "restarting");

        receiver.Report(IceState.Disconnected);
        Run(3);
        receiver.Report(IceState.Connected);
        Run(5);
        AssertLogged("ICE restart didn't reconnect within 5s - retrying in 2000ms (attempt 1/5)");
        Assert.True(connection.StillSeconds > 7);
    }

    [Fact]
    public void A_picture_that_stands_still_on_a_living_line_begins_a_new_session_at_last()
    {
        Play();
        Run(14.5);
        Assert.Single(events, "restarting");
        Run(3);
        Assert.Equal("restarting", events[^1]);
        AssertLogged("no video within 15s - retrying in 2000ms (attempt 1/5)");
    }

    [Fact]
    public void Without_signaling_the_session_lasts_as_long_as_its_pictures()
    {
        Play();
        Socket.Fail("gone");
        Watch(6);
        Assert.Single(events, "restarting");
        Run(0.6);
        Assert.Equal("restarting", events[^1]);
        Assert.Equal(2, sockets.Count);
    }

    [Theory]
    [InlineData(false, "offer could not be answered")]
    [InlineData(true, "ICE restart offer could not be answered")]
    public void An_offer_that_can_not_be_answered_is_a_failure(bool isRestart, string reason)
    {
        if (isRestart)
            Play();
        else
            connection.Restart();
        receiver.RefusesDescriptions = true;
        Answer();
        AssertLogged(reason + " - retrying in 2000ms");
    }

    [Fact]
    public void Back_in_the_app_the_session_stays_when_pictures_come_and_is_replaced_when_none_do()
    {
        Play();
        connection.Restart();
        Watch(2);
        Assert.Equal(["restarting", "ready", "ready"], events);

        connection.Restart();
        Run(2.9);
        Assert.Single(events, "restarting");
        Run(0.2);
        Assert.Equal("restarting", events[^1]);
    }

    [Fact]
    public void What_no_retry_can_mend_is_reported_at_once_but_not_from_inside_the_call()
    {
        receiver.Missing = "GStreamer is not installed";
        connection.Restart();
        Assert.Equal(["restarting"], events);
        Run(60);
        Assert.Equal(["restarting", "GStreamer is not installed"], events);

        using var nowhere = new WebRtcStreamConnection("media/session", "live", "m1", false, "", new FakeReceiver());
        string? reason = null;
        nowhere.OnUnavailable += text => reason = text;
        nowhere.Restart();
        nowhere.Update();
        Assert.StartsWith("signaling socket can't open media/session: UriFormatException: ", reason);
    }

    [Fact]
    public void Messages_are_those_that_the_media_server_knows()
    {
        connection.Restart();
        Answer();
        receiver.Report(new IceCandidate("candidate:1", "video0", null));
        Socket.Receive("""{"status": 200, "sdp": {"type": "answer"}, "iceCandidates": [{"candidate": "candidate:2", "sdpMid": "video0", "sdpMLineIndex": 0}]}""");
        Run(0.1);
        Assert.Equal(
        [
            """{"command":"getOffer","direction":"play","streamInfo":{"applicationName":"live","streamName":"m1","sessionId":""},"userData":{}}""",
            """{"command":"sendResponse","direction":"play","streamInfo":{"applicationName":"live","streamName":"m1","sessionId":"s1"},"sdp":{"type":"answer","sdp":"answer"},"userData":{}}""",
            """{"command":"sendCandidate","direction":"play","streamInfo":{"applicationName":"live","streamName":"m1","sessionId":"s1"},"candidate":{"candidate":"candidate:1","sdpMid":"video0","sdpMLineIndex":null},"userData":{}}""",
        ], Socket.Sent);
        Assert.Equal(["offer", "candidate:2"], receiver.Calls);

        Socket.Receive("""{"status": 503, "sdp": {"type": "offer", "sdp": "not read"}}""");
        Run(0.1);
        AssertLogged("Wowza status 503 - retrying");
    }

    static bool IsGetOffer(string message) => message.Contains("getOffer");

    void Play()
    {
        connection.Restart();
        Answer();
        receiver.Report(PeerState.Connected);
        receiver.ReceiveFrame();
        Run(0.1);
        Assert.Equal(["restarting", "ready"], events);
    }

    void Answer()
    {
        if (!Socket.IsOpen)
            Socket.Accept();
        Socket.Receive(Offer);
        Run(0.1);
    }

    /// <summary>Time passes while pictures arrive.</summary>
    void Watch(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1)
        {
            receiver.ReceiveFrame();
            Run(0.1);
        }
    }

    void Run(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
        {
            Loop.Step(0.05f);
            connection.Update();
        }
    }

    void AssertLogged(string text) => Assert.Contains(log.Lines, line => line.Message.Contains(text));
}
