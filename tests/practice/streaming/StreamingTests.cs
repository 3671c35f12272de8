/*
 * Watches the server's video as a viewer would, over the websocket conversation or with a single
 * posted offer, and also checks its answers to address requests. Most tests start a server and a
 * ReceivingPeer, connect them, and then poll the peer for frames through the helpers at the end.
 * Signalling and pictures travel separately, which several tests rely on: the one may end while
 * the other goes on. A frame counts as soon as the peer gives it out; only its size is checked,
 * not what it shows.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Http.Headers;
using System.Text;
using Media;
using Practice.Machines;
using Practice.Storage;
using Practice.Streaming;
using Xunit;

namespace Practice.Tests.Streaming;

public class StreamingTests
{
    static readonly PeerOptions Here = new() { OnThisMachine = true };

    [Fact]
    public async Task A_viewer_on_a_websocket_sees_the_machine_and_keeps_it_on_a_new_socket()
    {
        await using var server = await TestServer.StartAsync();
        await using var peer = new ReceivingPeer(Here);
        string session;
        using (var first = await Signalling.StartAsync(server, peer, "m1", ""))
        {
            // The first conversation asks with an empty session, so this is the id that the server
            // gave; it is kept because the second conversation has to name it.
            session = first.Session;
            await SeePicturesAsync(peer, 10);
            // Drops the socket without a closing handshake. The pictures do not come over it and
            // must go on.
            first.Abort();
        }
        await SeePicturesAsync(peer, 10);
        using var second = await Signalling.StartAsync(server, peer, "m1", session);
        Assert.Equal(session, second.Session);
        await SeePicturesAsync(peer, 30);
    }

    [Theory]
    [InlineData("packets")]
    [InlineData("frames")]
    public async Task A_tester_can_cut_the_line(string what)
    {
        await using var server = await TestServer.StartAsync();
        await using var peer = new ReceivingPeer(Here);
        using var signalling = await Signalling.StartAsync(server, peer, "m1", "");
        await SeePicturesAsync(peer, 10);
        // With 0 seconds a cut is lifted. The 60 below are far longer than the waits for pictures,
        // so these can return in time only because of the lifting.
        Task Cut(string how, int seconds) => server.DoAsync(new { @do = "cut-video", machine = "m1", seconds, how });

        await Cut(what, 60);
        await SeeNothingAsync(peer);
        await Cut(what, 0);
        await SeePicturesAsync(peer, 10);

        await Cut("signalling", 2);
        // Cutting the signalling closes the websocket, which ends the listening; the pictures have
        // to continue without it.
        await signalling.Ended.WaitAsync(TimeSpan.FromSeconds(5));
        await SeePicturesAsync(peer, 10);
    }

    [Fact]
    public async Task A_camera_in_another_town_is_watched_as_smoothly_as_one_nearby()
    {
        await using var server = await TestServer.StartAsync();
        await server.SwitchAsync(new { distantLine = true, packetLoss = 0.03 });
        await using var peer = new ReceivingPeer(Here);
        using var signalling = await Signalling.StartAsync(server, peer, "m1", "");
        await SeePicturesAsync(peer, 10);

        // A busy computer holds up some pictures by itself, but not for ever.
        var standstill = 1.0;
        // Each try watches for six seconds, and the first without a gap above half a second ends
        // the search. The starting value of 1.0 only makes sure that there is a first try; ten bad
        // ones in a row fail the test.
        for (var tries = 0; tries < 10 && standstill > 0.5; tries++)
            standstill = await FindLongestStandstillAsync(peer);
        Assert.InRange(standstill, 0, 0.5);
    }

    [Theory]
    [InlineData("m9", "", 404)]
    [InlineData("m1", "made-up", 404)]
    [InlineData("m2", "", 503)]
    public async Task What_can_not_be_watched_has_a_status(string machine, string session, int status)
    {
        await using var server = await TestServer.StartAsync();
        // Switched off in all three cases, though only the one that asks for m2 depends on it.
        server.Get<MachineHall>().Find("m2")!.IsOn = false;
        using var socket = await Signalling.ConnectAsync(server);
        await Signalling.SendAsync(socket, new { command = "getOffer", streamInfo = new { streamName = machine, sessionId = session } });
        Assert.Equal(status, (await Signalling.ReadAsync(socket)).GetProperty("status").GetInt32());
    }

    [Fact]
    public async Task A_viewer_with_the_key_can_bring_his_own_offer()
    {
        await using var server = await TestServer.StartAsync();
        await using var peer = new ReceivingPeer(Here);
        peer.ReceiveVideo();
        await peer.SetLocalDescription(SdpType.Offer, await peer.CreateOffer());
        // The offer goes out in one request with no conversation after it for candidates, so they
        // are gathered first, for at most five seconds.
        var offer = await peer.Gathered(TimeSpan.FromSeconds(5));
        Task<HttpResponseMessage> Post(string machine) => server.Http.PostAsync($"/live/{machine}/whep", new StringContent(offer, Encoding.UTF8, "application/sdp"));

        // Has to come before the key is set, because a default header goes along with every later
        // request of this client.
        Assert.Equal(HttpStatusCode.Unauthorized, (await Post("m1")).StatusCode);
        server.Http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", server.Get<Keys>().Video);
        Assert.Equal(HttpStatusCode.NotFound, (await Post("m9")).StatusCode);
        // This request carries the key and names a machine that exists, so what is refused is the
        // body, which is plain text and no offer.
        Assert.Equal(HttpStatusCode.BadRequest, (await server.Http.PostAsync("/live/m1/whep", new StringContent("no offer"))).StatusCode);
        var answer = await Post("m1");
        Assert.Equal(HttpStatusCode.Created, answer.StatusCode);
        await peer.SetRemoteDescription(SdpType.Answer, await answer.Content.ReadAsStringAsync());
        await SeePicturesAsync(peer, 10);

        // The address in the answer's Location header stands for this one connection: deleting it
        // works once, and the second time there is nothing left to find.
        Assert.Equal(HttpStatusCode.OK, (await server.Http.DeleteAsync(answer.Headers.Location)).StatusCode);
        Assert.Equal(HttpStatusCode.NotFound, (await server.Http.DeleteAsync(answer.Headers.Location)).StatusCode);
    }

    [Theory]
    [InlineData("0001 0000 2112A442 0102030405060708090A0B0C", "0101 0018 2112A442 0102030405060708090A0B0C 0001 0008 0001 1234 7F000001 0020 0008 0001 3326 5E12A443")]
    [InlineData("0001 0000 000102030405060708090A0B0C0D0E0F", "0101 0018 000102030405060708090A0B0C0D0E0F 0001 0008 0001 1234 7F000001 0020 0008 0001 3326 5E12A443")]
    [InlineData("0101 0000 2112A442 0102030405060708090A0B0C", null)]
    [InlineData("0001 0000 2112", null)]
    public void Callers_learn_their_address(string request, string? answer)
    {
        var bytes = StunServer.Answer(Convert.FromHexString(request.Replace(" ", "")), new IPEndPoint(IPAddress.Loopback, 0x1234));
        Assert.Equal(answer?.Replace(" ", ""), bytes is null ? null : Convert.ToHexString(bytes));
    }

    /// <summary>Pictures that were on their way may still arrive.</summary>
    static async Task SeeNothingAsync(ReceivingPeer peer)
    {
        // Two clocks run here: last starts again with each picture, and a full second without one
        // is the success; start never does, so pictures that keep coming fail the test after 15
        // seconds.
        var start = Stopwatch.GetTimestamp();
        for (var last = start; Stopwatch.GetElapsedTime(last).TotalSeconds < 1; await Task.Delay(5))
        {
            if (peer.TryReadFrame((_, _, _) => { }))
                last = Stopwatch.GetTimestamp();
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 15, "Pictures come over the cut line");
        }
    }

    /// <summary>In seconds, of the next six: time enough for two hitches of the line.</summary>
    static async Task<double> FindLongestStandstillAsync(ReceivingPeer peer)
    {
        var longest = 0.0;
        var start = Stopwatch.GetTimestamp();
        for (var last = start; Stopwatch.GetElapsedTime(start).TotalSeconds < 6; await Task.Delay(5))
        {
            // The gap is measured before the read, so it counts while still open: a line that
            // stays dead for the whole time gives almost six seconds, not zero.
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(last).TotalSeconds);
            if (peer.TryReadFrame((_, _, _) => { }))
                last = Stopwatch.GetTimestamp();
        }
        return longest;
    }

    static async Task SeePicturesAsync(ReceivingPeer peer, int count)
    {
        // The 15 seconds are for all the pictures together, not for each. TryReadFrame is asked
        // again every 5 ms, and a picture of another size than 720 by 1280 fails at once.
        var start = Stopwatch.GetTimestamp();
        for (var seen = 0; seen < count;)
        {
            if (peer.TryReadFrame((_, width, height) => Assert.Equal((720, 1280), (width, height))))
                seen++;
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 15, $"{seen} pictures in 15 s; {peer.TakeError()}");
            await Task.Delay(5);
        }
    }
}
