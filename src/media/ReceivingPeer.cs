using System.Diagnostics;
using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>Receives one video: H.264 or VP8.</summary>
public sealed unsafe class ReceivingPeer : Peer, IVideoReceiver
{
    const int ReceiveOnly = 3;
    const double SilentSeconds = 2.5;

    const string Codecs = "application/x-rtp,media=video,encoding-name=H264,payload=102,clock-rate=90000,packetization-mode=(string)1,profile-level-id=(string)42e01f,level-asymmetry-allowed=(string)1,rtcp-fb-nack-pli=(boolean)true;"
        + "application/x-rtp,media=video,encoding-name=VP8,payload=96,clock-rate=90000,rtcp-fb-nack-pli=(boolean)true,rtcp-fb-ccm-fir=(boolean)true";

    const string Decodable = "application/x-rtp,media=video,encoding-name=H264;application/x-rtp,media=video,encoding-name=VP8;application/x-rtp,media=audio";

    readonly Lock adding = new();
    VideoTrack? track;
    nint trackInput;
    bool silent;

    public ReceivingPeer(PeerOptions options) : base(GStreamer.MissingForReceiving, "webrtcbin name=web bundle-policy=max-bundle latency=400", options)
    {
        Connect(Web, "on-new-transceiver", (nint)(delegate* unmanaged<nint, nint, nint, void>)&OnTransceiver);
        Connect(Find("rtpbin"), "element-added", (nint)(delegate* unmanaged<nint, nint, nint, void>)&OnSession);
        Connect(Find("rtpbin"), "new-jitterbuffer", (nint)(delegate* unmanaged<nint, nint, uint, uint, nint, void>)&OnJitterBuffer);
        Connect(Web, "pad-added", (nint)(delegate* unmanaged<nint, nint, nint, void>)&OnTrack);
        Start();
    }

    public event Action? FrameArrived;

    private protected override VideoTrack? Track => track;

    public void ReceiveVideo() => Use(Web, web =>
    {
        var codecs = gst_caps_from_string(Codecs);
        var transceiver = GObject.Emit(web, "add-transceiver", ReceiveOnly, codecs);
        gst_mini_object_unref(codecs);
        gst_object_unref(transceiver);
    });

    public override Task SetRemoteDescription(SdpType type, string sdp) => base.SetRemoteDescription(type, Sdp.WithOnePath(sdp));

    public bool TryReadFrame(FrameReader reader) => track?.TryRead(reader) == true;

    /// <summary>webrtcbin notices a lost connection after 47 s only. Two and a half seconds without a packet say it here.</summary>
    public void Update()
    {
        var silent = track is { LastPacket: > 0 } && Stopwatch.GetElapsedTime(track.LastPacket).TotalSeconds > SilentSeconds;
        if (!silent)
            track?.Update();
        if (silent == this.silent)
            return;
        this.silent = silent;
        RaiseIce(silent ? IceState.Disconnected : IceState.Connected);
    }

    private protected override void Close()
    {
        base.Close();
        track?.Close();
        if (trackInput != 0)
            gst_object_unref(trackInput);
    }

    [UnmanagedCallersOnly]
    static void OnTransceiver(nint web, nint transceiver, nint id)
    {
        AskAgain(transceiver);
        // Else our answer takes the first codec that is offered, whether we can decode it or not.
        if (GObject.ReadBoxed<object>(transceiver, "codec-preferences", codecs => codecs) is null)
            gst_util_set_object_arg(transceiver, "codec-preferences", Decodable);
    }

    // By itself a session may report a lost packet half a second late, to save on a line whose width it does not know.
    [UnmanagedCallersOnly]
    static void OnSession(nint rtp, nint part, nint id)
    {
        if (GObject.GetText(part, "name").StartsWith("rtpsession"))
            gst_util_set_object_arg(part, "bandwidth", "4000000");
    }

    // webrtcbin does it itself, but only for streams whose number the description names.
    [UnmanagedCallersOnly]
    static void OnJitterBuffer(nint rtp, nint buffer, uint session, uint stream, nint id)
    {
        gst_util_set_object_arg(buffer, "do-retransmission", "true");
        // By itself it also guesses when the next packet is due, and throws away the one that comes after a hitch of the line.
        gst_util_set_object_arg(buffer, "rtx-next-seqnum", "false");
        // Else the first picture waits as long as a missing packet would.
        gst_util_set_object_arg(buffer, "faststart-min-packets", "2");
    }

    [UnmanagedCallersOnly]
    static void OnTrack(nint web, nint pad, nint id) => Callbacks.Run<ReceivingPeer>(id, peer =>
    {
        // Each comes on a thread of its own.
        lock (peer.adding)
            peer.AddTrack(pad);
    });

    void AddTrack(nint pad)
    {
        var caps = gst_pad_get_current_caps(pad);
        if (caps == 0)
            return;
        var format = gst_caps_get_structure(caps, 0);
        var encoding = GObject.Text(gst_structure_get_string(format, "encoding-name"));
        var description = GObject.Text(gst_structure_get_string(format, "media")) == "video" && track is null ? VideoTrack.Describe(encoding) : null;
        gst_mini_object_unref(caps);
        if (track?.Encoding == encoding)
        {
            GoOnWith(pad);
            return;
        }

        var part = AddPart(description ?? "fakesink sync=false async=false");
        var input = gst_element_get_static_pad(part, "sink");
        if (description is not null)
        {
            track = new VideoTrack(part, encoding);
            track.FrameArrived += () => FrameArrived?.Invoke();
            trackInput = gst_object_ref(input);
        }
        gst_pad_link(pad, input);
        gst_object_unref(input);
    }

    /// <summary>A camera that begins anew may do so under another number, as another source: it takes the former one's place at the decoder.</summary>
    void GoOnWith(nint pad)
    {
        var former = gst_pad_get_peer(trackInput);
        // A packet of the former that finds no way would be an error, and end them all.
        gst_pad_add_probe(former, PadProbe.Buffers, &OnLeftover, 0, 0);
        gst_pad_unlink(former, trackInput);
        gst_object_unref(former);
        gst_pad_link(pad, trackInput);
    }

    [UnmanagedCallersOnly]
    static int OnLeftover(nint pad, nint info, nint id) => PadProbe.Drop;
}
