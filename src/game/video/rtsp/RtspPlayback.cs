using Media;

namespace Game.Video;

public static class RtspPlayback
{
    /// <summary>Linux distributions build libVLC without RTSP, so there GStreamer plays it.</summary>
    public static IRtspPlayers Choose() =>
        OperatingSystem.IsLinux() && GStreamer.MissingForRtsp is null ? new GStreamerRtspPlayers() : new LibVlcPlayers();
}
