using Media;

namespace Game.Video;

public sealed class GStreamerReceivers : IVideoReceivers
{
    public string? Missing => GStreamer.MissingForReceiving;

    public IVideoReceiver Create(string streamAddress, string stunServer)
    {
        bool here = StreamAddress.IsOnThisMachine(streamAddress);
        return new ReceivingPeer(new PeerOptions { OnThisMachine = here, StunServer = here ? null : stunServer });
    }
}
