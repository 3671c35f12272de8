/*
 * Wraps an IVideoReceiver for one session. The session is negotiated with AnswerAsync, or with
 * CreateOfferAsync followed by ApplyAnswerAsync. The receiver's state and candidate events are put
 * on the given queue and handled when its owner drains it, whereas pictures are fetched by Update
 * once a frame. Dispose sets a flag that silences queued actions and makes negotiation steps still
 * under way report failure.
 */
using System.Text.RegularExpressions;
using Media;

namespace Game.Video;

/// <summary>The receiving end of one session of a stream: answers an offer or makes one, and shows the video in a texture.</summary>
public sealed partial class WebRtcPlaybackPeer : IDisposable
{
    readonly MainThreadQueue queue;
    readonly bool verbose;
    readonly IVideoReceiver receiver;
    readonly string stunServer;
    /// <summary>
    /// The log gets addresses for the remote side, but just counts for our own.
    /// </summary>
    readonly IceCandidateTally local = new(keepAddresses: false), remote = new(keepAddresses: true);
    readonly double createdAt = Clock.Now;
    bool disposed;

    public WebRtcPlaybackPeer(MainThreadQueue queue, bool verbose, IVideoReceiver receiver, string stunServer)
    {
        (this.queue, this.verbose, this.receiver, this.stunServer) = (queue, verbose, receiver, stunServer);
        receiver.StateChanged += state => Defer(() => HandlePeerState(state));
        receiver.IceChanged += state => Defer(() => HandleIceState(state));
        receiver.GatheringChanged += state => Defer(() => HandleGatheringState(state));
        // Not deferred like the others: it wakes the loop, and the next Update reads the frame.
        receiver.FrameArrived += Loop.Wake;
        receiver.CandidateFound += candidate => Defer(() => HandleLocalCandidate(candidate));
    }

    public event Action? OnConnected;
    public event Action<string>? OnFailed;
    public event Action? OnIceConnected;
    public event Action? OnIceDisconnected;
    public event Action<IceCandidate>? OnLocalCandidate;

    /// <summary>The texture that shows the video from now on; a new one when the picture's size changes.</summary>
    public event Action<Texture>? OnVideoReceived;

    public Texture? VideoTexture { get; private set; }

    /// <summary>The answer, or null when there is none; why stands in the log. Our candidates follow one by one.</summary>
    public async Task<string?> AnswerAsync(string offer)
    {
        // Candidates inside the offer are counted here; those that come later go through
        // AddRemoteCandidate.
        remote.AddSdp(offer);
        if (!await IsStepDone(receiver.SetRemoteDescription(SdpType.Offer, MungeSdp(offer)), "SetRemoteDescription"))
            return null;
        var answer = receiver.CreateAnswer();
        // Result is read after IsStepDone has awaited the task and found it successful, so it
        // neither blocks nor throws. A failed step keeps the next from running.
        return await IsStepDone(answer, "CreateAnswer") && await IsStepDone(receiver.SetLocalDescription(SdpType.Answer, answer.Result), "SetLocalDescription")
            ? answer.Result
            : null;
    }

    /// <summary>An offer with the candidates that were found within the time, or null.</summary>
    public async Task<string?> CreateOfferAsync(float gatheringTimeout)
    {
        // Must precede CreateOffer, so that the offer asks for video.
        receiver.ReceiveVideo();
        var offer = receiver.CreateOffer();
        if (!await IsStepDone(offer, "CreateOffer") || !await IsStepDone(receiver.SetLocalDescription(SdpType.Offer, offer.Result), "SetLocalDescription"))
            return null;
        var deadline = Clock.Now + gatheringTimeout;
        // Ends at whichever comes first: disposal, complete gathering or the deadline. Running out
        // of time is no failure, and the offer goes out with fewer candidates.
        await Wait.Until(() => disposed || receiver.Gathering == GatheringState.Complete || Clock.Now >= deadline);
        if (disposed)
            return null;
        if (receiver.Gathering != GatheringState.Complete)
            Debug.LogWarning(FormattableString.Invariant($"[ICE] gathering not complete after {gatheringTimeout}s, offering what was gathered: local={local}"));
        // Read from the receiver instead of offer.Result, which was made before the candidates
        // were found.
        return receiver.LocalDescription;
    }

    public Task<bool> ApplyAnswerAsync(string answer)
    {
        remote.AddSdp(answer);
        // The answer is applied as it came; the profile is rewritten in offers alone.
        return IsStepDone(receiver.SetRemoteDescription(SdpType.Answer, answer), "SetRemoteDescription");
    }

    public void AddRemoteCandidate(IceCandidate candidate)
    {
        remote.AddCandidate(candidate.Candidate);
        receiver.AddCandidate(candidate);
    }

    public Task<IReadOnlyList<StatsEntry>> GetStats() => receiver.GetStats();

