using Game.Tests.Backend;
using Game.Tests.Framework;
using Xunit;

namespace Game.Tests.Video;

/// <summary>What is said to a media server, and what is understood.</summary>
public sealed class NegotiationTests : IDisposable
{
    readonly RecordingLog log = new();
    readonly Line line = new();

    public void Dispose()
    {
        Loop.Reset();
        log.Dispose();
    }

    [Theory]
    [InlineData("/live/s1", "https://media/live/s1", true)]
    [InlineData("https://elsewhere/s1", "https://elsewhere/s1", false)]
    [InlineData("http://media/s1", "http://media/s1", false)]
    public void The_access_token_goes_to_the_endpoints_own_origin_only(string location, string session, bool getsToken)
    {
        line.Answers(201, "answer", ("Location", location), ("Link", "<stun:a>; rel=\"ice-server\", <x>; rel=other, <turn:b>; rel=\"ICE-SERVER\""));
        using (var signaling = Signaling())
            Assert.Equal("answer", Post(signaling).Sdp);
        Loop.StepUntil(() => line.Sent.Count == 2);
        Assert.Equal(("POST", "https://media/whep", "offer", "application/sdp"), (line.Sent[0].Method, line.Sent[0].Url, line.Sent[0].Body, line.Sent[0].Headers["Content-Type"]));
        Assert.Equal("Bearer token", line.Sent[0].Headers["Authorization"]);
        Assert.Equal(("DELETE", session, getsToken), (line.Sent[1].Method, line.Sent[1].Url, line.Sent[1].Headers.ContainsKey("Authorization")));
        Assert.Contains(log.Lines, line => line.Message.EndsWith("ice_servers=stun:a,turn:b"));
    }

    [Theory]
    [InlineData(201, " ", "WHEP POST 201 without an SDP answer")]
    [InlineData(503, "off", "WHEP POST failed: 503 HTTP/1.1 503 Service Unavailable")]
    public void An_endpoint_without_an_answer_is_a_failure(int status, string body, string error)
    {
        line.Answers(status, body);
        Assert.Equal(error, Post(Signaling()).Error);
    }

    [Fact]
    public void A_session_that_is_made_after_its_stream_was_closed_is_deleted_at_once()
    {
        line.AnswersLater(out var answer, ("Location", "/s1"));
        var signaling = Signaling();
        var posting = signaling.PostOfferAsync("offer", default);
        signaling.Dispose();
        answer.SetResult("answer");
        Loop.StepUntil(() => posting.IsCompleted && line.Sent.Count == 2);
        Assert.Equal("WHEP session closed while negotiating", posting.Result.Error);
        Assert.Equal("DELETE", line.Sent[1].Method);
    }

    [Fact]
    public void Offers_get_a_profile_that_every_receiver_admits_to() =>
        Assert.Equal("a=fmtp:1 profile-level-id=42e01f;x\r\na=fmtp:2 profile-level-id=42e01f\r\n", WebRtcPlaybackPeer.MungeSdp("a=fmtp:1 profile-level-id=42001f;x\n\r\n  \na=fmtp:2 profile-level-id=640C1F"));

    [Fact]
    public void Candidates_are_counted_by_kind_with_the_first_addresses()
    {
        var tally = new IceCandidateTally(keepAddresses: true);
        Assert.Equal("none", tally.ToString());
        tally.AddSdp("v=0\r\na=candidate:1 1 UDP 100 10.0.0.5 5000 typ srflx raddr 0.0.0.0\r\na=candidate:2 1 udp 90 10.0.0.6 5000 typ host\r\n");
        for (var port = 1; port <= 4; port++)
            tally.AddCandidate($"candidate:3 1 udp 80 10.0.0.7 {port} typ host");
        tally.AddCandidate("candidate:4 1 udp 80 10.0.0.8 1 typ");
        Assert.Equal("host/udp:5 srflx/udp:1 [10.0.0.5:5000,10.0.0.6:5000,10.0.0.7:1,10.0.0.7:2]", tally.ToString());
    }

    WhepSignaling Signaling() => new(new EngineHttpService(new HttpClient(line)), "https://media/whep", "token", false);

    static WhepAnswer Post(WhepSignaling signaling)
    {
        var posting = signaling.PostOfferAsync("offer", default);
        Loop.StepUntil(() => posting.IsCompleted);
        return posting.Result;
    }
}
