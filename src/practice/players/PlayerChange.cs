namespace Practice.Players;

/// <summary>What a tester sets on a player; also how the players of the known accounts start. What is absent stays.</summary>
public sealed record PlayerChange
{
    public string? Nickname { get; init; }
    public bool? Suspended { get; init; }
    public bool? Verified { get; init; }
    public bool? Deposited { get; init; }
    public int? Cash { get; init; }
    public int? BonusCash { get; init; }
    public int? Gems { get; init; }
    public int? Level { get; init; }
    public int? Xp { get; init; }
    public Dictionary<string, string> Ftue { get; init; } = [];
}
