/*
 * Turns a peer's running totals into samples of what happened between two answers. TryPoll either
 * takes a finished answer or starts a request; TryRead then looks for the inbound video entry and
 * ToSample subtracts the counters kept in last. Those counters and their time move on only when a
 * sample is made, so an answer that fails or has no video simply makes the next sample cover a
 * longer span. A report that throws while being read stops the sampler, while trouble with logging
 * the ICE pair stops only that logging.
 */
using Media;

namespace Game.Video;

/// <summary>Asks a peer for its statistics, one request at a time, and gives what has grown since the last answer.</summary>
public sealed class WebRtcStatsSampler(Func<Task<IReadOnlyList<StatsEntry>>> request, double now)
{
    /// <summary>
    /// Null when no request is out; TryPoll starts one only then, so answers can't overtake each
    /// other.
    /// </summary>
    Task<IReadOnlyList<StatsEntry>>? pending;
    /// <summary>
    /// Starts at zeros, so the first sample holds the peer's totals so far.
    /// </summary>
    InboundVideoCounters last;
    double lastSampleAt = now, nextRequestAt = now;
    string? lastPair;
    bool pairLoggingOff;

    /// <summary>Set for good when an answer can't be read.</summary>
    public bool IsBroken { get; private set; }

    /// <summary>
    /// Only makes a request due: the next TryPoll sends it, or, if one is still out, the first poll
    /// after its answer has been taken.
    /// </summary>
    public void RequestNow(double now) => nextRequestAt = now;

    /// <summary>Once a frame; true when there is a new sample.</summary>
    public bool TryPoll(double now, double interval, out StreamStatsSample sample)
    {
        sample = default;
        if (IsBroken)
            return false;
        // The poll that takes an answer asks for nothing new; the next request starts on a later
        // call at the earliest.
        if (pending is { IsCompleted: true } answer)
        {
            pending = null;
            // A failed or cancelled request gives no sample but doesn't break the sampler; the
            // next one goes out when it is due.
            return answer.IsCompletedSuccessfully && TryRead(answer.Result, now, out sample);
        }
        if (pending is null && now >= nextRequestAt)
        {
            // Counts from the request, not the answer. With an interval of 1, a request at 10.0
            // answered at 10.3 is followed by one at 11.0; if the answer is taken at 11.4, the
            // next poll asks at once.
            nextRequestAt = now + interval;
            pending = request();
        }
        return false;
    }

    bool TryRead(IReadOnlyList<StatsEntry>? report, double now, out StreamStatsSample sample)
    {
        sample = default;
        if (report is null)
            return false;
        try
        {
            // Comes before the search for video, so the pair is logged even while no video entry
            // exists. It catches its own exceptions and so can't set IsBroken.
            LogSelectedPair(report);
            if (report.FirstOrDefault(entry => entry.Type == "inbound-rtp" && entry.Text("kind") == "video") is not { } video)
                return false;
            sample = ToSample(video, now);
            return true;
        }
        catch (Exception e)
        {
            IsBroken = true;
            Debug.LogWarning("[WebRTC] stats disabled: " + e.Message);
            return false;
        }
    }

