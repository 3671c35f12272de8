/*
 * Starts RTSP playback through GStreamer, turning two expected kinds of exception into a null
 * player and an error text.
 */
using Media;

namespace Game.Video;

public sealed class GStreamerRtspPlayers : IRtspPlayers
{
    public string? UnavailableReason => GStreamer.MissingForRtsp;

    public IRtspPlayer? TryStart(string url, IReadOnlyList<string> options, MainThreadQueue queue, bool verbose, out string? error)
    {
        try
        {
            error = null;
            // Of the options only the one for media over TCP counts here; the others have no
            // effect.
            return new GStreamerRtspPlayer(new RtspReceiver(url, options.Contains(RtspMediaOptions.OverTcp)), queue);
        }
        catch (Exception e) when (e is InvalidOperationException or NotSupportedException)
        {
            error = e.Message;
            return null;
        }
    }

    public string DescribeDecoder(IReadOnlyList<string> options) => "gstreamer openh264dec";

    public string? DrainLog() => null;
}
