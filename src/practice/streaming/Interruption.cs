namespace Practice.Streaming;

/// <summary>What a tester can break: the picture stands still, no video arrives, or the signalling sockets are cut.</summary>
public enum Interruption { Frames, Packets, Signalling }
