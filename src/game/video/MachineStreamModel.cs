namespace Game.Video;

/// <summary>Where an assigned machine's video is. For <see cref="MachineStreamType.Whep"/> the address is the WHEP endpoint, else that of the websocket signalling.</summary>
public sealed record MachineStreamModel(MachineStreamType Type, string? Name, string? AppName, string? Url, string? RtspUrl)
{
    /// <summary>"whep" in any letter case; all else, nothing too, is WebRTC.</summary>
    public static MachineStreamType ParseType(string? text) =>
        string.Equals(text, "whep", StringComparison.OrdinalIgnoreCase) ? MachineStreamType.Whep : MachineStreamType.WebRtc;
}
