using static Media.Native;

namespace Media;

/// <summary>Starts GStreamer, once, and says in a sentence what is missing.</summary>
public static unsafe class GStreamer
{
    static readonly string[] Receiving = ["webrtcbin", "nicesrc", "dtlsdec", "srtpdec", "rtpbin", "rtph264depay", "h264parse", "openh264dec", "vp8dec", "videoconvert", "appsink"];
    static readonly string[] Rtsp = ["rtspsrc", "rtph264depay", "h264parse", "openh264dec", "videoconvert", "appsink"];
    static readonly string[] Files = ["filesrc", "qtdemux", "h264parse", "openh264dec", "videoconvert", "appsink"];
    static readonly string[] Writing = ["appsrc", "videoconvert", "openh264enc", "h264parse", "mp4mux", "filesink"];
    static readonly string[] Sending = ["webrtcbin", "nicesink", "dtlsenc", "srtpenc", "rtpbin", "rtph264pay", "openh264enc", "videoconvert", "appsrc"];

    static readonly Lazy<string?> Failure = new(Start);
    static readonly Lazy<string?> ReceivingFailure = new(() => Failure.Value ?? Lacking(Receiving));
    static readonly Lazy<string?> RtspFailure = new(() => Failure.Value ?? Lacking(Rtsp));
    static readonly Lazy<string?> FileFailure = new(() => Failure.Value ?? Lacking(Files));
    static readonly Lazy<string?> WritingFailure = new(() => Failure.Value ?? Lacking(Writing));
    static readonly Lazy<string?> SendingFailure = new(() => Failure.Value ?? Lacking(Sending));

    /// <summary>Why live video can't be shown here, or null when it can. The first call takes up to a quarter of a second.</summary>
    public static string? MissingForReceiving => ReceivingFailure.Value;

    /// <summary>Why RTSP can't be played here, or null when it can.</summary>
    public static string? MissingForRtsp => RtspFailure.Value;

    /// <summary>Why recorded videos can't be played here, or null when they can.</summary>
    public static string? MissingForFiles => FileFailure.Value;

    /// <summary>Why videos can't be recorded here, or null when they can.</summary>
    public static string? MissingForWriting => WritingFailure.Value;

    /// <summary>Why videos can't be offered under rtsp:// addresses here, or null when they can.</summary>
    public static string? MissingForRtspServing => MissingForSending ?? (NativeLibraries.Has(Native.RtspServing) ? null : "GStreamer's library for RTSP servers is not installed");

    /// <summary>Why video can't be sent from here, or null when it can.</summary>
    public static string? MissingForSending => SendingFailure.Value;

    /// <summary>True when this system has the element.</summary>
    internal static bool Has(string element)
    {
        var factory = gst_element_factory_find(element);
        if (factory != 0)
            gst_object_unref(factory);
        return factory != 0;
    }

    static string? Start()
    {
        if (NativeLibraries.Load() is { } library)
            return $"GStreamer is not installed: library {library} not found";
        nint error = 0;
        return gst_init_check(0, 0, &error) != 0 ? null : "GStreamer did not start: " + GObject.TakeError(error);
    }

    static string? Lacking(string[] elements)
    {
        string[] missing = [.. elements.Where(element => !Has(element))];
        return missing.Length == 0 ? null : "GStreamer lacks the elements " + string.Join(", ", missing);
    }
}
