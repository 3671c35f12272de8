/*
 * Shows one level of the road and keeps a row of pooled reward icons in step with the tier it was
 * last given. Show is the common path: it compares the new rewards with those of Tier, rebuilds
 * the row only if they differ, then stores the tier and picks the look. Unlock and ConfirmClaim
 * wrap sound and motion around it. Pictures load on their own after the row is laid out.
 */
namespace Game.Profile;

/// <summary>One level of the road: its marker, its rewards, and the button that claims them.</summary>
public sealed partial class TrophyRoadTierView : Component
{
    /// <summary>How long the last icon flies.</summary>
    const float SecondsOfFlight = 0.75f;

    [Inject] readonly IRewardIconsService rewardIconsService = null!;
    [Inject] readonly IRewardObjectFactory rewardObjectFactory = null!;
    [Inject] readonly IRewardExplosion rewardExplosion = null!;

    readonly List<RewardObject> activeRewards = [];

    /// <summary>
    /// Starts as an empty model instead of null, so the first Show and Unlock have something to
    /// compare with.
    /// </summary>
    public TrophyRoadTierModel Tier { get; private set; } = new(new());

    public Action? ClaimPressed { get; set; }

    public void Show(TrophyRoadTierModel tier)
    {
        // Has to come before Tier is replaced, or the new rewards would be compared with
        // themselves. An unchanged row keeps its icons and their pictures.
        if (!Tier.Rewards.SequenceEqual(tier.Rewards))
            RebuildRewards(tier.Rewards);
        Tier = tier;
        // Claimed is asked first and wins over a reward that can be claimed; whatever is neither
        // counts as locked.
        ShowLook(tier.IsClaimedStatus ? TierLook.Claimed : tier.HasRewardToClaim ? TierLook.Open : TierLook.Locked);
    }

    /// <summary>The player has come up to here.</summary>
    public void Unlock(TrophyRoadTierModel tier)
    {
        // Read before Show overwrites Tier. A level that was already reached gets its new look
        // without sound or pop.
        var isNews = !Tier.IsTierReached && tier.IsClaimableStatus;
        Show(tier);
        if (!isNews)
            return;
        GameAudioManager.PlayClip("road_unlock");
        PopOpen();
    }

    /// <summary>The level is stamped, and what it has brought flies to the header.</summary>
    public async Task ConfirmClaim(TrophyRoadTierModel tier)
    {
        // Stored before the flight, so the tier is up to date while the icons are still under way.
        // The closing Show reads the property and not the parameter, so a newer tier that came
        // meanwhile is kept.
        Tier = tier;
        GameAudioManager.PlayClip("road_claim");
        Stamp();
        // Avatars and borders have no counter to fly to.
        await Task.WhenAll(activeRewards.Where(reward => reward.RewardData is not null)
            .Select(reward => rewardExplosion.TriggerExplosionOnHeader(reward.RewardData!.Code, reward.RewardData.Amount, reward.Image.Transform)));
        await Wait.Seconds(SecondsOfFlight, Object.Destroyed);
        Show(Tier);
    }

    void RebuildRewards(IReadOnlyList<TrophyRoadTierRewardDto> rewards)
    {
        activeRewards.ForEach(reward => reward.ReturnToPool());
        activeRewards.Clear();
        // A running left edge: each reward moves it on by its own width and a gap. After the loop
        // the last gap is taken off again and the right margin added.
        var left = TrayMargin;
        foreach (var (rawCode, group, quantity) in rewards)
        {
            // A raw code that does not parse stands for an avatar or a border; the group tells
            // which. A quantity below zero, say -3, is shown as 0.
            var isItem = ItemCodeParser.TryFromRawCode(rawCode, out var code);
            var reward = rewardObjectFactory.Create(RewardVariant.TrophyRoad, tray.Transform, new RewardData(code, Math.Max(0, quantity)));
            if (!isItem)
                reward.SetupEmpty();
            activeRewards.Add(reward);
            left += Place(reward, left, isItem) + Gap;
            LoadPicture(reward, isItem ? code : rawCode, isItem, string.Equals(group, "border", StringComparison.OrdinalIgnoreCase)).Forget();
        }

        ArrangeAround(left - Gap + TrayMargin);
    }

    /// <summary>
    /// A parsed item is looked up as a reward, anything else by its raw code with a fallback for
    /// its category. Only avatars are framed; items, borders and a missing picture are passed on as
    /// they are.
    /// </summary>
    async Task LoadPicture(RewardObject reward, string? code, bool isItem, bool isBorder)
    {
        var picture = isItem
            ? await rewardIconsService.GetIconForRewardAsync(code!, PopupContext.GetBusinessName(this), Object.Destroyed)
            : await rewardIconsService.GetIconForCodeAsync(code, PopupContext.GetBusinessName(this), isBorder ? FallbackCategory.Border : FallbackCategory.Avatar, Object.Destroyed);
        // It may show another reward by now.
        if (activeRewards.Contains(reward))
            reward.SetRewardSprite(picture is null || isItem || isBorder ? picture : Boxes.Framed($"{code} {picture.GetHashCode()}", picture, 44));
    }
}
