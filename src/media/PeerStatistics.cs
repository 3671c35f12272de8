using System.Net;
using System.Net.NetworkInformation;

namespace Media;

/// <summary>Turns GStreamer's statistics into the W3C's, and adds what only the decoding end knows.</summary>
static class PeerStatistics
{
    public static IReadOnlyList<StatsEntry> Read(Dictionary<string, object> report, VideoTrack? track)
    {
        var entries = new List<StatsEntry>();
        foreach ((string id, object value) in report)
            if (value is Dictionary<string, object> fields && TypeOf(id, fields) is { } type)
                entries.Add(new StatsEntry(type, id, Translate(type, fields, track)));
        return entries;
    }

    /// <summary>Candidates are told apart by their ids: GStreamer 1.22 has their type numbers swapped.</summary>
    static string? TypeOf(string id, Dictionary<string, object> fields) => fields.GetValueOrDefault("type") switch
    {
        2L => "inbound-rtp",
        4L => "remote-inbound-rtp",
        10L => "transport",
        11L => "candidate-pair",
        12L or 13L => id.Contains("remote") ? "remote-candidate" : "local-candidate",
        _ => null,
    };

    static Dictionary<string, object> Translate(string type, Dictionary<string, object> fields, VideoTrack? track)
    {
        var values = new Dictionary<string, object>();
        foreach ((string name, object value) in fields)
            if (value is not Dictionary<string, object>)
                values[CamelCase(name)] = value;
        if (type == "inbound-rtp" && track != null)
            AddDecoding(values, track);
        if (type == "local-candidate" && NetworkType(values.GetValueOrDefault("address") as string) is { } network)
            values["networkType"] = network;
        return values;
    }

    static void AddDecoding(Dictionary<string, object> values, VideoTrack track)
    {
        values["kind"] = "video";
        values["framesReceived"] = track.Received;
        values["framesDecoded"] = track.Decoded;
        values["keyFramesDecoded"] = track.KeyFrames;
        values["framesDropped"] = Math.Max(0, track.Received - track.Decoded);
        values["freezeCount"] = track.Freezes;
        values["totalFreezesDuration"] = track.FreezeSeconds;
        values["frameWidth"] = (long)track.Width;
        values["frameHeight"] = (long)track.Height;
        values["decoderImplementation"] = track.Decoder;
    }

    static string? NetworkType(string? address)
    {
        if (!IPAddress.TryParse(address, out IPAddress? wanted))
            return null;
        NetworkInterface? network = NetworkInterface.GetAllNetworkInterfaces()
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
        string[] words = name.Split('-');
        return words[0] + string.Concat(words.Skip(1).Select(word => word.Length == 0 ? "" : char.ToUpperInvariant(word[0]) + word[1..]));
    }
}
