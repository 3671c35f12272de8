/*
 * Speaks the media server's JSON protocol over one socket. Once the socket opens, an offer is
 * requested; HandleMessage raises it as OnOffer, the owner replies with SendAnswer, and candidates
 * travel both ways. Socket errors and messages pass through the main thread queue, while opening
 * and closing are handled right in the socket's event. Each request carries the SessionId learned
 * from the server's messages. After Dispose nothing more is raised, even from actions already
 * queued.
 */
using System.Net.WebSockets;
using System.Text;
using Media;

namespace Game.Video;

/// <summary>Negotiates one session with the media server: it offers, we answer, both name their candidates one by one.</summary>
public sealed class WowzaSignaling(string address, string appName, string streamName, MainThreadQueue queue, bool verbose, Func<string, IStreamSocket> openSocket) : IDisposable
{
    IStreamSocket? socket;
    bool disposed;

    public event Action<string>? OnOffer;
    public event Action<IceCandidate>? OnRemoteCandidate;
    public event Action<string>? OnError;

    /// <summary>The media server's name for the session; empty until it gives one.</summary>
    public string SessionId { get; private set; } = "";

    public bool IsOpen => socket is { IsOpen: true };

    /// <summary>Starts to connect. Throws when the address is none.</summary>
    public void Open()
    {
        socket = openSocket(address);
        socket.OnOpen += HandleOpen;
        // Errors and messages share one queue, while HandleOpen and HandleClose bypass it and so
        // check disposed themselves.
        socket.OnError += error => Defer(() => HandleError(error));
        socket.OnClose += HandleClose;
        socket.OnMessage += message => Defer(() => HandleMessage(Encoding.UTF8.GetString(message)));
        socket.Open();
    }

    public void Update() => socket?.DeliverMessages();

    /// <summary>
    /// The first request goes out before the server has named a session; a later one carries its id
    /// and so asks for a new offer within that session.
    /// </summary>
    public void RequestOffer() => Send(new { command = "getOffer", direction = "play", streamInfo = Info(), userData = new { } });

    public void SendAnswer(string sdp) => Send(new { command = "sendResponse", direction = "play", streamInfo = Info(), sdp = new { type = "answer", sdp }, userData = new { } });

    public void SendCandidate(IceCandidate candidate) => Send(new
    {
        command = "sendCandidate",
        direction = "play",
        streamInfo = Info(),
        candidate = new { candidate = candidate.Candidate, sdpMid = candidate.Mid, sdpMLineIndex = candidate.LineIndex },
        userData = new { },
    });

    /// <summary>
    /// The flag goes first, so that what is still queued, or raised while the socket closes, finds
    /// this object ended.
    /// </summary>
    public void Dispose()
    {
        disposed = true;
        OnOffer = null;
        OnRemoteCandidate = null;
        OnError = null;
        socket?.Dispose();
        socket = null;
    }

    /// <summary>
    /// Built anew for each message, so that it has the latest SessionId.
    /// </summary>
    object Info() => new { applicationName = appName, streamName, sessionId = SessionId };

    /// <summary>
    /// A message for a socket that isn't open is dropped, not kept for later, and only the verbose
    /// log tells of it.
    /// </summary>
    void Send(object message)
    {
        var json = Json.Write(message);
        if (IsOpen)
            socket!.Send(json);
        else if (verbose)
            Debug.Log("WS → not open, dropped: " + json);
    }

    void Defer(Action action) => queue.Enqueue(() =>
    {
        // Checked when the action runs, not when it is queued, as Dispose may come in between.
        if (!disposed)
            action();
    });

    void HandleOpen()
    {
        if (!disposed)
            RequestOffer();
    }

    void HandleError(string error)
    {
        Debug.LogWarning($"[WebRTC] signaling socket error ({StreamAddress.ForLog(address)}): {error}");
        OnError?.Invoke(error);
    }

    /// <summary>
    /// Only logs: a close raises no OnError, so the owner learns of it through IsOpen.
    /// </summary>
    void HandleClose(int code)
    {
        if (disposed)
            return;
        if (code != (int)WebSocketCloseStatus.NormalClosure)
            Debug.LogWarning($"[WebRTC] signaling socket closed ({StreamAddress.ForLog(address)}): {code}");
        else if (verbose)
            Debug.Log("WS → CLOSED: Normal");
    }

    void HandleMessage(string text)
    {
        var shown = text.Replace("\r\n", "\\n");
        if (verbose)
            Debug.Log("WS → MSG: " + shown);
        // JSON that reads as null becomes an empty message, whose Status 0 takes the error path
        // below.
        var message = Json.Read<WowzaMsg>(text) ?? new WowzaMsg();
        if (message.Status != 200)
        {
            Debug.LogWarning($"[WebRTC] Wowza status {message.Status} for {appName}/{streamName}: {shown}");
            OnError?.Invoke($"Wowza status {message.Status}");
            return;
        }
        // Must be stored before OnOffer is raised, because the answer sent in response names this
        // session.
        if (message.StreamInfo?.SessionId is { Length: > 0 } session)
            SessionId = session;
        if (message.Sdp is { Type: "offer" } offer)
        {
            OnOffer?.Invoke(offer.Sdp ?? "");
            return;
        }
        // No list means no candidates; a missing line index counts as 0.
        foreach (var candidate in message.IceCandidates ?? [])
            OnRemoteCandidate?.Invoke(new IceCandidate(candidate.Candidate ?? "", candidate.SdpMid, candidate.SdpMLineIndex ?? 0));
    }
}
