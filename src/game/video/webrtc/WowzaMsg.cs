/*
 * The JSON shapes that WowzaSignaling.HandleMessage reads. Status is checked first; the other
 * parts are optional, and which of them is present tells what kind of message it is.
 */
namespace Game.Video;

/// <summary>What the media server says, all kinds in one shape.</summary>
sealed class WowzaMsg
{
    /// <summary>
    /// Stays 0 when the message has none, which counts as an error.
    /// </summary>
    public int Status { get; set; }
    public SDP? Sdp { get; set; }
    public IceCandidateDTO[]? IceCandidates { get; set; }
    public StreamInfo? StreamInfo { get; set; }
}

sealed class SDP
{
    public string? Type { get; set; }
    public string? Sdp { get; set; }
}

sealed class IceCandidateDTO
{
    public string? Candidate { get; set; }
    public string? SdpMid { get; set; }
    public int? SdpMLineIndex { get; set; }
}

sealed class StreamInfo
{
    public string? ApplicationName { get; set; }
    public string? StreamName { get; set; }
    public string? SessionId { get; set; }
}
