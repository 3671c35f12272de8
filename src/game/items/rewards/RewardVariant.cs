namespace Game.Rewards;

/// <summary>Where a reward is shown, which decides how it looks.</summary>
public enum RewardVariant
{
    Reward,
    ExpSmall,
    ResultScreen,
    ClaimableOfferCard,
    ClaimableOfferPanel,
    ClaimableOfferPanelSmall,
    MatchHistory,
    TrophyRoad,
}
