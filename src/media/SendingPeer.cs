using System.Diagnostics;
using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>Sends pictures as H.264 to one viewer, who may be a browser too.</summary>
public sealed class SendingPeer : Peer
{
    readonly nint source;
    readonly int frameBytes;

    /// <param name="payload">The number that stands for H.264 in the viewer's offer (<see cref="Sdp.H264Payload"/>). When we make the offer, any does.</param>
    public SendingPeer(int width, int height, int framesPerSecond, PeerOptions options, int payload = Sdp.DefaultH264Payload)
        : base(GStreamer.MissingForSending, FrameSource.DescribeLive(width, height, framesPerSecond)
            + $" ! rtph264pay name=pay config-interval=-1 aggregate-mode=zero-latency ! application/x-rtp,media=video,encoding-name=H264,payload={payload},ssrc=(uint){NewStreamNumber()} "
            + "! webrtcbin name=web bundle-policy=max-bundle", options)
    {
        frameBytes = width * height * 4;
        source = Find("source");
        var transceiver = GObject.Emit(Web, "get-transceiver", 0);
        AskAgain(transceiver);
        gst_object_unref(transceiver);
        unsafe
        {
            PadProbe.Add(Find("pay"), "sink", PadProbe.EventsUpstream, &OnRequest, Id);
            Connect(Find("rtpbin"), "pad-added", (nint)(delegate* unmanaged<nint, nint, nint, void>)&OnPad);
        }
        Start();
    }

    /// <summary>The share of the video's packets that is lost on the way out, 0 to 1: for trying out what a bad line does.</summary>
    public double PacketLoss { get; set; }

    /// <summary>Whether a viewer who asks for a key frame gets one at once. A relayed camera gives them by the clock only.</summary>
    public bool AnswersKeyFrameRequests { get; set; } = true;

    /// <summary>When the viewer last said what has arrived or is missing, by <see cref="Stopwatch"/>; 0 before the first time.</summary>
    public long LastReport { get; private set; }

    public override async Task<string> CreateOffer(bool restartIce = false) => Sdp.WithH264Format(await base.CreateOffer(restartIce).ConfigureAwait(false));

    /// <summary>Sends a picture of BGRA pixels, row after row from the top. Before the viewer is connected it is dropped, so that the first one sent is a key frame.</summary>
    public void Push(ReadOnlySpan<byte> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, frameBytes);
        if (State != PeerState.Connected)
            return;
        var buffer = FrameSource.NewBuffer(pixels);
        if (!Use(source, element => gst_app_src_push_buffer(element, buffer)))
            gst_mini_object_unref(buffer);
    }

    [UnmanagedCallersOnly]
    static unsafe void OnPad(nint rtp, nint pad, nint id)
    {
        var name = GObject.GetText(pad, "name");
        // Behind this one nothing is kept for a second sending: what is dropped there is lost as on the line.
        if (name.StartsWith("send_rtp_src"))
            gst_pad_add_probe(pad, PadProbe.Buffers, &OnPacket, id, 0);
        else if (name.StartsWith("recv_rtcp_sink"))
            gst_pad_add_probe(pad, PadProbe.Buffers, &OnReport, id, 0);
    }

    /// <summary>The payloader would choose one by itself, but only after the description has named another, and browsers show no stream that is not named.</summary>
    static int NewStreamNumber() => Random.Shared.Next(1, int.MaxValue);

    [UnmanagedCallersOnly]
    static int OnRequest(nint pad, nint info, nint id)
    {
        var isIgnored = false;
        if (PadProbe.IsKeyFrameRequest(info))
            Callbacks.Run<SendingPeer>(id, peer => isIgnored = !peer.AnswersKeyFrameRequests);
        return isIgnored ? PadProbe.Drop : PadProbe.GoOn;
    }

    [UnmanagedCallersOnly]
    static int OnPacket(nint pad, nint info, nint id) => IsLost(id) ? PadProbe.Drop : PadProbe.GoOn;

    [UnmanagedCallersOnly]
    static int OnReport(nint pad, nint info, nint id)
    {
        Callbacks.Run<SendingPeer>(id, peer => peer.LastReport = Stopwatch.GetTimestamp());
        return PadProbe.GoOn;
    }

    static bool IsLost(nint id)
    {
        double loss = 0;
        Callbacks.Run<SendingPeer>(id, peer => loss = peer.PacketLoss);
        return loss > 0 && Random.Shared.NextDouble() < loss;
    }
}
