/*
 * Carries an offer from being shown to being the player's. Bind remembers the offer, lets the
 * subclass fill its own parts through Show, makes the rewards anew and starts the countdown;
 * OnFrame locks the button once the end has come. A click runs AcquireAsync, which claims a gift
 * or buys a pack, sends the rewards flying if that worked, and raises Acquired if the offer is the
 * player's or its gate has closed.
 */
namespace Game.Shop;

/// <summary>What the card in the shop and the popup of an offer share: its rewards, its price and the time left, and the way to get it.</summary>
public abstract partial class ClaimableOfferView : Component
{
    [Inject] readonly IClaimableOffersService offers = null!;
    [Inject] readonly IRewardObjectFactory rewardObjectFactory = null!;
    [Inject] readonly IRewardExplosion rewardExplosion = null!;
    [Inject] readonly IShopAnalytics analytics = null!;
    [Inject] readonly IAppTimeService time = null!;

    readonly PlayerCall call = new();
    readonly List<RewardObject> rewards = [];
    ClaimableOffer? offer;
    /// <summary>
    /// Buying does not go through call, so this flag does for it what call.IsRunning does for a
    /// claim: a second click is ignored meanwhile.
    /// </summary>
    bool isBuying;

    /// <summary>The player has it, or it is gone.</summary>
    public event Action? Acquired;

    protected IReadOnlyList<RewardObject> Rewards => rewards;

    public void Bind(ClaimableOffer offer)
    {
        this.offer = offer;
        Show(offer);
        ShowPrice(offer);
        // A view can be bound again, as the popup is for the next day's gift; without this the
        // former rewards would stay in the row.
        ClearRewards();
        var things = offer.Product?.Items ?? [];
        foreach (var (code, quantity) in things)
        {
            var reward = rewardObjectFactory.Create(VariantFor(things.Count), rewardRow.Transform, code, quantity);
            reward.Object.Get<RewardTile>()!.State = offer.Status != OfferStatus.Available ? RewardState.Taken : offer.IsFree ? RewardState.Ready : RewardState.Waiting;
            rewards.Add(reward);
        }

        FitRewards();
        action.Interactable = offer is { Status: OfferStatus.Available, Product: not null };
        countdown.Show(offer.AvailableUntil, TimeLeft);
        // Checked at once, so that an offer that has already ended cannot be clicked before the
        // next frame.
        OnFrame();
    }

    // A gift shows no time, yet it ends.
    protected override void OnFrame()
    {
        // This only locks the button; unlocking is left to the next Bind.
        if (action.Interactable && offer is not null && time.TimeUntilSpecified(offer.AvailableUntil) <= TimeSpan.Zero)
            action.Interactable = false;
    }

    protected abstract void Show(ClaimableOffer offer);

    protected abstract RewardVariant VariantFor(int rewards);

    /// <summary>
    /// The first arm that fits wins, so each shows its two largest units: 1 day 3 hours 20 minutes
    /// gives 1 and 3, 59 seconds give 0 and 59. The end is tested first, which keeps negative times
    /// out of the last arm.
    /// </summary>
    protected virtual string TimeLeft(TimeSpan left) => left switch
    {
        { Ticks: <= 0 } => LocalizationService.Get(LocKeys.Claimable.OfferTimerEnded),
        { Days: > 0 } => LocalizationService.Get(LocKeys.Claimable.OfferTimerDays, left.Days, left.Hours),
        { Hours: > 0 } => LocalizationService.Get(LocKeys.Claimable.OfferTimerHours, left.Hours, left.Minutes),
        _ => LocalizationService.Get(LocKeys.Claimable.OfferTimerMinutes, left.Minutes, left.Seconds),
    };

    async Task AcquireAsync()
    {
        // The offer and its product are held in locals because Bind may put another offer into the
        // field during the awaits below.
        if (offer is not { Product: { } product } wanted || isBuying || call.IsRunning)
            return;
        var (campaign, end) = (wanted.Presentation.CampaignId, wanted.AvailableUntil.ToString("O"));
        if (wanted.IsFree)
            analytics.Track_PopupHitClaim(campaign, wanted.Id, end);
        else
            analytics.Track_PopupHitPurchase(campaign, wanted.Id, end);

        // The rewards set out from here, though the offer may be gone by then.
        var origins = rewards.ConvertAll(reward => RewardExplosionOrigin.From(reward.Image.Transform));
        var (isOurs, isGone) = wanted.IsFree ? await ClaimAsync(wanted) : await BuyAsync(wanted);
        if (isOurs)
        {
            // Item and origin are paired by position, which works because Bind makes one reward
            // per item in the same order.
            foreach (var (item, origin) in product.Items.Zip(origins))
                Fly(item, origin).Forget();
        }

        if (isOurs || isGone)
            Acquired?.Invoke();
    }

    async Task<(bool IsOurs, bool IsGone)> ClaimAsync(ClaimableOffer gift)
    {
        var isGone = false;
        // Only a refusal with this error code marks the gift as gone. After another failure the
        // result is false for both, Acquired is not raised, and the player can try again.
        var answer = await call.Ask(limit => offers.Claim(gift, limit), default, refusal => isGone = refusal.ErrorCodes.Contains((int)ApplicationErrorType.ClaimableOfferGateClosed));
        return (answer.Success, isGone);
    }

    async Task<(bool IsOurs, bool IsGone)> BuyAsync(ClaimableOffer pack)
    {
        isBuying = true;
        // The flag is cleared even if the purchase throws; otherwise the button would ignore every
        // later click.
        try
        {
            return (await offers.Buy(pack), false);
        }
        finally
        {
            isBuying = false;
        }
    }

    Task Fly(ShopBundleItemModel item, RewardExplosionOrigin origin) => item.Code == "XP"
        ? rewardExplosion.TriggerExperienceExplosionOnHeader((uint)item.Quantity, origin)
        : rewardExplosion.TriggerExplosionOnHeader(item.Code, (uint)item.Quantity, origin);

    void ClearRewards()
    {
        foreach (var reward in rewards)
            reward.ReturnToPool();
        rewards.Clear();
    }
}
