/*
 * Runs one websocket conversation. RunAsync reads a message, AnswerAsync turns it into a reply,
 * and Send queues that for WriteAsync, the only method that sends on the socket. Candidates that a
 * Viewer finds by himself come in through SendCandidate and take the same queue. When reading
 * ends, the viewers let go of this socket; after a normal close they are ended as well, otherwise
 * they stay in the MediaServer so that another socket can take them up by session id.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;
using Media;

namespace Practice.Streaming;

/// <summary>The conversation in which a viewer and the media server agree on a connection.</summary>
sealed class SignallingSocket(WebSocket socket, MediaServer server)
{
    const int LongestMessage = 64 * 1024;

    /// <summary>
    /// A WebSocket allows one send at a time, while replies and candidates can come up together;
    /// the queue puts them in order. It has no limit, so TryWrite fails only after Complete, and
    /// such a late message is dropped.
    /// </summary>
    readonly Channel<string> outbox = Channel.CreateUnbounded<string>();
    /// <summary>
    /// A set, because every command of a known viewer adds him again. Only the reading side touches
    /// it, so it needs no lock.
    /// </summary>
    readonly HashSet<Viewer> viewers = [];

    public async Task RunAsync(CancellationToken end)
    {
        var writing = WriteAsync(end);
        var saidGoodbye = false;
        try
        {
            while (await ReadAsync(end) is { } message)
                Send(await AnswerAsync(message));
            // After an overlong message the close status is still null, so that does not count as
            // a goodbye.
            saidGoodbye = socket.CloseStatus == WebSocketCloseStatus.NormalClosure;
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException)
        {
            // The viewer is gone, or the server ends. He may come back on another socket.
        }
        foreach (var viewer in viewers)
        {
            // Does nothing if the viewer has moved to another socket meanwhile; otherwise his
            // fifteen seconds of patience start now.
            viewer.LoseSocket(this);
            if (saidGoodbye)
                server.End(viewer);
        }
        // Lets WriteAsync send what is still queued and then leave its loop; without this the next
        // line would wait until the server stops or a send fails.
        outbox.Writer.Complete();
        await writing;
    }

    public void SendCandidate(Viewer viewer, IceCandidate candidate) => Send(new
    {
        status = 200,
        streamInfo = Info(viewer),
        iceCandidates = new[] { new SignalledCandidate(candidate.Candidate, candidate.Mid, candidate.LineIndex) },
    });

    public void Abort() => socket.Abort();

    async Task<object> AnswerAsync(string message)
    {
        try
        {
            var command = Json.Read<SignallingCommand>(message);
            // Missing parts become empty strings. An empty session with "getOffer" means a new
            // viewer; with any other command it finds nobody and gives 404.
            string name = command.StreamInfo?.StreamName ?? "", session = command.StreamInfo?.SessionId ?? "";
            // MediaServer.Interrupt cuts the sockets that viewers hold at that moment; this cuts
            // one that speaks up while the interruption lasts.
            if (server.IsInterrupted(name, Interruption.Signalling))
                Abort();
            (var viewer, var status) = session == "" && command.Command == "getOffer" ? server.Open(name)
                : server.Find(name, session) is { } known ? (known, 200) : (null, 404);
            if (viewer is null)
                return new { status, command.StreamInfo };
            viewers.Add(viewer);
            switch (command.Command)
            {
                case "getOffer":
                    // Ties the viewer to this socket. For a session that is known already, this is
                    // how a reconnecting viewer gets an offer that restarts ICE.
                    var offer = await viewer.OfferAsync(this);
                    return new { status, streamInfo = Info(viewer), sdp = new Description("offer", offer) };
                // The patterns demand the parts a command needs; a "sendResponse" with type
                // "offer", for example, falls through to 400.
                case "sendResponse" when command.Sdp is { Type: "answer", Sdp: { } answer }:
                    await viewer.TakeAnswerAsync(answer);
                    return new { status, streamInfo = Info(viewer) };
                case "sendCandidate" when command.Candidate is { Candidate: { } line } candidate:
                    // An empty line marks the end of the candidates in WebRTC; it is acknowledged
                    // but not passed on.
                    if (line != "")
                        viewer.TakeCandidate(new IceCandidate(line, candidate.SdpMid, candidate.SdpMLineIndex));
                    return new { status, streamInfo = Info(viewer) };
                default:
                    return new { status = 400 };
            }
        }
        catch (Exception exception) when (exception is JsonException or FormatException or InvalidOperationException)
        {
            return new { status = 400 };
        }
    }

    static StreamInfo Info(Viewer viewer) => new("live", viewer.Machine.Name, viewer.Id);

    void Send(object message) => outbox.Writer.TryWrite(Json.Write(message));

    async Task WriteAsync(CancellationToken end)
    {
        try
        {
            await foreach (var message in outbox.Reader.ReadAllAsync(end))
                await socket.SendAsync(Encoding.UTF8.GetBytes(message), WebSocketMessageType.Text, true, end);
            // True only when the viewer began the closing; the reply completes the handshake.
            if (socket.State == WebSocketState.CloseReceived)
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end);
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // Nobody reads any more; the reading side notices it too.
        }
    }

    /// <summary>The next message, or null when the viewer has closed the socket or says more than anybody needs to.</summary>
    async Task<string?> ReadAsync(CancellationToken end)
    {
        var buffer = new byte[LongestMessage];
        // A message may arrive in several parts, each received behind the one before. One of up to
        // 65,536 bytes fits; if the buffer is full and the message has not ended, the loop stops
        // and the result is null.
        for (var length = 0; length < buffer.Length;)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), end);
            if (part.MessageType == WebSocketMessageType.Close)
                return null;
            length += part.Count;
            if (part.EndOfMessage)
                return Encoding.UTF8.GetString(buffer, 0, length);
        }
        return null;
    }
}
