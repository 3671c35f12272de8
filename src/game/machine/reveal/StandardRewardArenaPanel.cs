/*
 * Leaves the reveal to a gift box: BuildReward puts amount and picture in it, and
 * AnimateAndShowReward opens it and passes on the place from where the prize flies.
 */
namespace Game.GameFlow;

/// <summary>The prize jumps out of a chest.</summary>
public sealed class StandardRewardArenaPanel : ARewardArenaPanel
{
    [Inject] readonly IRewardIconsService rewardIconsService = null!;

    StandardArenaGiftBox arenaGiftBox = null!;

    public override string BusinessName => "RewardArena";

    public static StandardRewardArenaPanel Create() => New<StandardRewardArenaPanel>();

    protected override void AddContent(SceneObject place)
    {
        arenaGiftBox = StandardArenaGiftBox.Create(place);
        // A low hop for the landing, a higher one for the opening. The box is made just above, so
        // each box is subscribed to once.
        arenaGiftBox.Landed += () => HopPlayers(16);
        arenaGiftBox.Opened += () => HopPlayers(40);
    }

    protected override void BuildReward() => arenaGiftBox.SetupBox(
        MoneyFormatResolver.Format(Game.RewardValue, CurrencyCode, FormatRequestSource.ArenaPanel),
        rewardIconsService.GetIconForReward(CurrencyCode, BusinessName));

    protected override Task<RectTransform> AnimateAndShowReward() => arenaGiftBox.Open();
}
