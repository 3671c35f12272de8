/*
 * Runs a WebRTC session in which this side makes the offer. OpenSignaling creates the peer, a
 * WhepSignaling and a cancellation source, then starts Negotiate, which goes through offer, POST
 * and answer without being awaited. CloseSignaling cancels that work and ends the session on the
 * server. As a negotiation can outlive its session, it works on the objects passed to it and
 * compares its peer with Peer before it acts.
 */
namespace Game.Video;

/// <summary>Video negotiated with one HTTP call. There is no way to mend a dead line, so a new session takes its place.</summary>
public sealed class WhepStreamConnection(IHttpService http, string? endpointUrl, StreamSettings settings, IVideoReceivers receivers)
    : PeerStreamConnection("[WHEP]", endpointUrl ?? "", settings.VerboseLogs, settings.StunServer, receivers)
{
    const float IceGatheringTimeoutSeconds = 2;

    WhepSignaling? signaling;
    CancellationTokenSource? negotiation;

    public override StreamMode ActiveMode => StreamMode.Whep;

    private protected override string LineLostReason => FormattableString.Invariant($"ICE disconnected for {WebRtcRecoveryWatchdog.DisconnectedGraceSeconds}s");

    private protected override string DescribeGivingUp(string reason) => $"WHEP stream failed after {MaxRetries} retries: {reason}";

    /// <summary>
    /// Starts no ICE restart, unlike the websocket connection: the lost line goes straight to the
    /// retry logic.
    /// </summary>
    private protected override void RecoverLine() => RetryOrFail(LineLostReason);

    private protected override void OpenSignaling()
    {
        negotiation = new CancellationTokenSource();
        signaling = new WhepSignaling(http, endpointUrl ?? "", settings.WhepAccessToken, Verbose);
        Negotiate(CreatePeer(), signaling, negotiation.Token).Forget();
    }

    /// <summary>
    /// Cancel has to come before Dispose, which alone wouldn't signal the token. Disposing the
    /// signaling then deletes the session, or leaves that to a POST still under way. Repeated calls
    /// do nothing.
    /// </summary>
    private protected override void CloseSignaling()
    {
        negotiation?.Cancel();
        negotiation?.Dispose();
        negotiation = null;
        signaling?.Dispose();
        signaling = null;
    }

    /// <summary>
    /// The parameters hold this attempt's own objects, since the fields may already belong to the
    /// next one.
    /// </summary>
    async Task Negotiate(WebRtcPlaybackPeer peer, WhepSignaling signaling, CancellationToken token)
    {
        string? error;
        try
        {
            error = await FindError(peer, signaling, token);
        }
        catch (OperationCanceledException)
        {
            // Closing the session cancels its token, so a cancellation asks for no retry.
            return;
        }
        catch (Exception e)
        {
            Debug.LogException(e);
            error = e.Message;
        }
        // An error from a replaced attempt must not use up a retry of the current one.
        if (error is not null && Peer == peer)
            RetryOrFail(error);
    }

    /// <summary>Goes through the steps; what fails in a session that has been replaced meanwhile is no error.</summary>
    async Task<string?> FindError(WebRtcPlaybackPeer peer, WhepSignaling signaling, CancellationToken token)
    {
        var offer = await peer.CreateOfferAsync(IceGatheringTimeoutSeconds);
        // Null stands for "nothing to report", which covers both success and an attempt that has
        // been replaced.
        if (Peer != peer)
            return null;
        if (offer is null)
            return "WHEP offer could not be created";
        var answer = await signaling.PostOfferAsync(offer, token);
        // Checked again after the second await, so that a late answer or its error is ignored once
        // another peer has taken over.
        if (Peer != peer)
            return null;
        if (!answer.Success)
            return answer.Error;
        return await peer.ApplyAnswerAsync(answer.Sdp) ? null : "WHEP answer could not be applied";
    }
}
