/*
 * Drives webrtcbin as one end of a WebRTC connection and turns its native signals into .NET
 * events. Offers, answers, descriptions and statistics go through Ask, which emits a signal with a
 * Promise and awaits the reply. The static callbacks bring news the other way and find their peer
 * by its number. A restart of ICE spans several calls: RestartIce leaves new credentials and a
 * flag, the next description made carries the credentials, and the answer that ends the exchange
 * has the known candidates reported again.
 */
using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>One end of a WebRTC connection, on GStreamer's webrtcbin.</summary>
public abstract class Peer : Pipeline, IPeer
{
    const uint BundledStream = 1;

    readonly CancellationTokenSource closed = new();
    /// <summary>
    /// Filled by OnCandidate and copied by RepeatCandidates, which may run on different threads, so
    /// both lock it.
    /// </summary>
    readonly List<IceCandidate> candidates = [];
    (string User, string Password)? newCredentials;
    bool restarted;
    /// <summary>
    /// Empty until a remote description has come, which keeps the first offer from counting as a
    /// restart.
    /// </summary>
    string remoteIceUser = "";
    /// <summary>
    /// The media ids of our latest local description; the position of an id is its line index.
    /// </summary>
    string[] mids = [];

    /// <summary>
    /// The base constructor has already given out the Id that Connect hands to the callbacks. The
    /// pipeline is not started here, so that a derived class can connect its own signals first.
    /// </summary>
    private protected Peer(string? missing, string description, PeerOptions options) : base(missing, description)
    {
        Web = Find("web");
        if (options.StunServer is { } server)
            gst_util_set_object_arg(Web, "stun-server", server.Replace("stun:", "stun://"));
        PrepareIce(options.OnThisMachine);
        unsafe
        {
            Connect(Web, "notify::connection-state", (nint)(delegate* unmanaged<nint, nint, nint, void>)&OnState);
            Connect(Web, "notify::ice-connection-state", (nint)(delegate* unmanaged<nint, nint, nint, void>)&OnIce);
            Connect(Web, "notify::ice-gathering-state", (nint)(delegate* unmanaged<nint, nint, nint, void>)&OnGathering);
            Connect(Web, "on-ice-candidate", (nint)(delegate* unmanaged<nint, uint, nint, nint, void>)&OnCandidate);
        }
    }

    public event Action<PeerState>? StateChanged;
    public event Action<IceState>? IceChanged;
    public event Action<GatheringState>? GatheringChanged;
    public event Action<IceCandidate>? CandidateFound;

    public PeerState State { get; private set; }
    public GatheringState Gathering { get; private set; }

    public string? LocalDescription
    {
        // Stays null once the peer is closing, because Use then skips the read.
        get
        {
            string? sdp = null;
            Use(Web, web => sdp = GObject.ReadBoxed(web, "local-description", Text));
            return sdp;
        }
    }

    private protected nint Web { get; }

    public virtual async Task<string> CreateOffer(bool restartIce = false)
    {
        // Must come before the offer is asked for, as WithNewCredentials puts in what the restart
        // has left.
        if (restartIce)
            RestartIce();
        return WithNewCredentials(await Ask("create-offer", reply => Description(reply, "offer")).ConfigureAwait(false));
    }

    public async Task<string> CreateAnswer() => WithNewCredentials(await Ask("create-answer", reply => Description(reply, "answer")).ConfigureAwait(false));

    public async Task SetLocalDescription(SdpType type, string sdp)
    {
        // Set before the description is handed over: that starts the gathering, and OnCandidate
        // looks up its ids here.
        mids = Sdp.Mids(sdp);
        await SetDescription("set-local-description", type, sdp).ConfigureAwait(false);
        if (type == SdpType.Answer)
            RepeatCandidates();
    }

