namespace Media;

/// <summary>One end of a WebRTC connection. Its events come on threads of their own: queue what they bring.</summary>
public interface IPeer : IDisposable
{
    event Action<PeerState>? StateChanged;
    event Action<IceState>? IceChanged;
    event Action<GatheringState>? GatheringChanged;

    /// <summary>A candidate of ours, for the other side. After a restart of ICE the known ones come again.</summary>
    event Action<IceCandidate>? CandidateFound;

    GatheringState Gathering { get; }

    /// <summary>Our description with the candidates found so far, or null before there is one.</summary>
    string? LocalDescription { get; }

    /// <summary>With <paramref name="restartIce"/> the offer carries new credentials for the connection that stands.</summary>
    Task<string> CreateOffer(bool restartIce = false);

    Task<string> CreateAnswer();
    Task SetLocalDescription(SdpType type, string sdp);
    Task SetRemoteDescription(SdpType type, string sdp);
    void AddCandidate(IceCandidate candidate);
    Task<IReadOnlyList<StatsEntry>> GetStats();
}