    /// <summary>
    /// Here now is when the answer was polled, so IntervalSeconds runs from one taken sample to the
    /// next. The old counters must be replaced only after all differences are formed.
    /// </summary>
    StreamStatsSample ToSample(StatsEntry entry, double now)
    {
        var counters = InboundVideoCounters.Read(entry);
        // Divisor for the mean jitter buffer delay: if the delay total grows by 1.5 s over 30
        // emitted frames, JitterBufferMs is 1.5 / 30 * 1000 = 50. With nothing emitted it is -1,
        // which tells "unknown" from a real 0.
        var emitted = Delta(counters.JitterBufferEmitted, last.JitterBufferEmitted);
        var sample = new StreamStatsSample
        {
            Transport = StreamMode.WebRtc,
            IntervalSeconds = (float)(now - lastSampleAt),
            FramesDecoded = (int)Delta(counters.FramesDecoded, last.FramesDecoded),
            KeyFramesDecoded = (int)Delta(counters.KeyFramesDecoded, last.KeyFramesDecoded),
            FramesDropped = (int)Delta(counters.FramesDropped, last.FramesDropped),
            BytesReceived = Delta(counters.BytesReceived, last.BytesReceived),
            PacketsReceived = Delta(counters.PacketsReceived, last.PacketsReceived),
            PacketsLost = Delta(counters.PacketsLost, last.PacketsLost),
            PliCount = (int)Delta(counters.PliCount, last.PliCount),
            ReceiverFreezes = (int)Delta(counters.Freezes, last.Freezes),
            ReceiverFreezesSeconds = Math.Max(0, counters.FreezesSeconds - last.FreezesSeconds),
            JitterBufferMs = emitted > 0 ? Math.Max(0, counters.JitterBufferDelay - last.JitterBufferDelay) / emitted * 1000 : -1,
            Width = (int)entry.Count("frameWidth"),
            Height = (int)entry.Count("frameHeight"),
            Decoder = entry.Text("decoderImplementation"),
        };
        (last, lastSampleAt) = (counters, now);
        return sample;
    }

    /// <summary>
    /// A total that falls gives 0 instead of a negative count: from 500 to 20 yields 0, and the
    /// next sample counts from 20.
    /// </summary>
    static long Delta(long now, long before) => Math.Max(0, now - before);

    void LogSelectedPair(IReadOnlyList<StatsEntry> report)
    {
        if (pairLoggingOff)
            return;
        try
        {
            if (FindSelectedPair(report) is not { } pair)
                return;
            var text = $"local={DescribeCandidate(report, pair.Text("localCandidateId"), isRemote: false)} remote={DescribeCandidate(report, pair.Text("remoteCandidateId"), isRemote: true)}";
            // Logs only a change, as the same pair comes back with each report.
            if (text == lastPair)
                return;
            lastPair = text;
            Debug.Log("[ICE] selected pair " + text);
        }
        catch (Exception e)
        {
            pairLoggingOff = true;
            Debug.LogWarning("[ICE] selected pair logging disabled: " + e.Message);
        }
    }

    /// <summary>
    /// Trusts the transport's own choice first. Where no transport names a pair found in the
    /// report, the first nominated pair that succeeded is taken; null when there is none.
    /// </summary>
    static StatsEntry? FindSelectedPair(IReadOnlyList<StatsEntry> report)
    {
        foreach (var transport in report.Where(entry => entry.Type == "transport"))
            if (transport.Text("selectedCandidatePairId") is { Length: > 0 } id && report.FirstOrDefault(entry => entry.Type == "candidate-pair" && entry.Id == id) is { } selected)
                return selected;
        return report.FirstOrDefault(entry => entry.Type == "candidate-pair" && entry.Is("nominated") && entry.Text("state") == "succeeded");
    }

    static string DescribeCandidate(IReadOnlyList<StatsEntry> report, string id, bool isRemote)
    {
        // The "or" belongs to the type pattern, so the id must match for both kinds of candidate.
        if (report.FirstOrDefault(entry => entry.Id == id && entry.Type is "local-candidate" or "remote-candidate") is not { } candidate)
            return "n/a";
        var text = $"{candidate.Text("candidateType")}/{candidate.Text("protocol")}";
        if (candidate.Text("candidateType") == "relay" && candidate.Text("relayProtocol") is { Length: > 0 } relay)
            text += $"(relay:{relay})";
        // A remote candidate ends in host and port, with "ip" read when "address" is empty. A
        // local one ends in its network type if known, as in "relay/udp(relay:tls)(wifi)".
        if (isRemote)
            return $"{text} {(candidate.Text("address") is { Length: > 0 } address ? address : candidate.Text("ip"))}:{candidate.Count("port")}";
        return candidate.Text("networkType") is { Length: > 0 } network ? $"{text}({network})" : text;
    }
}
