/*
 * Turns the back end's tiers into models, dropping null entries, and answers whether any of them
 * has a reward waiting. The list is replaced and never edited in place.
 */
namespace Game.Profile;

/// <summary>The whole trophy road, from the first level up.</summary>
public sealed class TrophyRoadTiersModel
{
    public TrophyRoadTiersModel(PageResponseDto<TrophyRoadTierDto>? page)
        : this(page?.Items)
    {
    }

    public TrophyRoadTiersModel(IEnumerable<TrophyRoadTierDto?>? tiers)
    {
        if (tiers is null)
            Debug.LogWarning("TrophyRoadTiersModel: no tiers");
        else
            TiersData = [.. tiers.OfType<TrophyRoadTierDto>().Select(tier => new TrophyRoadTierModel(tier))];
    }

    public IReadOnlyList<TrophyRoadTierModel> TiersData { get; private set; } = [];

    public bool HasRewardToClaim => TiersData.Any(tier => tier.HasRewardToClaim);

    /// <summary>
    /// Builds a new list, so one handed out earlier keeps its old status. A level that is not on
    /// the road changes nothing.
    /// </summary>
    public void MarkTierAsClaimed(int level) =>
        TiersData = [.. TiersData.Select(tier => tier.Level == level ? tier with { RewardStatus = TrophyRoadTierModel.ClaimedRewardStatus } : tier)];
}