    /// <summary>Once a frame: brings the newest picture into the texture; false when there is no new one.</summary>
    public bool Update()
    {
        if (disposed)
            return false;
        receiver.Update();
        // Show may replace VideoTexture during TryReadFrame, and comparing with the old one
        // reveals it.
        var before = VideoTexture;
        var isNew = receiver.TryReadFrame(Show);
        if (VideoTexture != before)
        {
            OnVideoReceived?.Invoke(VideoTexture!);
            // The old texture goes after listeners have been given the new one, so they don't hold
            // a dead picture in between.
            before?.Dispose();
        }
        return isNew;
    }

    public void Dispose()
    {
        if (disposed)
            return;
        // Set before the receiver is disposed, so that steps failing because of it log no warning.
        disposed = true;
        OnConnected = OnIceConnected = OnIceDisconnected = null;
        OnFailed = null;
        OnLocalCandidate = null;
        OnVideoReceived = null;
        receiver.Dispose();
        VideoTexture?.Dispose();
    }

    /// <summary>Offers that name a higher H.264 profile than receivers admit to are refused, though the pictures could be shown.</summary>
    public static string MungeSdp(string sdp)
    {
        // Turns "profile-level-id=640028" into "profile-level-id=42e01f", drops blank lines and
        // ends each line with CRLF, whichever line ends came in.
        var lines = sdp.Replace("\r\n", "\n").Split('\n')
            .Where(line => !string.IsNullOrWhiteSpace(line))
            .Select(line => ProfileLevel().Replace(line, "profile-level-id=42e01f"));
        return string.Join("\r\n", lines) + "\r\n";
    }

    [GeneratedRegex("profile-level-id=[0-9A-Fa-f]{6}")]
    private static partial Regex ProfileLevel();

    void Show(ReadOnlySpan<byte> pixels, int width, int height)
    {
        // A new texture is made when there is none, when the old one is no longer alive, or when
        // the size changes, say from 1280x720 to 1920x1080. The old one is left for Update to
        // dispose.
        if (VideoTexture is not { IsAlive: true } texture || texture.Width != width || texture.Height != height)
            VideoTexture = texture = new Texture(width, height);
        texture.Write(pixels);
    }

    void Defer(Action action) => queue.Enqueue(() =>
    {
        // Checked when the action runs, not when it is queued, because Dispose may come in
        // between.
        if (!disposed)
            action();
    });

    /// <summary>
    /// Turns an exception into a log line and false, so that negotiation can stop without a try of
    /// its own. False also comes when the peer was disposed during the wait, even if the step
    /// worked.
    /// </summary>
    async Task<bool> IsStepDone(Task step, string name)
    {
        try
        {
            await step;
        }
        catch (Exception e)
        {
            if (!disposed)
                Debug.LogWarning($"[ICE] PEER {name} failed: {e.Message}");
            return false;
        }
        if (disposed)
            return false;
        LogVerbose($"{name} OK");
        return true;
    }

    void HandlePeerState(PeerState state)
    {
        LogVerbose($"ConnectionState: {state}");
        if (state == PeerState.Failed)
            OnFailed?.Invoke("Peer Connection Failed");
        else if (state == PeerState.Connected)
            OnConnected?.Invoke();
    }

    void HandleIceState(IceState state)
    {
        LogVerbose($"IceConnectionState: {state}");
        // A lost line may raise OnFailed both here and in HandlePeerState; PeerStreamConnection
        // ignores the second while a retry waits. Disconnected is reported apart, since the line
        // may still come back.
        switch (state)
        {
            case IceState.Connected or IceState.Completed:
                Debug.Log($"[ICE] {state} {DescribeCandidates()}");
                OnIceConnected?.Invoke();
                break;
            case IceState.Failed:
                Debug.LogWarning($"[ICE] {state} {DescribeCandidates()}");
                OnFailed?.Invoke("ICE Connection Failed");
                break;
            case IceState.Disconnected:
                Debug.LogWarning($"[ICE] {state} {DescribeCandidates()}");
                OnIceDisconnected?.Invoke();
                break;
        }
    }

    void HandleGatheringState(GatheringState state)
    {
        if (state == GatheringState.Complete)
            Debug.Log($"[ICE] gathering complete {DescribeCandidates()}");
    }

    void HandleLocalCandidate(IceCandidate candidate)
    {
        // Counted before it is passed on, so the tally holds local candidates whether or not
        // someone listens.
        local.AddCandidate(candidate.Candidate);
        OnLocalCandidate?.Invoke(candidate);
    }

    /// <summary>
    /// The time runs from the creation of this peer, so it shows how long the session took to reach
    /// the state.
    /// </summary>
    string DescribeCandidates() => FormattableString.Invariant($"after {Clock.Now - createdAt:0.0}s local={local} remote={remote} ice_servers={stunServer}");

    void LogVerbose(string text)
    {
        if (verbose)
            Debug.Log("PEER → " + text);
    }
}
