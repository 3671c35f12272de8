/*
 * Builds the pieces that every offer view needs but places for itself, and writes price and scale
 * into them. Each Add method keeps what it makes in fields, and Bind uses those fields without a
 * null check, so a view has to call all four before it is bound. ShowPrice and FitRewards run
 * inside Bind, the latter once the rewards are in the row.
 */
namespace Game.Shop;

public abstract partial class ClaimableOfferView
{
    Button action = null!;
    Label actionText = null!, priceBefore = null!;
    Countdown countdown = null!;
    LayoutGroup rewardRow = null!, discountRow = null!;
    Tag discount = null!;
    float rewardRoom;

    /// <param name="room">The width for the rewards; more of them stand closer and smaller.</param>
    protected LayoutGroup AddRewards(SceneObject parent, float gap, float room, Alignment alignment)
    {
        rewardRoom = room;
        rewardRow = Build.Row(parent, gap, alignment);
        // The row leaves the rewards at their own size; FitRewards then scales the row as a whole.
        rewardRow.SizesChildren = Axes.None;
        return rewardRow;
    }

    protected Button AddAction(SceneObject parent, float height, float text)
    {
        action = Build.Button(parent, "", Tone.Green, new ButtonSize(height, 44, 30, text));
        action.Clicked += () => AcquireAsync().Forget();
        actionText = action.Object.InChildren<Label>()!;
        return action;
    }

    protected Tag AddTime(SceneObject parent, float height)
    {
        var chip = Build.Chip(parent, "clock", "", height);
        countdown = chip.Text.Object.Add<Countdown>();
        return chip;
    }

    /// <summary>What it cost before, and how much less it is now.</summary>
    protected LayoutGroup AddDiscount(SceneObject parent, float size, float badge, float gap)
    {
        discountRow = Build.Row(parent, gap);
        priceBefore = Build.Struck(discountRow.Object, size);
        discount = Build.Badge(discountRow.Object, "", Tone.Gold, badge);
        discount.Transform.LocalAngles = new(0, 0, -7);
        return discountRow;
    }

    void ShowPrice(ClaimableOffer offer)
    {
        // A gift, an offer already taken or one without a product leaves the price null. The lines
        // below then fall back to a label chosen by status, with no former price and no badge.
        var price = offer is { Status: OfferStatus.Available, IsFree: false } ? offer.Product?.PriceSettings : null;
        actionText.Text = price?.Text ?? LocalizationService.Get(offer.Status switch
        {
            OfferStatus.Claimed => LocKeys.Claimable.OfferClaimed,
            OfferStatus.Purchased => LocKeys.Claimable.OfferPurchased,
            _ => LocKeys.Claimable.OfferClaim,
        });
        priceBefore.Text = price?.TextBeforeDiscount ?? "";
        priceBefore.Object.IsActive = priceBefore.Text.Length > 0;
        discount.Text.Text = $"-{price?.DiscountPercent}%";
        // Null is not greater than 0, so without a price the badge with its bare "-%" stays
        // hidden; 25 shows as "-25%".
        discount.Object.IsActive = price?.DiscountPercent > 0;
        discountRow.Object.IsActive = priceBefore.Object.IsActive || discount.Object.IsActive;
    }

    void FitRewards()
    {
        // With a room of 560 a row of 700 is scaled to 0.8. Min keeps a narrower row at 1, and
        // also an empty one of width 0, where the division gives infinity.
        var scale = Math.Min(1, rewardRoom / Layout.PreferredSize(rewardRow.Transform).X);
        rewardRow.Transform.LocalScale = new(scale, scale, 1);
    }
}
