/*
 * Plays the receiving end of a video connection without any network. The code under test gets it
 * from Create and calls it as a receiver, while the test reports states, candidates and frames and
 * reads in Calls what arrived. One object serves all sessions, so what Create does not reset lives
 * on from one to the next.
 */
using Media;

namespace Game.Tests.Video;

/// <summary>The receiving end of a connection, played by the test. Also hands itself out, anew for each session.</summary>
sealed class FakeReceiver : IVideoReceiver, IVideoReceivers
{
    bool hasFrame;
    long decoded;

    public event Action<PeerState>? StateChanged;
    public event Action<IceState>? IceChanged;
    /// <summary>
    /// Empty accessors accept subscribers and forget them, as this fake does not raise the event.
    /// </summary>
    public event Action<GatheringState>? GatheringChanged { add { } remove { } }
    public event Action<IceCandidate>? CandidateFound;
    public event Action? FrameArrived { add { } remove { } }

    public string? Missing { get; set; }
    public bool RefusesDescriptions { get; set; }
    public List<string> Calls { get; } = [];

    public GatheringState Gathering { get; set; } = GatheringState.Complete;
    public string? LocalDescription { get; private set; }

    /// <summary>
    /// Dropping the handlers cuts off the former session, so later reports reach only the new one.
    /// The decoded count, Calls and LocalDescription are kept.
    /// </summary>
    public IVideoReceiver Create(string streamAddress, string stunServer)
    {
        StateChanged = null;
        IceChanged = null;
        CandidateFound = null;
        hasFrame = false;
        return this;
    }

    public void Report(PeerState state) => StateChanged?.Invoke(state);

    public void Report(IceState state) => IceChanged?.Invoke(state);

    public void Report(IceCandidate candidate) => CandidateFound?.Invoke(candidate);

    /// <summary>
    /// Makes one frame ready. Two calls before a read still give a single frame to read, but count
    /// as two decoded.
    /// </summary>
    public void ReceiveFrame()
    {
        hasFrame = true;
        decoded++;
    }

    public Task<string> CreateOffer(bool restartIce) => Task.FromResult("offer");

    public Task<string> CreateAnswer() => Task.FromResult("answer");

    public Task SetLocalDescription(SdpType type, string sdp)
    {
        LocalDescription = sdp;
        return Task.CompletedTask;
    }

    public Task SetRemoteDescription(SdpType type, string sdp)
    {
        // Recorded before the refusal, so refused descriptions are listed too. The refusal comes
        // as a failed task and is not thrown from the call itself.
        Calls.Add(sdp.Trim());
        return RefusesDescriptions ? Task.FromException(new FormatException("not readable")) : Task.CompletedTask;
    }

    public void AddCandidate(IceCandidate candidate) => Calls.Add(candidate.Candidate);

    /// <summary>
    /// The count is a running total and does not start again with a new session.
    /// </summary>
    public Task<IReadOnlyList<StatsEntry>> GetStats() =>
        Task.FromResult<IReadOnlyList<StatsEntry>>([new StatsEntry("inbound-rtp", "v", new Dictionary<string, object> { ["kind"] = "video", ["framesDecoded"] = decoded })]);

    public void ReceiveVideo()
    {
    }

    public bool TryReadFrame(FrameReader reader)
    {
        // Each frame is handed out once: the flag is cleared before the reader runs, and the next
        // call gives false until another frame is received. The picture is 2 by 2 with four bytes
        // a pixel, 16 bytes of zeros.
        var had = hasFrame;
        hasFrame = false;
        if (had)
            reader(new byte[2 * 2 * 4], 2, 2);
        return had;
    }

    public void Update()
    {
    }

    public void Dispose()
    {
    }
}
