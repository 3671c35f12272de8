namespace Game.Backend;

public static class HeaderUtility
{
    /// <summary>A new map of both; on the same name, in whatever letter case, the second one wins.</summary>
    public static Dictionary<string, string?> MergeHeaders(
        IEnumerable<KeyValuePair<string, string?>>? first,
        IEnumerable<KeyValuePair<string, string?>>? second)
    {
        var merged = new Dictionary<string, string?>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, value) in (first ?? []).Concat(second ?? []))
            merged[name] = value;
        return merged;
    }
}
