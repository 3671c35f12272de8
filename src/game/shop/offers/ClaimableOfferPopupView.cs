/*
 * Fills the popup with an offer and animates its arrival. Bind of the base class calls Show, which
 * sets texts, sizes and picture and leaves the background to load on its own. Appear works on the
 * rewards that Bind has made, so it has to come after it.
 */
namespace Game.Shop;

/// <summary>An offer in its popup: the picture stands on the card, everything below it is one column.</summary>
public sealed partial class ClaimableOfferPopupView : ClaimableOfferView
{
    [Inject] readonly IWebImagesService images = null!;

    readonly Latest loading = new();

    /// <summary>The card grows, its picture lands on it, then the rewards pop up one by one.</summary>
    public void Appear()
    {
        // In seconds: the picture starts at 0.12 and has its full size at 0.42, while the rewards
        // start at 0.4, 0.46, 0.52 and so on.
        const float CardStands = 0.4f;
        Pop(picture.Transform, CardStands - 0.28f);
        foreach (var (i, reward) in Rewards.Index())
            Pop(reward.Transform, CardStands + 0.06f * i);
    }

    protected override void Show(ClaimableOffer offer)
    {
        var look = offer.Presentation;
        back.Sprite = Boxes.Offer(look.Colors.Name, look.Colors.Gradient);
        title.Text = look.PopupTitle;
        text.Text = offer.IsFree ? look.PopupText : "";
        day.Text.Text = LocalizationService.Get(LocKeys.Claimable.OfferDay, look.DaySlot);
        day.Object.IsActive = offer.IsFree && look.IsMultiDay;
        time.Object.IsActive = !offer.IsFree;
        foreach (var label in new[] { title, text })
            label.Object.IsActive = label.Text.Length > 0;
        var things = offer.Product?.Items.Count ?? 0;
        // One thing makes the tray 464 wide, two 740; three would need 1016 and are held at 860.
        // The lower tray goes with the small variant, so the limit of 3 has to match the one in
        // VariantFor.
        tray.PreferredSize = new(Math.Min(Inside, 188 + 276 * things), things > 3 ? 240 : 312);
        button.MinSize = new(offer.IsFree ? 680 : 420, 168);
        picture.Show(new(look.PopupPicture), FallbackCategory.ShopItem);
        ShowBackground(look.Background).Forget();
    }

    protected override RewardVariant VariantFor(int rewards) => rewards > 3 ? RewardVariant.ClaimableOfferPanelSmall : RewardVariant.ClaimableOfferPanel;

    protected override string TimeLeft(TimeSpan left) => $"{LocalizationService.Get(LocKeys.Claimable.OfferTimerPrefix)} {base.TimeLeft(left)}";

    // Nothing stands in for it: the colours are enough.
    async Task ShowBackground(string? address)
    {
        // Showing another offer starts a new load, and the check after the await keeps a late
        // picture of the former offer off the new one.
        var token = loading.Start();
        background.Enabled = false;
        if (await images.GetSpriteAsync(address, token) is not { } sprite || token.IsCancellationRequested)
            return;
        (background.Sprite, background.Enabled) = (Boxes.Covering(address!, sprite), true);
    }

    static void Pop(RectTransform thing, float delay)
    {
        // A tween still running from an earlier opening would go on writing the scale that is set
        // to zero here.
        Tween.StopAll(thing);
        thing.LocalScale = Vector3.Zero;
        thing.ScaleTo(1, 0.3f, new() { Delay = delay, Ease = Ease.OutBack });
    }
}
