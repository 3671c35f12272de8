/*
 * Fills the results view with the players and rewards of one match and sends the rewards to the
 * header. ResultsPanel calls CreateAvatars and BuildRewardSection before the screen opens, then
 * SetWinHeadline, and PlayRewardEffects last, which uses the prize and extras stored by
 * BuildRewardSection. Avatars and extras come from pools and stay in the two lists until they are
 * given back. Each build clears its own list first, so a new match can be shown over an old one.
 */
namespace Game.Match;

/// <summary>Who has won, and what the player takes home.</summary>
public sealed partial class ResultsPanelView : Component
{
    static readonly Template<ResultsAvatar> winnerTemplate = new("Winner", ResultsAvatar.CreateWinner), loserTemplate = new("Loser", ResultsAvatar.CreateLoser);

    [Inject] readonly IRewardIconsService rewardIconsService = null!;
    [Inject] readonly IRewardExplosion rewardExplosion = null!;
    [Inject] readonly IRewardObjectFactory rewardObjectFactory = null!;
    [Inject] readonly IItemsModel itemsModel = null!;

    readonly List<ResultsAvatar> avatars = [];
    readonly List<RewardObject> extras = [];
    /// <summary>
    /// Kept for PlayRewardEffects. ClearRewards leaves it alone; the next BuildRewardSection
    /// overwrites it, also with null.
    /// </summary>
    RewardData? finalReward;

    public XpProgressBar Experience { get; private set; } = null!;

    /// <summary>From the middle to the sides; whoever has the winning score stands higher. There is room for three.</summary>
    public void CreateAvatars(IReadOnlyList<LobbyPlayer> players, int winningScore, string? localPlayerId)
    {
        ClearAvatars();
        PlaceFor(players.Count);
        // A winning score of int.MaxValue means that the winner is unknown: the light stays off
        // and everyone gets the loser's avatar. With 30 to reach, scores of 30, 30 and 10 give two
        // winners.
        light.Enabled = players.Any(player => player.CurrentScore >= winningScore);
        var opponents = 0;
        foreach (var (i, player) in players.Take(avatarLocations.Length).Index())
        {
            var isLocalPlayer = player.PlayerModel.PlayerId == localPlayerId;
            var avatar = PoolManager.InstantiatePooledObject(player.CurrentScore < winningScore ? loserTemplate : winnerTemplate, avatarLocations[i]);
            // The local player gets 0 and the others count up from 1, so opponent, local player,
            // opponent become 1, 0, 2.
            avatar.Setup(player, isLocalPlayer, isLocalPlayer ? 0 : ++opponents, i);
            avatars.Add(avatar);
        }
    }

    public void SetWinHeadline(bool isUserWinner)
    {
        // Fades in after a defeat too; whether it is seen depends on Enabled, set in
        // CreateAvatars.
        light.FadeTo(0.8f, 0.4f);
        if (isUserWinner)
            PlayWin();
        else
            PlayLose();
    }

    public void BuildRewardSection(RewardData? reward, int experience, IReadOnlyList<RewardData>? extraRewards = null)
    {
        ClearRewards();
        finalReward = reward;
        foreach (var extra in extraRewards ?? [])
            extras.Add(rewardObjectFactory.Create(RewardVariant.ResultScreen, extraSection, extra.RewardCode, extra.RewardAmount));
        // No experience makes no object, so a player without prize and extras gets the text for no
        // rewards.
        if (experience > 0)
            extras.Add(rewardObjectFactory.Create(RewardVariant.ExpSmall, extraSection, new RewardData("", experience, rewardIconsService.GetExperienceSprite(), isExperience: true)));
        // The list was emptied above and holds new entries only, so each text gets its plus once:
        // "50" becomes "+50".
        foreach (var extra in extras)
            extra.Text.Text = "+" + extra.Text.Text;

        ShowSections(reward is not null, extras.Count > 0);
        if (reward is null)
            return;
        mainRewardImage.Sprite = rewardIconsService.GetSpriteForRewardResultScreen(reward.RewardCode);
        // An item without a name is shown by its code.
        ShowMainReward(AmountOf(reward, reward.RewardAmount), itemsModel.GetName(reward.RewardCode) ?? reward.RewardCode);
    }

    /// <summary>Everything flies to its counter in the header.</summary>
    public void PlayRewardEffects()
    {
        if (finalReward is { } prize)
        {
            BeatMainReward();
            rewardExplosion.TriggerExplosionOnHeader(prize.RewardCode, (uint)prize.RewardAmount, mainRewardImage.Transform).Forget();
        }

        // All extras start together, each from its own picture, and nobody waits for their
        // arrival.
        foreach (var extra in extras)
        {
            var (code, amount) = (extra.RewardData!.Code, extra.RewardData.Amount);
            (extra.IsExperience
                ? rewardExplosion.TriggerExperienceExplosionOnHeader(amount, extra.Image.Transform)
                : rewardExplosion.TriggerExplosionOnHeader(code, amount, extra.Image.Transform)).Forget();
        }
    }

    public void ClearAvatars()
    {
        // Returned and then forgotten, so that a second call cannot give the same avatar back
        // twice.
        avatars.ForEach(PoolManager.Return);
        avatars.Clear();
    }

    /// <summary>
    /// Runs when the screen has closed and again before the next rewards are built; on an empty
    /// list it does nothing.
    /// </summary>
    public void ClearRewards()
    {
        extras.ForEach(extra => extra.ReturnToPool());
        extras.Clear();
    }

    static string AmountOf(RewardData reward, int amount) => MoneyFormatResolver.Format(amount, reward.RewardCode, FormatRequestSource.FinalReward);
}
