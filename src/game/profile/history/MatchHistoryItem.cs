/*
 * Fills a match row from its record. Setup picks the look and the place picture, swaps the old
 * reward objects for new ones, and fits the title beside them. AHistoryItem.Show calls it only
 * when the record or the language has changed.
 */
namespace Game.Profile;

/// <summary>A past match: which place, when, against how many, and what it brought.</summary>
public sealed partial class MatchHistoryItem : AHistoryItem
{
    const int LastPlaceWithBadge = 3;

    [Inject] readonly IRewardIconsService rewardIconsService = null!;
    [Inject] readonly IRewardObjectFactory rewardObjectFactory = null!;

    /// <summary>
    /// Borrowed from a pool for the record on show, and handed back at the next Setup before new
    /// ones are made.
    /// </summary>
    readonly List<RewardObject> rewards = [];

    protected override void Setup(object record)
    {
        var match = (PlayerMatchModel)record;
        var hasLeft = match.PlayerLeftAt != 0;
        ShowEnd(hasLeft, match.CurrencyCode == ItemCodes.Cash);
        positionIcon.Sprite = Build.Art(hasLeft ? "place-left" : $"place-{PlaceOf(match)}");
        (titleText.Text, descriptionText.Text, playerCountText.Text) = (match.GameTitle, match.Timestamp.ToFormattedDate(), $"{match.PlayerCount}");

        foreach (var reward in rewards)
            reward.ReturnToPool();
        rewards.Clear();
        // Whoever left gets neither rewards nor experience shown.
        if (!hasLeft)
        {
            rewards.AddRange(match.Rewards.Select(reward => rewardObjectFactory.Create(RewardVariant.MatchHistory, right, reward.RewardCode, reward.RewardAmount)));
            rewards.Add(rewardObjectFactory.Create(RewardVariant.MatchHistory, right, new RewardData("", match.Experience, rewardIconsService.GetExperienceSprite(), isExperience: true)));
        }

        // Must come after the rewards, as it measures the width they take up.
        MakeRoomForTitle();
    }

    /// <summary>
    /// Places 1 to 3 have a picture; 0 or 4 is logged and shown as 1. Setup skips this for a player
    /// who left, so his position is not checked.
    /// </summary>
    static int PlaceOf(PlayerMatchModel match)
    {
        if (match.FinishPosition is >= 1 and <= LastPlaceWithBadge)
            return match.FinishPosition;
        Debug.LogError($"Invalid FinishPosition {match.FinishPosition} for match history item. Defaulting to first sprite.");
        return 1;
    }
}