    public virtual async Task SetRemoteDescription(SdpType type, string sdp)
    {
        var user = Sdp.IceUser(sdp);
        // A changed ICE user in an offer means that the other end has restarted. After "a1",
        // another offer with "a1" does nothing, while "b2" restarts our side too. A new user in an
        // answer is only noted. If the restart throws, the old user is kept.
        if (type == SdpType.Offer && remoteIceUser != "" && user != remoteIceUser)
            RestartIce();
        remoteIceUser = user;
        await SetDescription("set-remote-description", type, sdp).ConfigureAwait(false);
        if (type == SdpType.Answer)
            RepeatCandidates();
    }

    public void AddCandidate(IceCandidate candidate)
    {
        var line = candidate.LineIndex ?? Math.Max(0, Array.IndexOf(mids, candidate.Mid));
        Use(Web, web => GObject.Emit(web, "add-ice-candidate", (uint)line, candidate.Candidate));
    }

    public Task<IReadOnlyList<StatsEntry>> GetStats() => Ask("get-stats", reply => PeerStatistics.Read(GObject.Read(reply), Track));

    /// <summary>Waits until our description holds every candidate, or the time is over, and gives it.</summary>
    public async Task<string> Gathered(TimeSpan atMost)
    {
        // Looks every 5 ms at the state that OnGathering sets. When the time is over, the
        // description is given with the candidates found so far; closing the peer cancels the
        // wait.
        var start = Environment.TickCount64;
        while (Gathering != GatheringState.Complete && Environment.TickCount64 - start < atMost.TotalMilliseconds)
            await Task.Delay(5, closed.Token).ConfigureAwait(false);
        return LocalDescription ?? throw new InvalidOperationException("There is no local description yet");
    }

    private protected virtual VideoTrack? Track => null;

    /// <summary>Has lost packets asked for and sent again. Each would otherwise cost the pictures up to the next key frame.</summary>
    private protected static void AskAgain(nint transceiver) => gst_util_set_object_arg(transceiver, "do-nack", "true");

    /// <summary>
    /// Lets a derived class report a state of its own, since C# allows only the declaring class to
    /// raise an event.
    /// </summary>
    private protected void RaiseIce(IceState state) => IceChanged?.Invoke(state);

    private protected override void Close()
    {
        // Comes first, so that the waits in Ask and Gathered end instead of hanging on a pipeline
        // that no longer answers.
        closed.Cancel();
        base.Close();
    }

    /// <summary>Below webrtcbin stands libnice's agent, whose settings webrtcbin does not offer.</summary>
    void PrepareIce(bool onThisMachine)
    {
        // Both references are ours to release. The agent is a plain GObject and not a GstObject,
        // hence the different call for it below.
        nint ice = GObject.GetObject(Web, "ice-agent"), agent = GObject.GetObject(ice, "agent");
        gst_util_set_object_arg(agent, "upnp", "false");                     // costs 200 ms of gathering
        gst_util_set_object_arg(agent, "ice-tcp", "false");                  // finds only useless candidates
        gst_util_set_object_arg(agent, "keepalive-conncheck", "true");       // else a lost peer is never noticed
        if (onThisMachine)
            GObject.Emit(ice, "add-local-ip-address", "127.0.0.1");          // left out by itself; once named, it is the only one
        gst_object_unref(ice);
        g_object_unref(agent);
    }

    /// <summary>webrtcbin does not know how to restart ICE, its agent does. The credentials go into the description that is made next.</summary>
    void RestartIce() => Use(Web, web =>
    {
        nint ice = GObject.GetObject(web, "ice-agent"), agent = GObject.GetObject(ice, "agent");
        try
        {
            // Both calls give 0 on failure. The exception then passes through Use to the caller,
            // with the flag and the credentials unchanged.
            if (nice_agent_restart_stream(agent, BundledStream) == 0 || nice_agent_get_local_credentials(agent, BundledStream, out var user, out var password) == 0)
                throw new InvalidOperationException("ICE could not be restarted");
            restarted = true;
            newCredentials = (GObject.TakeText(user), GObject.TakeText(password));
        }
        finally
        {
            gst_object_unref(ice);
            g_object_unref(agent);
        }
    });

