/*
 * Starts a Python peer that needs aiortc as a second process and receives its video with
 * ReceivingPeer. The two exchange their descriptions as single lines of JSON over the process's
 * standard input and output: Tell writes one, Hear reads one. Watch then wants pictures of the
 * right size and brightness, first after connecting and again after each request to start anew.
 */
using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Text.Json;
using Xunit;

namespace Media.Tests;

/// <summary>Video from a WebRTC implementation that is not ours.</summary>
public class IndependentPeerTests
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    record Description(string Type, string Sdp);

    [Theory]
    [InlineData("H264", true)]
    [InlineData("VP8", false)]
    public async Task Its_picture_is_shown_whoever_offers(string codec, bool itOffers)
    {
        Assert.SkipUnless(Directory.Exists("/usr/lib/python3/dist-packages/aiortc"), "python3-aiortc is not installed");
        using var other = Process.Start(new ProcessStartInfo("/usr/bin/python3", [Path.Combine(AppContext.BaseDirectory, "independent_peer.py"), codec]) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true })!;
        // The error output has to be drained, or a full pipe could bring the other process to a
        // halt.
        other.BeginErrorReadLine();
        // Over the network, as from a distant machine, wherever there is one.
        await using var viewer = new ReceivingPeer(new PeerOptions { OnThisMachine = !NetworkInterface.GetIsNetworkAvailable() });
        if (itOffers)
        {
            Tell("{}");
            await viewer.SetRemoteDescription(SdpType.Offer, await Hear());
            await viewer.SetLocalDescription(SdpType.Answer, await viewer.CreateAnswer());
            // What Gathered returns is sent instead of the answer itself, since no later line
            // carries network candidates.
            Tell(JsonSerializer.Serialize(new { type = "answer", sdp = await viewer.Gathered(Patience) }));
        }
        else
        {
            // Comes before CreateOffer, so that the offer asks for video.
            viewer.ReceiveVideo();
            await viewer.SetLocalDescription(SdpType.Offer, await viewer.CreateOffer());
            Tell(JsonSerializer.Serialize(new { type = "offer", sdp = await viewer.Gathered(Patience) }));
            await viewer.SetRemoteDescription(SdpType.Answer, await Hear());
        }

        await Watch();
        for (var times = 0; times < 2; times++)
        {
            Tell("""{"type": "anew"}""");
            await Watch();
        }
        // The end of its input is what tells the other process to quit.
        other.StandardInput.Close();
        Assert.True(other.WaitForExit(Patience));

        void Tell(string line) => other.StandardInput.WriteLine(line);

        async Task Watch()
        {
            (int Width, int Height, int Above, int Below) seen = default;
            var start = Stopwatch.GetTimestamp();
            for (var frames = 0; frames < 15; await Task.Delay(5))
            {
                // Keeps the first byte of the first and of the last pixel; the ranges below leave
                // room for what lossy coding changes.
                if (viewer.TryReadFrame((pixels, width, height) => seen = (width, height, pixels[0], pixels[^4])))
                    frames++;
                Assert.True(Stopwatch.GetElapsedTime(start) < Patience, $"{frames} pictures; {viewer.TakeError()}");
            }
            Assert.Equal((360, 640), (seen.Width, seen.Height));
            Assert.InRange(seen.Above, 30, 80);
            Assert.InRange(seen.Below, 190, 230);
        }

        async Task<string> Hear() => JsonSerializer.Deserialize<Description>(await other.StandardOutput.ReadLineAsync() ?? "{}", JsonSerializerOptions.Web)!.Sdp;
    }
}
