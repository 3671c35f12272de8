/*
 * Plays the viewer in the exchange that sets up a video connection: it asks for an offer, answers
 * it with the peer's description, and then passes candidates both ways. StartAsync does the first
 * steps strictly in turn and reads the offer itself; only then does ListenAsync take over reading,
 * until the socket ends. Sends can come from StartAsync and from the peer's event, so they go
 * through one semaphore. The peer belongs to the caller and can be used again with another
 * Signalling.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Media;
using Xunit;

namespace Practice.Tests.Streaming;

/// <summary>A viewer's side of the websocket conversation.</summary>
sealed class Signalling : IDisposable
{
    readonly ClientWebSocket socket;
    readonly ReceivingPeer peer;
    /// <summary>
    /// ClientWebSocket allows only one send at a time, and a candidate may be found while another
    /// message is going out.
    /// </summary>
    readonly SemaphoreSlim sending = new(1);
    readonly string machine;

    Signalling(ClientWebSocket socket, ReceivingPeer peer, string machine) => (this.socket, this.peer, this.machine) = (socket, peer, machine);

    public string Session { get; private set; } = "";

    /// <summary>Completes when the socket is closed, from whichever side.</summary>
    public Task Ended { get; private set; } = Task.CompletedTask;

    /// <summary>Asks for an offer, answers it, and exchanges candidates from then on.</summary>
    public static async Task<Signalling> StartAsync(TestServer server, ReceivingPeer peer, string machine, string session)
    {
        var signalling = new Signalling(await ConnectAsync(server), peer, machine) { Session = session };
        await signalling.SayAsync(new() { ["command"] = "getOffer" });
        var offer = await ReadAsync(signalling.socket);
        Assert.Equal(200, offer.GetProperty("status").GetInt32());
        // The server's id replaces the one asked for, which may be empty, and goes into every
        // later message.
        signalling.Session = offer.GetProperty("streamInfo").GetProperty("sessionId").GetString()!;
        await peer.SetRemoteDescription(SdpType.Offer, offer.GetProperty("sdp").GetProperty("sdp").GetString()!);
        // Subscribed once the session is known, because each candidate is sent with it, and before
        // the local description is set, so that none found from then on is missed.
        peer.CandidateFound += signalling.TellCandidate;
        var answer = await peer.CreateAnswer();
        await peer.SetLocalDescription(SdpType.Answer, answer);
        await signalling.SayAsync(new() { ["command"] = "sendResponse", ["sdp"] = new { type = "answer", sdp = answer } });
        // Started only now, since a second receive beside the one for the offer is not allowed on
        // the same socket.
        signalling.Ended = signalling.ListenAsync();
        return signalling;
    }

    public static async Task<ClientWebSocket> ConnectAsync(TestServer server)
    {
        var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri(server.Address.Replace("http://", "ws://") + "/webrtc-session.json"), default);
        return socket;
    }

    public static Task SendAsync(ClientWebSocket socket, object message) =>
        socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(message), WebSocketMessageType.Text, true, default);

    public static async Task<JsonElement> ReadAsync(ClientWebSocket socket)
    {
        var buffer = new byte[64 * 1024];
        // A message has to arrive in one receive of at most 64 KiB. A close frame has no bytes, so
        // parsing its empty text throws the JsonException by which ListenAsync knows the end.
        var part = await socket.ReceiveAsync(buffer, default);
        return JsonDocument.Parse(Encoding.UTF8.GetString(buffer, 0, part.Count)).RootElement;
    }

    public void Abort() => socket.Abort();

    public void Dispose()
    {
        // The peer may live on after this conversation; its later candidates must not go to a
        // disposed socket.
        peer.CandidateFound -= TellCandidate;
        socket.Dispose();
    }

    async Task ListenAsync()
    {
        try
        {
            while (true)
            {
                var message = await ReadAsync(socket);
                // Messages without candidates are passed over.
                if (!message.TryGetProperty("iceCandidates", out var candidates))
                    continue;
                foreach (var candidate in candidates.EnumerateArray())
                    peer.AddCandidate(new IceCandidate(candidate.GetProperty("candidate").GetString()!, candidate.GetProperty("sdpMid").GetString(), candidate.GetProperty("sdpMLineIndex").GetInt32()));
            }
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or JsonException)
        {
            // The socket is closed.
        }
    }

    /// <summary>
    /// The peer's event does not wait for the send: the task is discarded, and its outcome with it.
    /// </summary>
    void TellCandidate(IceCandidate found) => _ = SayAsync(new()
    {
        ["command"] = "sendCandidate",
        ["candidate"] = new { candidate = found.Candidate, sdpMid = found.Mid, sdpMLineIndex = found.LineIndex },
    });

    async Task SayAsync(Dictionary<string, object> message)
    {
        // Direction and stream are the same for all messages, so callers give only the command and
        // what belongs to it.
        message["direction"] = "play";
        message["streamInfo"] = new { applicationName = "live", streamName = machine, sessionId = Session };
        await sending.WaitAsync();
        try
        {
            await SendAsync(socket, message);
        }
        finally
        {
            sending.Release();
        }
    }
}
