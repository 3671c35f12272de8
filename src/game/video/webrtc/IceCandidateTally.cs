/*
 * Sums up ICE candidates for a log line. AddSdp picks the candidate lines out of a session
 * description and hands them to AddCandidate, which also takes single candidates; ToString prints
 * the result.
 */
namespace Game.Video;

/// <summary>Counts ICE candidates by type and protocol, and may keep the first addresses, for the log.</summary>
public sealed class IceCandidateTally(bool keepAddresses)
{
    public const int MaxAddresses = 4;

    /// <summary>
    /// Positions in a candidate split at spaces, after foundation and component; the priority
    /// stands between protocol and address.
    /// </summary>
    const int ProtocolAt = 2, AddressAt = 4, PortAt = 5;

    readonly SortedDictionary<string, int> counts = new(StringComparer.Ordinal);
    readonly List<string> addresses = [];

    public void AddCandidate(string? candidate)
    {
        var parts = candidate?.Trim().Split(' ') ?? [];
        // IndexOf gives -1 for a missing "typ", so 0 means not found; otherwise this points at the
        // word after it. Null, cut-off or too short candidates are skipped.
        var type = Array.IndexOf(parts, "typ") + 1;
        if (type == 0 || type == parts.Length || parts.Length <= PortAt)
            return;
        var key = $"{parts[type]}/{parts[ProtocolAt].ToLowerInvariant()}";
        counts[key] = counts.GetValueOrDefault(key) + 1;
        var address = $"{parts[AddressAt]}:{parts[PortAt]}";
        if (keepAddresses && addresses.Count < MaxAddresses && !addresses.Contains(address))
            addresses.Add(address);
    }

    public void AddSdp(string? sdp)
    {
        foreach (var line in (sdp ?? "").Split('\n', StringSplitOptions.TrimEntries))
            if (line.StartsWith("a=candidate:", StringComparison.Ordinal))
                AddCandidate(line[2..]);
    }

    public override string ToString()
    {
        if (this.counts.Count == 0)
            return "none";
        // Gives for example "host/udp:2 srflx/udp:1", in ordinal order of the keys.
        var counts = string.Join(' ', this.counts.Select(count => $"{count.Key}:{count.Value}"));
        return addresses.Count == 0 ? counts : $"{counts} [{string.Join(',', addresses)}]";
    }
}
