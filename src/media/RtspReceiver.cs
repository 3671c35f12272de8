using static Media.Native;

namespace Media;

/// <summary>Receives the H.264 video of an RTSP address.</summary>
public sealed class RtspReceiver : Pipeline
{
    readonly VideoTrack track;

    public RtspReceiver(string url, bool overTcp)
        : base(GStreamer.MissingForRtsp, $"rtspsrc name=source latency=50 protocols={(overTcp ? "tcp" : "udp")} ! {VideoTrack.Describe("H264")}")
    {
        // Set apart from the description, so that an address can't bring elements of its own.
        gst_util_set_object_arg(Find("source"), "location", url);
        track = FindTrack("H264");
        Start();
    }

    public bool TryReadFrame(FrameReader reader) => track.TryRead(reader);

    private protected override void Close()
    {
        base.Close();
        track.Close();
    }
}
