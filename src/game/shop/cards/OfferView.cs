/*
 * Fills a shop card with one pack's texts, price, countdown, picture and rewards, and runs the
 * purchase of that pack. SetUp stores the pack that PurchaseAsync later buys, so a purchase before
 * the first SetUp does nothing. Both share the pack field: after its wait, a purchase compares it
 * with the pack it sold and skips the reward effect if the card now holds another.
 */
namespace Game.Shop;

/// <summary>The card of a pack, which it sells. Pooled; every set-up fills it anew.</summary>
public sealed partial class OfferView : Component
{
    [Inject] readonly IRewardObjectFactory rewardObjectFactory = null!;
    [Inject] readonly IRewardExplosion rewardExplosion = null!;
    [Inject] readonly IPurchaseFlowService purchaseFlow = null!;

    readonly List<RewardObject> rewards = [];
    ShopBundleModel? pack;
    bool isSelling;

    /// <summary>The section that it stands in.</summary>
    public StoreItemType Kind { get; private set; }

    public void SetUp(StoreItemType kind, ShopBundleModel pack)
    {
        (Kind, this.pack) = (kind, pack);
        var price = pack.PriceSettings;
        ShowTitle(pack.Title ?? "");
        if (pack.IsPgwDeposit)
            ShowPrice(LocalizationService.Get(LocKeys.Shop.Deposit), null, null);
        else
            ShowPrice(price.Text, price.TextBeforeDiscount, price.TextOfDiscount);
        ShowText(pack.Description ?? "", hasEnd: pack.EndDate is not null);
        if (pack.EndDate is { } end)
            timeText.Object.Get<Countdown>()!.Show(end, TimeLeft);
        picture.Show(pack.Image, pack.FallbackPicture(kind));

        // The rewards of the former pack must go back first, or they would stay in the list beside
        // the new ones.
        ClearRewards();
        foreach (var (i, item) in pack.Items.Index())
            rewards.Add(rewardObjectFactory.Create(RewardVariant.Reward, RewardHolder(i), item.Code, item.Quantity));
        FitRewards();
    }

    async Task PurchaseAsync()
    {
        if (pack is null || isSelling)
            return;
        isSelling = motion.IsBusy = true;
        try
        {
            // The field can change during the await, so the sold pack is kept here for the
            // comparison and the effect.
            var sold = pack;
            var result = await purchaseFlow.Purchase(sold);
            // The shop may have been filled anew meanwhile.
            if (result.Result != PurchaseResult.Success || pack != sold)
                return;
            foreach (var (code, quantity) in sold.Items)
                rewardExplosion.TriggerExplosionOnHeader(code, (uint)quantity, picture.Image.Transform).Forget();
        }
        finally
        {
            // Runs after success, early return and exception alike; otherwise one failed purchase
            // would leave the card refusing all later ones.
            isSelling = motion.IsBusy = false;
        }
    }

    void ClearRewards()
    {
        foreach (var reward in rewards)
            reward.ReturnToPool();
        rewards.Clear();
    }

    /// <summary>
    /// The first match wins: 1 day, 3 hours and 20 minutes passes 1 and 3 to the days text and
    /// drops the minutes.
    /// </summary>
    static string TimeLeft(TimeSpan left) => left switch
    {
        { Ticks: <= 0 } => LocalizationService.Get(LocKeys.Shop.TimeLeftEnded),
        { Days: > 0 } => LocalizationService.Get(LocKeys.Shop.TimeLeftDays, left.Days, left.Hours),
        { Hours: > 0 } => LocalizationService.Get(LocKeys.Shop.TimeLeftHours, left.Hours, left.Minutes),
        _ => LocalizationService.Get(LocKeys.Shop.TimeLeftMinutes, left.Minutes, left.Seconds),
    };
}
