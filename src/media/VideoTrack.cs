using System.Diagnostics;
using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>Decodes one video, keeps its newest picture and counts what comes in.</summary>
sealed unsafe class VideoTrack
{
    const int DeltaUnit = 1 << 13;

    // Every picture may be the one that the frame loop takes next: none waits, an unread one is replaced.
    const string Pictures = "videoconvert ! video/x-raw,format=BGRA ! appsink name=sink sync=false async=false max-buffers=1 drop=true emit-signals=true";

    readonly Lock gate = new();
    readonly nint id, sink;
    bool closed;
    long lastDecoded, lastRequest = Stopwatch.GetTimestamp();
    double averageGap;

    /// <summary>The elements that decode video of this encoding, or null when we can't.</summary>
    public static string? Describe(string encoding) => encoding switch
    {
        "H264" => $"rtph264depay name=depay request-keyframe=true wait-for-keyframe=true ! h264parse ! openh264dec automatic-request-sync-points=true ! {Pictures}",
        "VP8" => $"rtpvp8depay name=depay request-keyframe=true wait-for-keyframe=true ! vp8dec threads=2 automatic-request-sync-points=true ! {Pictures}",
        _ => null,
    };

    /// <param name="part">The elements of <see cref="Describe"/>, not yet fed.</param>
    public VideoTrack(nint part, string encoding)
    {
        Encoding = encoding;
        id = Callbacks.Add(this);
        sink = gst_bin_get_by_name(part, "sink");
        g_signal_connect_data(sink, "new-sample", (nint)(delegate* unmanaged<nint, nint, int>)&OnDecoded, id, 0, 0);
        var depay = gst_bin_get_by_name(part, "depay");
        PadProbe.Add(depay, "sink", PadProbe.Buffers, &OnPacket, id);
        PadProbe.Add(depay, "sink", PadProbe.EventsUpstream, &OnRequest, id);
        PadProbe.Add(depay, "src", PadProbe.Buffers, &OnReceived, id);
        gst_object_unref(depay);
    }

    public event Action? FrameArrived;

    public PacketCounter Packets { get; } = new();
    public string Encoding { get; }
    public string Decoder => Encoding == "VP8" ? "vp8dec" : "openh264dec";
    public int Width { get; private set; }
    public int Height { get; private set; }
    public long Received { get; private set; }
    public long KeyFrames { get; private set; }
    public long Decoded { get; private set; }
    public long Freezes { get; private set; }
    public double FreezeSeconds { get; private set; }

    /// <summary>When the last packet came, by <see cref="Stopwatch"/>; 0 before the first.</summary>
    public long LastPacket { get; private set; }

    public bool TryRead(FrameReader reader)
    {
        lock (gate)
        {
            var sample = closed ? 0 : gst_app_sink_try_pull_sample(sink, 0);
            if (sample == 0)
                return false;
            try
            {
                (Width, Height) = Sample.Read(sample, reader);
                return true;
            }
            finally
            {
                gst_mini_object_unref(sample);
            }
        }
    }

    /// <summary>Once a frame: as long as no picture comes, a key frame is asked for each second. The decoder asks only once, which may be lost like any packet.</summary>
    public void Update()
    {
        if (Stopwatch.GetElapsedTime(Math.Max(lastDecoded, lastRequest)).TotalSeconds < 1)
            return;
        lastRequest = Stopwatch.GetTimestamp();
        lock (gate)
            if (!closed)
                gst_element_send_event(sink, gst_event_new_custom(PadProbe.CustomUpstreamEvent, gst_structure_new_from_string("GstForceKeyUnit, all-headers=(boolean)true")));
    }

    /// <summary>To be called once the pipeline has stopped.</summary>
    public void Close()
    {
        Callbacks.Remove(id);
        lock (gate)
        {
            closed = true;
            gst_object_unref(sink);
        }
    }

    [UnmanagedCallersOnly]
    static int OnPacket(nint pad, nint info, nint id)
    {
        var packet = PadProbe.Data(info);
        Callbacks.Run<VideoTrack>(id, track => track.CountPacket(packet));
        return PadProbe.GoOn;
    }

    [UnmanagedCallersOnly]
    static int OnRequest(nint pad, nint info, nint id)
    {
        if (PadProbe.IsKeyFrameRequest(info))
            Callbacks.Run<VideoTrack>(id, track => track.Packets.KeyFrameRequests++);
        return PadProbe.GoOn;
    }

    [UnmanagedCallersOnly]
    static int OnReceived(nint pad, nint info, nint id)
    {
        // The buffer's flags stand at 16.
        var flags = Marshal.ReadInt32(PadProbe.Data(info), 16);
        Callbacks.Run<VideoTrack>(id, track =>
        {
            track.Received++;
            if ((flags & DeltaUnit) == 0)
                track.KeyFrames++;
        });
        return PadProbe.GoOn;
    }

    [UnmanagedCallersOnly]
    static int OnDecoded(nint sink, nint id)
    {
        Callbacks.Run<VideoTrack>(id, track => track.CountDecoded());
        return 0;
    }

    void CountPacket(nint packet)
    {
        LastPacket = Stopwatch.GetTimestamp();
        // The third and fourth byte are the packet's number, the last four its stream's. When it came stands at 72, in nanoseconds.
        var header = stackalloc byte[12];
        gst_buffer_extract(packet, 0, header, 12);
        var waited = (long)gst_element_get_current_running_time(sink) - Marshal.ReadInt64(packet, 72);
        Packets.Add(*(uint*)(header + 8), (ushort)(header[2] << 8 | header[3]), (long)gst_buffer_get_size(packet), waited / 1e9);
    }

    void CountDecoded()
    {
        var now = Stopwatch.GetTimestamp();
        if (lastDecoded != 0)
        {
            // The W3C's rule for a freeze: a gap of three times the average, and at least 150 ms above it.
            var gap = Stopwatch.GetElapsedTime(lastDecoded, now).TotalSeconds;
            if (averageGap > 0 && gap > Math.Max(3 * averageGap, averageGap + 0.15))
            {
                Freezes++;
                FreezeSeconds += gap;
            }
            averageGap = averageGap == 0 ? gap : averageGap + (gap - averageGap) / 30;
        }
        lastDecoded = now;
        Decoded++;
        FrameArrived?.Invoke();
    }
}
