namespace Game.Video;

/// <summary>How the back end says that a machine's video is negotiated.</summary>
public enum MachineStreamType
{
    WebRtc = 0,
    Whep = 1,
}
