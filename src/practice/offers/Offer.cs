using Practice.Shop;

namespace Practice.Offers;

/// <summary>What a campaign has for one player now.</summary>
public sealed record Offer(string Id, Campaign Campaign, Pack[] Packs, DateTimeOffset From, DateTimeOffset Until, int? Day)
{
    /// <summary>Shown among the games, too.</summary>
    public bool IsBubble { get; init; }

    public string Status { get; init; } = "Available";
    public DateTimeOffset? OfferedAt { get; init; }
}
