using Engine;
using Media;

namespace Game.Video;

/// <summary>Video negotiated over the media server's websocket. A dead line gets new ICE credentials first, a new session only when that fails.</summary>
public sealed class WebRtcStreamConnection : PeerStreamConnection
{
    readonly string _address, _appName, _streamName;
    readonly Func<string, IStreamSocket> _openSocket;
    WowzaSignaling? _signaling;

    public WebRtcStreamConnection(string? address, string? appName, string? streamName, bool verbose, string stunServer, IVideoReceivers receivers, Func<string, IStreamSocket>? openSocket = null)
        : base("[WebRTC]", address ?? "", verbose, stunServer, receivers)
    {
        (_address, _appName, _streamName) = (address ?? "", appName ?? "", streamName ?? "");
        _openSocket = openSocket ?? (url => new StreamSocket(url));
    }

    public override StreamMode ActiveMode => StreamMode.WebRtc;

    private protected override string LineLostReason => $"ICE restart didn't reconnect within {WebRtcRecoveryWatchdog.IceRestartTimeoutSeconds}s";

    private protected override string DescribeGivingUp(string reason) => $"RTC stream failed after {MaxRetries} retries: {reason}";

    private protected override void ReceiveMessages() => _signaling?.Update();

    private protected override void SendCandidate(IceCandidate candidate) => _signaling?.SendCandidate(candidate);

    private protected override void OpenSignaling() => OpenSignaling("");

    private protected override void CloseSignaling()
    {
        _signaling?.Dispose();
        _signaling = null;
    }

    private protected override void RecoverLine()
    {
        string session = _signaling?.SessionId ?? "";
        Debug.LogWarning(FormattableString.Invariant($"[WebRTC] disconnected for {WebRtcRecoveryWatchdog.DisconnectedGraceSeconds}s - ICE restart (session {session})"));
        if (_signaling is { IsOpen: true })
        {
            _signaling.RequestOffer();
            return;
        }
        CloseSignaling();
        OpenSignaling(session);
    }

    void OpenSignaling(string session)
    {
        _signaling = new WowzaSignaling(_address, _appName, _streamName, session, Queue, Verbose, _openSocket);
        _signaling.OnOffer += offer => Answer(offer).Forget();
        _signaling.OnRemoteCandidate += candidate => Peer?.AddRemoteCandidate(candidate);
        _signaling.OnError += RetryOrFail;
        try
        {
            _signaling.Open();
        }
        catch (Exception e)
        {
            GiveUp($"signaling socket can't open {StreamAddress.ForLog(_address)}: {e.GetType().Name}: {e.Message}");
        }
    }

    async Task Answer(string offer)
    {
        bool isRestart = Peer != null;
        WowzaSignaling signaling = _signaling!;
        WebRtcPlaybackPeer peer = Peer ?? CreatePeer();
        string? answer = await peer.AnswerAsync(offer);
        if (IsDisposed || _signaling != signaling || Peer != peer)
            return;
        if (answer != null)
            signaling.SendAnswer(answer);
        else
            RetryOrFail(isRestart ? "ICE restart offer could not be answered" : "offer could not be answered");
    }
}
