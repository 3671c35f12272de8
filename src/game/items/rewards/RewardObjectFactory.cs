/*
 * Lends out pooled rewards. One static table holds a template for each variant, and a template
 * builds its reward through RewardObject.Create. Both overloads end in the one that takes
 * RewardData, which fetches an object, fills it and ties it to its way back.
 */
namespace Game.Rewards;

/// <summary>Lends rewards to screens, which give them back with <see cref="RewardObject.ReturnToPool"/>.</summary>
public interface IRewardObjectFactory
{
    /// <summary>With the item's picture for the screen that the parent stands on.</summary>
    RewardObject Create(RewardVariant variant, RectTransform parent, string code, int amount);

    RewardObject Create(RewardVariant variant, RectTransform parent, RewardData data);
}

public sealed class RewardObjectFactory(IRewardIconsService rewardIconsService) : IRewardObjectFactory
{
    static readonly Dictionary<RewardVariant, Template<RewardObject>> templates =
        Enum.GetValues<RewardVariant>().ToDictionary(variant => variant, variant => new Template<RewardObject>($"{variant}", () => RewardObject.Create(variant)));

    /// <summary>
    /// The icon depends on the reward's code and on the popup around the parent, so the parent must
    /// already stand in its screen.
    /// </summary>
    public RewardObject Create(RewardVariant variant, RectTransform parent, string code, int amount) =>
        Create(variant, parent, new RewardData(code, amount, rewardIconsService.GetIconForReward(code, PopupContext.GetBusinessName(parent))));

    public RewardObject Create(RewardVariant variant, RectTransform parent, RewardData data)
    {
        var reward = PoolManager.InstantiatePooledObject(templates[variant], parent);
        reward.Setup(data);
        // Assigned, not added: a reward that is lent again keeps a single way back.
        reward.PoolReturn = () => PoolManager.Return(reward);
        return reward;
    }
}
