using Newtonsoft.Json;

namespace Game.Video;

/// <summary>What the media server says, all kinds in one shape.</summary>
sealed class WowzaMsg
{
    [JsonProperty("status")] public int Status { get; set; }
    [JsonProperty("sdp")] public SDP? Sdp { get; set; }
    [JsonProperty("iceCandidates")] public IceCandidateDTO[]? IceCandidates { get; set; }
    [JsonProperty("streamInfo")] public StreamInfo? StreamInfo { get; set; }
}

sealed class SDP
{
    [JsonProperty("type")] public string? Type { get; set; }
    [JsonProperty("sdp")] public string? Sdp { get; set; }
}

sealed class IceCandidateDTO
{
    [JsonProperty("candidate")] public string? Candidate { get; set; }
    [JsonProperty("sdpMid")] public string? SdpMid { get; set; }
    [JsonProperty("sdpMLineIndex")] public int? SdpMLineIndex { get; set; }
}

sealed class StreamInfo
{
    [JsonProperty("applicationName")] public string? ApplicationName { get; set; }
    [JsonProperty("streamName")] public string? StreamName { get; set; }
    [JsonProperty("sessionId")] public string? SessionId { get; set; }
}
