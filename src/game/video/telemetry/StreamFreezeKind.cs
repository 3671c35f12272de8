namespace Game.Video;

public enum StreamFreezeKind
{
    None = 0,

    /// <summary>No picture; whether data arrives is not known.</summary>
    NoFrames = 1,

    /// <summary>No picture though data arrives.</summary>
    KeyframeWait = 2,

    /// <summary>Neither picture nor data.</summary>
    TransportStall = 3,
}
