namespace Media;

/// <summary>One entry of a peer's statistics, in the W3C's names: "inbound-rtp" with "framesDecoded", and so on.</summary>
public sealed record StatsEntry(string Type, string Id, IReadOnlyDictionary<string, object> Values)
{
    /// <summary>The member's text, or the empty text.</summary>
    public string Text(string name) => Values.GetValueOrDefault(name) as string ?? "";

    /// <summary>The member's whole number, or 0.</summary>
    public long Count(string name) => Values.GetValueOrDefault(name) is long count ? count : 0;

    /// <summary>The member's number, or 0.</summary>
    public double Number(string name) => Values.GetValueOrDefault(name) switch { double number => number, long count => count, _ => 0 };

    public bool Is(string name) => Values.GetValueOrDefault(name) is true;
}
