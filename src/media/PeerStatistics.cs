/*
 * Turns a report from webrtcbin, already read into dictionaries, into a flat list of entries. Read
 * picks the entries whose type TypeOf knows, Translate renames their fields, and Describe adds one
 * for the decoded video from the counters of its track. No state is kept between calls.
 */
using System.Net;
using System.Net.NetworkInformation;

namespace Media;

/// <summary>Turns GStreamer's statistics into the W3C's, and adds what only the decoding end knows.</summary>
static class PeerStatistics
{
    public static IReadOnlyList<StatsEntry> Read(Dictionary<string, object> report, VideoTrack? track)
    {
        var entries = new List<StatsEntry>();
        // Whatever is not a structure, or has a type that TypeOf does not list, is left out. The
        // type must be a boxed long: the same number as an int would not match.
        foreach (var (id, value) in report)
            if (value is Dictionary<string, object> fields && TypeOf(id, fields) is { } type)
                entries.Add(new StatsEntry(type, id, Translate(type, fields)));
        // Without a track there is no inbound entry. Its dropped frames are those received less
        // those decoded, never below 0: 100 and 98 give 2.
        if (track is not null)
            entries.Add(Describe(track));
        return entries;
    }

    /// <summary>Candidates are told apart by their ids: GStreamer 1.22 has their type numbers swapped.</summary>
    static string? TypeOf(string id, Dictionary<string, object> fields) => fields.GetValueOrDefault("type") switch
    {
        4L => "remote-inbound-rtp",
        10L => "transport",
        11L => "candidate-pair",
        12L or 13L => id.Contains("remote") ? "remote-candidate" : "local-candidate",
        _ => null,
    };

    static Dictionary<string, object> Translate(string type, Dictionary<string, object> fields)
    {
        var values = new Dictionary<string, object>();
        // Nested structures are left out, so the values stay flat.
        foreach (var (name, value) in fields)
            if (value is not Dictionary<string, object>)
                values[CamelCase(name)] = value;
        // Looked up after the renaming, which leaves a name without hyphens as it is. When no type
        // is found, the field is missing rather than null.
        if (type == "local-candidate" && NetworkType(values.GetValueOrDefault("address") as string) is { } network)
            values["networkType"] = network;
        return values;
    }

    /// <summary>GStreamer's own entry is gone after some seconds without packets, has no jitter, and says nothing of pictures.</summary>
    static StatsEntry Describe(VideoTrack track) => new("inbound-rtp", "inbound-video", new Dictionary<string, object>
    {
        ["kind"] = "video",
        ["packetsReceived"] = track.Packets.Received,
        ["packetsLost"] = track.Packets.Lost,
        ["bytesReceived"] = track.Packets.Bytes,
        ["pliCount"] = track.Packets.KeyFrameRequests,
        ["jitterBufferDelay"] = track.Packets.WaitSeconds,
        ["jitterBufferEmittedCount"] = track.Packets.Received,
        ["framesReceived"] = track.Received,
        ["framesDecoded"] = track.Decoded,
        ["keyFramesDecoded"] = track.KeyFrames,
        ["framesDropped"] = Math.Max(0, track.Received - track.Decoded),
        ["freezeCount"] = track.Freezes,
        ["totalFreezesDuration"] = track.FreezeSeconds,
        ["frameWidth"] = (long)track.Width,
        ["frameHeight"] = (long)track.Height,
        ["decoderImplementation"] = track.Decoder,
    });

    static string? NetworkType(string? address)
    {
        // Null, or a host name in place of an address, ends here with null.
        if (!IPAddress.TryParse(address, out var wanted))
            return null;
        // Finds the interface that has this very address. If none has, the switch below gets null
        // and falls to its last case.
        var network = NetworkInterface.GetAllNetworkInterfaces()
            .FirstOrDefault(candidate => candidate.GetIPProperties().UnicastAddresses.Any(own => own.Address.Equals(wanted)));
        return network?.NetworkInterfaceType switch
        {
            NetworkInterfaceType.Wireless80211 => "wifi",
            NetworkInterfaceType.Ethernet or NetworkInterfaceType.GigabitEthernet => "ethernet",
            NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2 => "cellular",
            _ => null,
        };
    }

    static string CamelCase(string name)
    {
        // "round-trip-time" becomes "roundTripTime". An empty word, as in "a--b", adds nothing and
        // gives "aB". The invariant upper case keeps the names the same under every culture.
        var words = name.Split('-');
        return words[0] + string.Concat(words.Skip(1).Select(word => word.Length == 0 ? "" : char.ToUpperInvariant(word[0]) + word[1..]));
    }
}
