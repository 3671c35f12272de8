namespace Game.Video;

public enum StreamMode
{
    /// <summary>Only asked for: WebRTC first, RTSP when that brings no picture.</summary>
    Auto = 0,
    WebRtc = 1,
    Rtsp = 2,
    Whep = 3,
}