    /// <summary>
    /// The pattern does not match null, so the text stays as it is before the first restart. The
    /// credentials are not cleared after use: later descriptions must name them too, until another
    /// restart replaces them.
    /// </summary>
    string WithNewCredentials(string sdp) => newCredentials is var (user, password) ? Sdp.WithCredentials(sdp, user, password) : sdp;

    /// <summary>After a restart of ICE the same candidates hold, but the agent does not report them anew.</summary>
    void RepeatCandidates()
    {
        if (!restarted)
            return;
        // Cleared at once, so that one restart repeats the candidates one time only.
        restarted = false;
        // A copy lets the handlers run outside the lock, and lets OnCandidate add to the list
        // meanwhile.
        IceCandidate[] known;
        lock (candidates)
            known = [.. candidates];
        foreach (var candidate in known)
            CandidateFound?.Invoke(candidate);
    }

    async Task SetDescription(string signal, SdpType type, string sdp)
    {
        if (gst_sdp_message_new_from_text(sdp, out var message) != 0)
            throw new FormatException("The session description can't be read");
        // The new description takes over the message, so freeing the description frees both. The
        // number of the SdpType is passed as it is and must match GStreamer's.
        var description = gst_webrtc_session_description_new((int)type, message);
        try
        {
            // The reply holds nothing of use here; the wait is for its end or its error.
            await Ask(signal, _ => true, description).ConfigureAwait(false);
        }
        finally
        {
            gst_webrtc_session_description_free(description);
        }
    }

    /// <summary>Emits a signal whose last argument is a promise, and gives what the reply says.</summary>
    async Task<T> Ask<T>(string signal, Func<nint, T> read, nint argument = 0)
    {
        // Leaving the method takes the promise's callback out of the register, also when closing
        // the peer cancels the wait.
        using var promise = new Promise<T>(read);
        if (!Use(Web, web => GObject.Emit(web, signal, argument, promise.Pointer)))
            throw new OperationCanceledException("The peer is closed");
        return await promise.Result.WaitAsync(closed.Token).ConfigureAwait(false);
    }

    static string Description(nint reply, string field) => Text(GObject.BoxedField(reply, field));

    // A description is its type and the message.
    static string Text(nint description) => GObject.TakeText(gst_sdp_message_as_text(Marshal.ReadIntPtr(description, 8)));

    [UnmanagedCallersOnly]
    static void OnState(nint web, nint property, nint id) => Callbacks.Run<Peer>(id, peer =>
    {
        // Stored before the event is raised, so that a handler which reads State sees the new
        // value.
        peer.State = (PeerState)GObject.GetEnum(web, "connection-state");
        peer.StateChanged?.Invoke(peer.State);
    });

    [UnmanagedCallersOnly]
    static void OnIce(nint web, nint property, nint id) => Callbacks.Run<Peer>(id, peer => peer.RaiseIce((IceState)GObject.GetEnum(web, "ice-connection-state")));

    [UnmanagedCallersOnly]
    static void OnGathering(nint web, nint property, nint id) => Callbacks.Run<Peer>(id, peer =>
    {
        peer.Gathering = (GatheringState)GObject.GetEnum(web, "ice-gathering-state");
        peer.GatheringChanged?.Invoke(peer.Gathering);
    });

    [UnmanagedCallersOnly]
    static void OnCandidate(nint web, uint line, nint text, nint id) => Callbacks.Run<Peer>(id, peer =>
    {
        var candidate = new IceCandidate(GObject.Text(text), peer.mids.ElementAtOrDefault((int)line), (int)line);
        lock (peer.candidates)
            peer.candidates.Add(candidate);
        peer.CandidateFound?.Invoke(candidate);
    });
}
