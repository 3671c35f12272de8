using Media;

namespace Game.Video;

public sealed class GStreamerReceivers : IVideoReceivers
{
    public GStreamerReceivers() => Task.Run(WarmUp).Forget();

    public string? Missing => GStreamer.MissingForReceiving;

    public IVideoReceiver Create(string streamAddress, string stunServer)
    {
        var here = StreamAddress.IsOnThisMachine(streamAddress);
        return new ReceivingPeer(new PeerOptions { OnThisMachine = here, StunServer = here ? null : stunServer });
    }

    /// <summary>The first peer of a process loads libraries and makes a certificate, a quarter of a second that no player should wait for.</summary>
    async Task WarmUp()
    {
        if (Missing is { } missing)
        {
            Debug.LogWarning($"[Stream] No live video: {missing}");
            return;
        }

        using var peer = new ReceivingPeer(new PeerOptions { OnThisMachine = true });
        peer.ReceiveVideo();
        await peer.SetLocalDescription(SdpType.Offer, await peer.CreateOffer());
    }
}
