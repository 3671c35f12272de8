using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Media;
using Media.Tests;
using Newtonsoft.Json.Linq;

namespace Game.Tests.Video;

/// <summary>A media server with one camera: the websocket signalling under /session, WHEP under /whep.</summary>
sealed class MediaServer : IDisposable
{
    static readonly PeerOptions Here = new() { OnThisMachine = true };

    readonly HttpListener _web = new();
    readonly ConcurrentDictionary<string, Session> _sessions = new();
    readonly Task _serving;
    int _last;

    public MediaServer(int port)
    {
        _web.Prefixes.Add($"http://127.0.0.1:{port}/");
        _web.Start();
        _serving = Task.Run(Serve);
    }

    /// <summary>What came in, in order: commands of the websocket, methods of WHEP.</summary>
    public ConcurrentQueue<string> Requests { get; } = new();

    public int Sessions => _sessions.Count;

    /// <summary>The line is cut: nothing is sent for a while, and nobody is told.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Blocks, since tests hold the frame loop.</summary>
    public void Dispose()
    {
        _web.Abort();
        Task.Run(async () =>
        {
            await _serving;
            foreach (string id in _sessions.Keys)
                await End(id);
        }).Wait();
    }

    async Task Serve()
    {
        while (true)
        {
            HttpListenerContext context;
            try
            {
                context = await _web.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            _ = Task.Run(() => context.Request.IsWebSocketRequest ? Signal(context) : Whep(context));
        }
    }

    async Task Signal(HttpListenerContext context)
    {
        using WebSocket socket = (await context.AcceptWebSocketAsync(null)).WebSocket;
        using var oneAtATime = new SemaphoreSlim(1);
        var early = new List<IceCandidate>();
        var part = new byte[100_000];
        try
        {
            while (await socket.ReceiveAsync(part, default) is { MessageType: WebSocketMessageType.Text } received)
            {
                JObject message = JObject.Parse(Encoding.UTF8.GetString(part, 0, received.Count));
                string command = (string)message["command"]!, id = (string)message["streamInfo"]!["sessionId"]!;
                Requests.Enqueue($"{command} {id}".Trim());
                if (command == "getOffer")
                    await Offer(id);
                else if (command == "sendResponse")
                    await Accept(_sessions[id], (string)message["sdp"]!["sdp"]!);
                else if (_sessions.TryGetValue(id, out Session? session))
                    session.Add(ReadCandidate(message["candidate"]!));
            }
        }
        catch (WebSocketException)
        {
        }

        async Task Offer(string id)
        {
            bool isKnown = _sessions.TryGetValue(id, out Session? session);
            if (!isKnown)
            {
                id = $"s{Interlocked.Increment(ref _last)}";
                session = _sessions[id] = new Session(new SendingPeer(Camera.Width, Camera.Height, Camera.FramesPerSecond, Here), () => IsSilent);
            }
            // The app reads candidates only after the offer, so they wait for its answer.
            session!.Send = candidate => Send(id, new JProperty("iceCandidates", new JArray(JObject.FromObject(new { candidate = candidate.Candidate, sdpMid = candidate.Mid, sdpMLineIndex = candidate.LineIndex }))));
            session.IsAnswered = false;
            string offer = await session.Peer.CreateOffer(restartIce: isKnown);
            await session.Peer.SetLocalDescription(SdpType.Offer, offer);
            await Send(id, new JProperty("sdp", JObject.FromObject(new { type = "offer", sdp = offer })));
        }

        async Task Accept(Session session, string answer)
        {
            await session.Peer.SetRemoteDescription(SdpType.Answer, answer);
            session.Answered();
        }

        async Task Send(string id, JProperty content)
        {
            var message = new JObject(new JProperty("status", 200), new JProperty("streamInfo", JObject.FromObject(new { sessionId = id })), content);
            await oneAtATime.WaitAsync();
            try
            {
                await socket.SendAsync(Encoding.UTF8.GetBytes(message.ToString()), WebSocketMessageType.Text, true, default);
            }
            finally
            {
                oneAtATime.Release();
            }
        }
    }

    async Task Whep(HttpListenerContext context)
    {
        Requests.Enqueue($"{context.Request.HttpMethod} {context.Request.Headers["Authorization"]}".Trim());
        string id = context.Request.Url!.Segments[^1];
        if (context.Request.HttpMethod == "DELETE")
        {
            await End(id);
            context.Response.Close();
            return;
        }
        using var reader = new StreamReader(context.Request.InputStream);
        string offer = await reader.ReadToEndAsync();
        var peer = new SendingPeer(Camera.Width, Camera.Height, Camera.FramesPerSecond, Here, Sdp.H264Payload(offer));
        id = $"s{Interlocked.Increment(ref _last)}";
        _sessions[id] = new Session(peer, () => IsSilent);
        await peer.SetRemoteDescription(SdpType.Offer, offer);
        await peer.SetLocalDescription(SdpType.Answer, await peer.CreateAnswer());
        byte[] answer = Encoding.UTF8.GetBytes(await peer.Gathered(TimeSpan.FromSeconds(2)));
        context.Response.StatusCode = 201;
        context.Response.AddHeader("Location", "/whep/" + id);
        context.Response.Close(answer, false);
    }

    async Task End(string id)
    {
        if (_sessions.TryRemove(id, out Session? session))
            await session.DisposeAsync();
    }

    static IceCandidate ReadCandidate(JToken candidate) => new((string)candidate["candidate"]!, (string?)candidate["sdpMid"], (int?)candidate["sdpMLineIndex"]);

    sealed class Session : IAsyncDisposable
    {
        readonly List<IceCandidate> _own = [], _theirs = [];
        readonly Camera _camera;

        public Session(SendingPeer peer, Func<bool> isSilent)
        {
            Peer = peer;
            peer.CandidateFound += Found;
            _camera = new Camera(peer, isSilent);
        }

        public SendingPeer Peer { get; }
        public Func<IceCandidate, Task>? Send { get; set; }
        public bool IsAnswered { get; set; }

        public void Add(IceCandidate candidate)
        {
            lock (_theirs)
            {
                if (IsAnswered)
                    Peer.AddCandidate(candidate);
                else
                    _theirs.Add(candidate);
            }
        }

        public void Answered()
        {
            lock (_theirs)
            {
                IsAnswered = true;
                _theirs.ForEach(Peer.AddCandidate);
                _theirs.Clear();
            }
            lock (_own)
            {
                _own.ForEach(candidate => Send?.Invoke(candidate));
                _own.Clear();
            }
        }

        public async ValueTask DisposeAsync()
        {
            await _camera.DisposeAsync();
            await Peer.DisposeAsync();
        }

        void Found(IceCandidate candidate)
        {
            lock (_own)
            {
                if (IsAnswered)
                    Send?.Invoke(candidate);
                else
                    _own.Add(candidate);
            }
        }
    }
}
