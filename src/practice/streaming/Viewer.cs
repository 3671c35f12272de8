using System.Diagnostics;
using System.Security.Cryptography;
using Media;
using Practice.Machines;

namespace Practice.Streaming;

/// <summary>One viewer of one machine: the camera's picture, encoded for him alone, and the connection it takes.</summary>
sealed class Viewer : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    readonly Lock gate = new();
    readonly SendingPeer peer;
    readonly Interruptions interruptions;
    readonly DistantLine? line;
    readonly List<IceCandidate> ours = [], theirs = [];
    SignallingSocket? socket;
    bool isAnswered;
    long lastSeen = Stopwatch.GetTimestamp();

    public Viewer(ClawMachine machine, Interruptions interruptions, bool isDistant, string? offer = null)
    {
        Machine = machine;
        this.interruptions = interruptions;
        var here = new PeerOptions { OnThisMachine = true };
        peer = offer is null
            ? new SendingPeer(ClawMachine.PictureWidth, ClawMachine.PictureHeight, ClawMachine.PicturesPerSecond, here)
            : new SendingPeer(ClawMachine.PictureWidth, ClawMachine.PictureHeight, ClawMachine.PicturesPerSecond, here, Sdp.H264Payload(offer));
        if (isDistant)
        {
            line = new DistantLine();
            peer.AnswersKeyFrameRequests = false;
        }
        peer.CandidateFound += TellCandidate;
        machine.Filmed += Send;
    }

    /// <summary>Nobody can guess it: whoever knows it may steer the session.</summary>
    public string Id { get; } = RandomNumberGenerator.GetHexString(32, lowercase: true);

    public ClawMachine Machine { get; }

    /// <summary>Makes an offer; for a connection that stands already, one that restarts ICE on it. Candidates go to this socket from now on.</summary>
    public async Task<string> OfferAsync(SignallingSocket to)
    {
        bool isRestart;
        lock (gate)
        {
            isRestart = socket is not null || isAnswered;
            socket = to;
            isAnswered = false;
            ours.Clear();
        }
        var offer = await peer.CreateOffer(isRestart);
        await peer.SetLocalDescription(SdpType.Offer, offer);
        return offer;
    }

    public async Task TakeAnswerAsync(string answer)
    {
        await peer.SetRemoteDescription(SdpType.Answer, answer);
        IceCandidate[] early;
        lock (gate)
        {
            isAnswered = true;
            foreach (var candidate in ours)
                socket?.SendCandidate(this, candidate);
            ours.Clear();
            early = [.. theirs];
            theirs.Clear();
        }
        foreach (var candidate in early)
            peer.AddCandidate(candidate);
    }

    /// <summary>The viewer's candidate; one that comes before his answer waits for it.</summary>
    public void TakeCandidate(IceCandidate candidate)
    {
        if (line is not null)
            return;
        lock (gate)
            if (!isAnswered)
            {
                theirs.Add(candidate);
                return;
            }
        peer.AddCandidate(candidate);
    }

    /// <summary>Answers a viewer who makes the offer himself: one description with all our candidates.</summary>
    public async Task<string> AnswerAsync(string offer)
    {
        await peer.SetRemoteDescription(SdpType.Offer, line is null ? offer : DistantLine.WithoutCandidates(offer));
        await peer.SetLocalDescription(SdpType.Answer, await peer.CreateAnswer());
        var answer = await peer.Gathered(TimeSpan.FromSeconds(2));
        return line?.Hide(answer) ?? answer;
    }

    public void LoseSocket(SignallingSocket lost)
    {
        lock (gate)
        {
            if (socket != lost)
                return;
            socket = null;
            lastSeen = Stopwatch.GetTimestamp();
        }
    }

    public void HangUp()
    {
        lock (gate)
            socket?.Abort();
    }

    /// <summary>True when neither a socket nor a report about received video has been seen for a while.</summary>
    public bool IsGone => socket is null && Stopwatch.GetElapsedTime(Math.Max(lastSeen, peer.LastReport)) > Patience;

    public void Dispose()
    {
        Machine.Filmed -= Send;
        peer.Dispose();
        line?.Dispose();
    }

    void Send(ReadOnlySpan<byte> picture)
    {
        if (interruptions.IsOn(Machine.Name, Interruption.Frames))
            return;
        var loss = interruptions.PacketLoss(Machine.Name);
        if (line is null)
            peer.PacketLoss = loss;
        else
            line.PacketLoss = loss;
        peer.Push(picture);
    }

    void TellCandidate(IceCandidate candidate)
    {
        if (line is not null)
            candidate = candidate with { Candidate = line.Hide(candidate.Candidate) };
        lock (gate)
        {
            if (isAnswered)
                socket?.SendCandidate(this, candidate);
            else
                ours.Add(candidate);
        }
    }
}
