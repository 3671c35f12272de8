/*
 * Checks how a sending and a receiving peer agree on video and carry it within one machine, judged
 * by the frames seen and by WebRTC statistics. Descriptions are exchanged through Negotiate,
 * Connect or step by step in the test; then a Camera feeds the sender, or the test pushes blank
 * pictures itself. WatchFrames and Video tell what reached the viewer. Where candidates travel one
 * by one, their handlers must be attached before a description is set, or early ones would be
 * missed.
 */
using System.Diagnostics;
using Xunit;

namespace Media.Tests;

public class PeerTests
{
    // Where the pace matters, a busy computer must keep up.
    const int SmallWidth = 160, SmallHeight = 120;

    static readonly PeerOptions Here = new() { OnThisMachine = true };
    /// <summary>
    /// Bounds one wait at a time, not a whole test, so a test with several waits may run longer.
    /// </summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    [Fact]
    public async Task A_server_that_offers_is_watched_and_stays_so_through_a_restart_of_ICE()
    {
        await using var sender = new SendingPeer(Camera.Width, Camera.Height, Camera.FramesPerSecond, Here);
        await using var viewer = new ReceivingPeer(Here);
        sender.CandidateFound += viewer.AddCandidate;
        viewer.CandidateFound += sender.AddCandidate;
        // Disposal runs in reverse order, so the camera stops before the sender it feeds.
        await using var camera = new Camera(sender);

        var first = await Negotiate(sender, viewer, restartIce: false);
        await WatchFrames(viewer, 10);
        var second = await Negotiate(sender, viewer, restartIce: true);
        // A restart of ICE shows in a new user name in the offer; the same one would mean that
        // nothing was restarted.
        Assert.NotEqual(Sdp.IceUser(first), Sdp.IceUser(second));
        // These 90 frames and the 10 before the restart make up the 100 that framesDecoded must
        // reach below.
        await WatchFrames(viewer, 90);

        var video = await Video(viewer);
        Assert.Equal((Camera.Width, Camera.Height), (video.Count("frameWidth"), video.Count("frameHeight")));
        Assert.True(video.Count("framesDecoded") >= 100 && video.Count("bytesReceived") > 10_000 && video.Count("keyFramesDecoded") > 0);
    }

    [Fact]
    public async Task A_viewer_that_offers_gets_one_answer_with_all_candidates()
    {
        await using var viewer = new ReceivingPeer(Here);
        viewer.ReceiveVideo();
        // Setting the local offer starts the gathering, and Gathered then gives the offer with its
        // candidates. No CandidateFound handler is attached in this test, so the descriptions must
        // carry them all.
        await viewer.SetLocalDescription(SdpType.Offer, await viewer.CreateOffer());
        var offer = await viewer.Gathered(Patience);

        // The sender is made only now because it takes the H.264 payload number from the viewer's
        // offer.
        await using var sender = new SendingPeer(Camera.Width, Camera.Height, Camera.FramesPerSecond, Here, Sdp.H264Payload(offer));
        await using var camera = new Camera(sender);
        await sender.SetRemoteDescription(SdpType.Offer, offer);
        await sender.SetLocalDescription(SdpType.Answer, await sender.CreateAnswer());
        await viewer.SetRemoteDescription(SdpType.Answer, await sender.Gathered(Patience));

        await WatchFrames(viewer, 30);
    }

    [Fact]
    public async Task An_answer_names_only_what_can_be_decoded()
    {
        await using var sender = new SendingPeer(Camera.Width, Camera.Height, Camera.FramesPerSecond, Here);
        await using var viewer = new ReceivingPeer(Here);
        var offer = await sender.CreateOffer();
        // VP9 is put into the offer as payload 98, ahead of H.264. Both replacements look for
        // payload 102, so that number must stay in step with what the sender offers.
        await viewer.SetRemoteDescription(SdpType.Offer, offer.Replace("SAVPF 102", "SAVPF 98 102").Replace("a=rtpmap:102", "a=rtpmap:98 VP9/90000\r\na=rtpmap:102"));
        var answer = await viewer.CreateAnswer();
        Assert.Contains("H264", answer);
        Assert.DoesNotContain("VP9", answer);
    }

    [Fact]
    public async Task What_a_bad_line_loses_is_asked_for_again()
    {
        await using var sender = new SendingPeer(Camera.Width, Camera.Height, Camera.FramesPerSecond, Here) { PacketLoss = 0.03 };
        await using var viewer = new ReceivingPeer(Here);
        await Connect(sender, viewer);
        await using var camera = new Camera(sender);
        await WatchFrames(viewer, 10);

        // On a busy computer some packets come too late by themselves, but not for ever.
        double lost = 1;
        // The share starts at 1 so that the first round runs. A round counts only what came during
        // its own 60 frames: 2 lost against 400 received give 0.005 and end the loop.
        for (var tries = 0; tries < 10 && lost > 0.01; tries++)
        {
            var before = await Video(viewer);
            await WatchFrames(viewer, 60);
            var after = await Video(viewer);
            lost = (double)(after.Count("packetsLost") - before.Count("packetsLost")) / (after.Count("packetsReceived") - before.Count("packetsReceived"));
        }
        Assert.InRange(lost, 0, 0.01);
        // By this the sender knows that somebody is still there.
        Assert.InRange(Stopwatch.GetElapsedTime(sender.LastReport).TotalSeconds, 0, 10);
    }

