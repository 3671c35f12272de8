/*
 * Runs a WebRTC session in which the server makes the offer. OpenSignaling wires a new
 * WowzaSignaling to this connection and opens it; each offer then goes to Answer, which creates
 * the peer for the first one and reuses it for later ones. RecoverLine asks for such a later offer
 * over the same socket, which restarts ICE without a new session. The signaling field and Peer
 * together identify the current session, so work that resumes after an await has to compare both.
 */
using Media;

namespace Game.Video;

/// <summary>Video negotiated over the media server's websocket. A dead line gets new ICE credentials first, a new session only when that fails.</summary>
public sealed class WebRtcStreamConnection : PeerStreamConnection
{
    readonly string address, appName, streamName;
    readonly Func<string, IStreamSocket> openSocket;
    WowzaSignaling? signaling;

    public WebRtcStreamConnection(string? address, string? appName, string? streamName, bool verbose, string stunServer, IVideoReceivers receivers, Func<string, IStreamSocket>? openSocket = null)
        : base("[WebRTC]", address ?? "", verbose, stunServer, receivers)
    {
        (this.address, this.appName, this.streamName) = (address ?? "", appName ?? "", streamName ?? "");
        this.openSocket = openSocket ?? (url => new StreamSocket(url));
    }

    public override StreamMode ActiveMode => StreamMode.WebRtc;

    private protected override string LineLostReason => $"ICE restart didn't reconnect within {WebRtcRecoveryWatchdog.IceRestartTimeoutSeconds}s";

    private protected override string DescribeGivingUp(string reason) => $"RTC stream failed after {MaxRetries} retries: {reason}";

    private protected override bool HasSignaling => signaling is { IsOpen: true };

    private protected override void ReceiveMessages() => signaling?.Update();

    private protected override void SendCandidate(IceCandidate candidate) => signaling?.SendCandidate(candidate);

    /// <summary>
    /// Setting the field to null also makes an Answer still waiting on its peer give up, since its
    /// own signaling no longer matches.
    /// </summary>
    private protected override void CloseSignaling()
    {
        signaling?.Dispose();
        signaling = null;
    }

    /// <summary>
    /// Keeps the peer and only asks; the new offer arrives in Answer as a restart. On a socket that
    /// isn't open the request is dropped.
    /// </summary>
    private protected override void RecoverLine()
    {
        Debug.LogWarning(FormattableString.Invariant($"[WebRTC] disconnected for {WebRtcRecoveryWatchdog.DisconnectedGraceSeconds}s - ICE restart (session {signaling?.SessionId})"));
        signaling?.RequestOffer();
    }

    /// <summary>
    /// Handlers are attached before Open, so no event of the socket is missed. Candidates that come
    /// while there is no peer are dropped.
    /// </summary>
    private protected override void OpenSignaling()
    {
        signaling = new WowzaSignaling(address, appName, streamName, Queue, Verbose, openSocket);
        signaling.OnOffer += offer => Answer(offer).Forget();
        signaling.OnRemoteCandidate += candidate => Peer?.AddRemoteCandidate(candidate);
        signaling.OnError += HandleSignalingError;
        try
        {
            signaling.Open();
        }
        catch (Exception e)
        {
            // An exception here ends in GiveUp, not in a retry as other signaling errors do.
            GiveUp($"signaling socket can't open {StreamAddress.ForLog(address)}: {e.GetType().Name}: {e.Message}");
        }
    }

    /// <summary>A picture that arrives needs no socket.</summary>
    void HandleSignalingError(string error)
    {
        // Before the first picture, and during an ICE restart, the negotiation depends on the
        // socket, so only then does its error cost the session.
        if (Peer?.VideoTexture is null || Watchdog.IsIceRestarting)
            RetryOrFail(error);
    }

    async Task Answer(string offer)
    {
        // Must be read before CreatePeer, after which Peer is set in either case.
        var isRestart = Peer is not null;
        var signaling = this.signaling!;
        var peer = Peer ?? CreatePeer();
        var answer = await peer.AnswerAsync(offer);
        // The session may have been closed or replaced during the await; its answer must neither
        // go to the new socket nor trigger a retry there.
        if (IsDisposed || this.signaling != signaling || Peer != peer)
            return;
        if (answer is not null)
            signaling.SendAnswer(answer);
        else
            RetryOrFail(isRestart ? "ICE restart offer could not be answered" : "offer could not be answered");
    }
}
