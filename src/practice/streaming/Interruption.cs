namespace Practice.Streaming;

/// <summary>What a tester can break: the camera gives no new pictures, all video is lost on its way, or the signalling sockets are cut.</summary>
public enum Interruption { Frames, Packets, Signalling }