    [Fact]
    public async Task A_key_frame_is_asked_for_until_it_comes()
    {
        // The sender ignores requests for a key frame, so the viewer has to repeat them.
        await using var sender = new SendingPeer(SmallWidth, SmallHeight, Camera.FramesPerSecond, Here) { PacketLoss = 1, AnswersKeyFrameRequests = false };
        await using var viewer = new ReceivingPeer(Here);
        await Connect(sender, viewer);
        var start = Stopwatch.GetTimestamp();

        // The first key frame is lost, and the encoder has no other before the 61st picture.
        for (var sent = 0; !viewer.TryReadFrame((_, _, _) => { }) && Stopwatch.GetElapsedTime(start) < Patience; sent++)
        {
            // Pushes 0 to 9 are lost whole. Later packets arrive but can't be decoded without a
            // key frame, and at 60 ms a picture the 61st is pushed after 3.6 s at the earliest.
            sender.PacketLoss = sent < 10 ? 1 : 0;
            sender.Push(new byte[SmallWidth * SmallHeight * 4]);
            viewer.Update();
            await Task.Delay(60);
        }
        // At least 2 requests prove the repeating, at most 100 that the viewer doesn't ask without
        // pause.
        Assert.InRange((await Video(viewer)).Count("pliCount"), 2, 100);
    }

    [Fact]
    public async Task What_comes_after_a_hitch_is_not_taken_for_lost()
    {
        await using var sender = new SendingPeer(SmallWidth, SmallHeight, Camera.FramesPerSecond, Here);
        await using var viewer = new ReceivingPeer(Here);
        await Connect(sender, viewer);
        for (var sent = 1; sent <= 60; sent++)
        {
            sender.Push(new byte[SmallWidth * SmallHeight * 4]);
            // Half a second of silence follows pictures 20, 40 and 60, so arrival times jump while
            // nothing is missing.
            await Task.Delay(sent % 20 == 0 ? 500 : 1000 / Camera.FramesPerSecond);
        }
        var video = await Video(viewer);
        // More than 30 packets must have come, or a loss of zero would prove nothing.
        Assert.True(video.Count("packetsReceived") > 30 && video.Count("packetsLost") == 0);
    }

    /// <summary>
    /// Assert.Single fails unless exactly one entry matches, so the numbers can't come from a
    /// second incoming stream.
    /// </summary>
    static async Task<StatsEntry> Video(ReceivingPeer viewer) => Assert.Single(await viewer.GetStats(), entry => entry.Type == "inbound-rtp");

    static async Task Connect(SendingPeer sender, ReceivingPeer viewer)
    {
        sender.CandidateFound += viewer.AddCandidate;
        viewer.CandidateFound += sender.AddCandidate;
        await Negotiate(sender, viewer, restartIce: false);
        var start = Stopwatch.GetTimestamp();
        // The loop just ends after 30 s; the caller's own checks tell of a connection that never
        // came.
        while (sender.State != PeerState.Connected && Stopwatch.GetElapsedTime(start) < Patience)
            await Task.Delay(5);
    }

    /// <summary>
    /// The viewer can answer only once it knows the offer, and each side sets the offer before the
    /// answer. The offer is returned so that a caller can compare two rounds.
    /// </summary>
    static async Task<string> Negotiate(SendingPeer sender, ReceivingPeer viewer, bool restartIce)
    {
        var offer = await sender.CreateOffer(restartIce);
        await sender.SetLocalDescription(SdpType.Offer, offer);
        await viewer.SetRemoteDescription(SdpType.Offer, offer);
        var answer = await viewer.CreateAnswer();
        await viewer.SetLocalDescription(SdpType.Answer, answer);
        await sender.SetRemoteDescription(SdpType.Answer, answer);
        return offer;
    }

    /// <summary>
    /// Counts frames and keeps the least age among them. The 30 s hold for the whole count, so 90
    /// frames need at least 3 a second.
    /// </summary>
    static async Task WatchFrames(ReceivingPeer viewer, int count)
    {
        var start = Stopwatch.GetTimestamp();
        // Any one may have been held up on the way, but not all.
        var youngest = double.MaxValue;
        for (var seen = 0; seen < count;)
        {
            if (viewer.TryReadFrame((pixels, width, _) => youngest = Math.Min(youngest, Camera.Age(pixels, width))))
                seen++;
            Assert.True(Stopwatch.GetElapsedTime(start) < Patience, $"{seen} frames in {Patience}; {viewer.TakeError()}");
            await Task.Delay(4);
        }
        // One fresh frame is enough: ages of 1400, 300 and 2000 pass with 300.
        Assert.InRange(youngest, 0, 1000);
    }
}
