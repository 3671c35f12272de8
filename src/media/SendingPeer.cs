using static Media.Native;

namespace Media;

/// <summary>Sends pictures as H.264 to one viewer, who may be a browser too.</summary>
public sealed class SendingPeer : Peer
{
    readonly nint source;
    readonly int frameBytes;

    /// <param name="payload">The number that stands for H.264 in the viewer's offer (<see cref="Sdp.H264Payload"/>). When we make the offer, any does.</param>
    public SendingPeer(int width, int height, int framesPerSecond, PeerOptions options, int payload = Sdp.DefaultH264Payload)
        : base(GStreamer.MissingForSending, $"appsrc name=source is-live=true format=time do-timestamp=true max-buffers=2 leaky-type=downstream caps=video/x-raw,format=BGRA,width={width},height={height},framerate={framesPerSecond}/1 "
            + "! videoconvert n-threads=2 ! video/x-raw,format=I420 "
            + $"! openh264enc complexity=low bitrate=2500000 gop-size={2 * framesPerSecond} rate-control=bitrate multi-thread=4 ! video/x-h264,profile=constrained-baseline "
            + $"! rtph264pay config-interval=-1 aggregate-mode=zero-latency ! application/x-rtp,media=video,encoding-name=H264,payload={payload} "
            + "! webrtcbin name=web bundle-policy=max-bundle", options)
    {
        frameBytes = width * height * 4;
        source = Find("source");
        Start();
    }

    public override async Task<string> CreateOffer(bool restartIce = false) => Sdp.WithH264Format(await base.CreateOffer(restartIce).ConfigureAwait(false));

    /// <summary>Sends a picture of BGRA pixels, row after row from the top. Before the viewer is connected it is dropped, so that the first one sent is a key frame.</summary>
    public unsafe void Push(ReadOnlySpan<byte> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, frameBytes);
        if (State != PeerState.Connected)
            return;
        nint buffer = gst_buffer_new_allocate(0, (nuint)pixels.Length, 0);
        fixed (byte* source = pixels)
            gst_buffer_fill(buffer, 0, source, (nuint)pixels.Length);
        if (!Use(source, element => gst_app_src_push_buffer(element, buffer)))
            gst_mini_object_unref(buffer);
    }
}
