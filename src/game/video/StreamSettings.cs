namespace Game.Video;

public sealed record StreamSettings
{
    public static StreamSettings Default { get; } = new();

    public StreamMode Mode { get; init; } = StreamMode.Auto;

    /// <summary>Used instead of the stream's own address when not blank.</summary>
    public string? RtspUrlOverride { get; init; }

    /// <summary>Media inside the control connection instead of beside it.</summary>
    public bool RtspOverTcp { get; init; } = true;
    public bool RtspDropLateFrames { get; init; } = true;

    /// <summary>More options for libVLC, separated by blanks.</summary>
    public string? RtspExtraOptions { get; init; }
    public bool RtspHardwareDecoding { get; init; }

    /// <summary>Used instead of the stream's own address when not blank.</summary>
    public string? WhepUrlOverride { get; init; }

    /// <summary>Sent to WHEP endpoints, nowhere else; none when the endpoints ask for none.</summary>
    public string? WhepAccessToken { get; init; }

    /// <summary>Tells a player's public address, as "stun:host:port". Streams of this machine do without.</summary>
    public string StunServer { get; init; } = "stun:stun.l.google.com:19302";

    /// <summary>Frames a second of the whole app while a stream plays; 0 or less is no cap.</summary>
    public int FrameRateCap { get; init; } = 30;
    public bool VerboseLogs { get; init; }
}
