/*
 * Holds a level of the road as the back end sends it and as the game uses it. The model turns the
 * status text into the questions that the road asks: reached, claimed, claimable. It is also what
 * the local snapshot stores.
 */
using Newtonsoft.Json;

namespace Game.Profile;

public sealed class TrophyRoadTierDto
{
    /// <summary>
    /// Json.NET throws if a field marked like this is missing or null.
    /// </summary>
    [JsonProperty("absoluteXp", Required = Required.Always)]
    public int AbsoluteXp { get; init; }

    public string? PlayerCompletedLevelId { get; init; }

    [JsonProperty("level", Required = Required.Always)]
    public int Level { get; init; }

    [JsonProperty("rewardStatus", Required = Required.Always)]
    public string RewardStatus { get; init; } = "";

    /// <summary>
    /// May be missing; the model then has an empty list.
    /// </summary>
    public List<TrophyRoadTierRewardDto>? Rewards { get; init; }
}

/// <param name="Code">Of an item, or of an avatar or border.</param>
public sealed record TrophyRoadTierRewardDto(string? Code, string? Group, int Quantity);

/// <summary>A level of the road, and what it brings.</summary>
[method: JsonConstructor]
public sealed record TrophyRoadTierModel(int Level, int AbsoluteXp, string RewardStatus, string? PlayerCompletedLevelId, IReadOnlyList<TrophyRoadTierRewardDto> Rewards)
{
    public const string ClaimedRewardStatus = "claimed", ActiveRewardStatus = "active", NotAvailableRewardStatus = "notAvailable";

    /// <summary>
    /// With this second public constructor, the JSON attribute on the primary one settles which of
    /// them reads a snapshot.
    /// </summary>
    public TrophyRoadTierModel(TrophyRoadTierDto dto)
        : this(dto.Level, dto.AbsoluteXp, dto.RewardStatus, dto.PlayerCompletedLevelId, dto.Rewards ?? [])
    {
    }

    public bool IsClaimedStatus => IsStatus(ClaimedRewardStatus);

    public bool IsClaimableStatus => IsStatus(ActiveRewardStatus);

    public bool IsTierReached => IsClaimedStatus || IsClaimableStatus;

    /// <summary>
    /// An active level without rewards counts as reached, but there is nothing to claim.
    /// </summary>
    public bool HasRewardToClaim => IsClaimableStatus && Rewards.Count > 0;

    /// <summary>
    /// Ignores case, so "Active" counts as "active".
    /// </summary>
    bool IsStatus(string status) => RewardStatus.Equals(status, StringComparison.OrdinalIgnoreCase);
}
