using System.Net.NetworkInformation;
using Practice.Storage;
using Practice.Tests;
using Xunit;

namespace Game.Tests.Video;

/// <summary>A practice machine's picture in a browser, which is stricter about descriptions than our own viewer.</summary>
public sealed class BrowserTests
{
    /// <summary>Gives the picture's size once a second of video has been shown.</summary>
    const string Watch = """
        async (machine, key) => {
            const peer = new RTCPeerConnection(), video = document.createElement('video');
            const until = async isTrue => { while (!isTrue()) await new Promise(next => setTimeout(next, 20)); };
            video.muted = true;
            peer.ontrack = event => { video.srcObject = event.streams[0]; video.play(); };
            peer.addTransceiver('video', { direction: 'recvonly' });
            await peer.setLocalDescription();
            await until(() => peer.iceGatheringState === 'complete');
            const answer = await fetch(machine, { method: 'POST', headers: { Authorization: 'Bearer ' + key }, body: peer.localDescription.sdp });
            await peer.setRemoteDescription({ type: 'answer', sdp: await answer.text() });
            await until(() => video.getVideoPlaybackQuality().totalVideoFrames >= 30);
            return `${video.videoWidth} x ${video.videoHeight}`;
        }
        """;

    [Fact]
    public async Task It_shows_what_the_machine_sends()
    {
        Assert.SkipWhen(Chromium.Program is null, "There is no browser");
        await using var server = await TestServer.StartAsync();
        // Without a network it connects only when told to, and only for a page that may use the camera.
        string[] alone = NetworkInterface.GetIsNetworkAvailable() ? [] : ["--allow-loopback-in-peer-connection", "--use-fake-ui-for-media-stream"];
        await using var browser = await Chromium.StartAsync(hasWindow: false, alone);
        var page = (await browser.PagesAsync())[0];
        await page.GoToAsync(server.Address + "/practice/clock");
        var size = page.EvaluateFunctionAsync<string>(Watch, "/live/m1/whep", server.Get<Keys>().Video);
        Assert.Equal("720 x 1280", await size.WaitAsync(TimeSpan.FromSeconds(60)));
    }
}
