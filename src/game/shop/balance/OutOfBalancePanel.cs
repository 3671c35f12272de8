/*
 * Answers an OpenOutOfBalancePanel message by fetching packs for the game and its stake, filling
 * the cards and opening the panel. Select keeps the chosen card, which BuyAsync then buys. The
 * panel opens only when there is at least one pack.
 */
namespace Game.Shop;

/// <summary>Helps a player who lacks the money for a game: a few packs, one of them chosen.</summary>
public sealed partial class OutOfBalancePanel : GenericPopup
{
    const int MaxOffersToShow = 3, DefaultSelectionIndex = 1;

    [Inject] readonly IShopResource shop = null!;
    [Inject] readonly IPurchaseFlowService purchaseFlow = null!;
    [Inject] readonly IRewardExplosion rewardExplosion = null!;

    readonly PlayerCall call = new();
    OutOfBalanceItem? selected;
    bool isBuying;

    public override string BusinessName => "OutOfBalance";

    protected override void OnReady()
    {
        this.Listen<OpenOutOfBalancePanel>(message => ShowAsync(message).Forget());
        purchaseButton.Clicked += () => BuyAsync().Forget();
    }

    async Task ShowAsync(OpenOutOfBalancePanel message)
    {
        // Whatever goes wrong, what counts for the player is why he cannot play.
        var answer = await call.Ask(limit => shop.GetOutOfBalanceOptions(message.Model.GameConfigId, message.Model.Stake, limit), Object.Destroyed, _ => true);
        // A successful answer with an empty list counts as a failure too. The player is then told
        // about the balance, unless the answer is marked as a handled error.
        if (answer is not { Success: true, Data.Options: { Count: > 0 } options })
        {
            if (!answer.HandledError)
                Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Balance.NotEnoughBalance)));
            return;
        }

        SetUpItems([.. options.Take(MaxOffersToShow)]);
        await OpenAsync(message.PushMode);
    }

    void SetUpItems(IReadOnlyList<ShopBundleModel> packs)
    {
        foreach (var (i, item) in items.Index())
        {
            item.Object.IsActive = i < packs.Count;
            if (i < packs.Count)
                item.SetUp(packs[i]);
        }

        // Hidden cards keep the pack of an earlier showing, hence the test for IsActive. With
        // nothing recommended, three packs give index 1 and a single pack gives Min(0, 1) = 0. An
        // empty list would give -1, which ShowAsync rules out.
        Select(items.FirstOrDefault(item => item.Object.IsActive && item.Pack.Recommended) ?? items[Math.Min(packs.Count - 1, DefaultSelectionIndex)]);
    }

    void Select(OutOfBalanceItem chosen)
    {
        selected = chosen;
        foreach (var item in items)
            item.SetSelected(item == chosen);
    }

    async Task BuyAsync()
    {
        // The card is held in a local, so choosing another one during the purchase does not change
        // whose rewards are shown. The flag is set before the first await, which makes further
        // taps do nothing until the purchase ends.
        if (isBuying || selected is not { } item)
            return;
        isBuying = true;
        try
        {
            if ((await purchaseFlow.Purchase(item.Pack)).Result != PurchaseResult.Success)
                return;
            // The origin is taken while the card is still open. The explosions are not awaited, so
            // the panel closes without waiting for them.
            var origin = RewardExplosionOrigin.From(item.PictureRect);
            foreach (var (code, quantity) in item.Pack.Items)
                rewardExplosion.TriggerExplosionOnHeader(code, (uint)quantity, origin).Forget();
            Close();
        }
        finally
        {
            // Also reached after a failed purchase or an exception, so the player can try again.
            isBuying = false;
        }
    }
}
