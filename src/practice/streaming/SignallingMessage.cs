namespace Practice.Streaming;

// One JSON object a frame, both ways. Keys that a message does not need are missing or null.

sealed record StreamInfo(string? ApplicationName = null, string? StreamName = null, string? SessionId = null);

sealed record Description(string? Type = null, string? Sdp = null);

sealed record SignalledCandidate(string? Candidate = null, string? SdpMid = null, int? SdpMLineIndex = null);

sealed record SignallingCommand(string? Command = null, StreamInfo? StreamInfo = null, Description? Sdp = null, SignalledCandidate? Candidate = null);
