/*
 * Shows one claimable offer as a round button with a picture and a countdown, and opens the offers
 * popup when tapped. Create builds the parts once and wires the tap to Open; Bind must follow
 * before a tap, because Open reads the offer stored there. ShowEnded switches between the running
 * and the ended look.
 */
namespace Game.Shop;

/// <summary>An offer above the games: a picture and the time left. A tap opens it.</summary>
public sealed class ClaimableOfferBubble : Component
{
    public static readonly Template<ClaimableOfferBubble> Template = new("Bubble", Create);

    [Inject] readonly IShopAnalytics analytics = null!;

    ClaimableOffer offer = null!;
    Image ring = null!;
    RemotePicture picture = null!;
    Label time = null!;

    public void Bind(ClaimableOffer offer)
    {
        this.offer = offer;
        // Clears an ended look left by an earlier offer. It stands before the countdown's start,
        // so it cannot undo an ended look set by the countdown's callback.
        ShowEnded(false);
        // Without an address the picture is switched off, so that an earlier offer's picture does
        // not remain.
        picture.Object.IsActive = offer.Presentation.BubblePicture is not null;
        if (offer.Presentation.BubblePicture is { } address)
            picture.Show(new(address), FallbackCategory.ShopItem);
        time.Object.Get<Countdown>()!.Show(offer.AvailableUntil, TimeLeft, () => ShowEnded(true));
    }

    static ClaimableOfferBubble Create()
    {
        var bubble = new SceneObject("Bubble").Add<ClaimableOfferBubble>().Sized(168, 168);
        bubble.ring = bubble.Object.Add<Image>();
        bubble.Object.Add<Button>().Clicked += bubble.Open;
        bubble.Object.Add<ButtonSound>();
        bubble.Object.Add<AnimatedButton>();
        bubble.picture = RemotePicture.Create(bubble.Object).At(0, 0, 108, 108, Alignment.MiddleCenter);
        var plate = Build.Box(bubble.Object, Boxes.Flat(Palette.Ink), "Time left").At(0, -26, 150, 52, Alignment.LowerCenter);
        bubble.time = Build.Text(plate.Object, "", TextStyles.Black(31)).Fill(8, 0, 8);
        // Bind fetches this component from the label without a null check, so it has to be added
        // here.
        bubble.time.Object.Add<Countdown>();
        return bubble;
    }

    /// <summary>
    /// Sets ring, picture and text in both directions, so a bubble can return from ended to
    /// running; a part changed for one state needs its value for the other.
    /// </summary>
    void ShowEnded(bool hasEnded)
    {
        ring.Sprite = Boxes.Bubble(hasEnded);
        picture.Image.Color = Palette.White.WithAlpha(hasEnded ? 0.45f : 1);
        time.Style = TextStyles.Black(31).In(hasEnded ? Palette.Idle : Palette.White);
    }

    void Open()
    {
        // "O" is the round-trip format, which keeps the offset and does not vary with the culture.
        analytics.Track_TopOfferOpen(offer.Presentation.CampaignId, offer.Id, offer.AvailableUntil.ToString("O"), offer.IsFree);
        Mediator.Raise(new OpenClaimableOffersPopup(PushMode.InFront, offer));
    }

    /// <summary>
    /// Zero or less is tested first, so an expired time never reaches the unit texts; after that
    /// the largest unit wins, and 2 hours 5 minutes 9 seconds shows 2 and 5.
    /// </summary>
    static string TimeLeft(TimeSpan left) => left switch
    {
        { Ticks: <= 0 } => LocalizationService.Get(LocKeys.Claimable.OfferTimerEnded),
        { Days: > 0 } => LocalizationService.Get(LocKeys.Claimable.BubbleTimerDays, left.Days, left.Hours),
        { Hours: > 0 } => LocalizationService.Get(LocKeys.Claimable.BubbleTimerHours, left.Hours, left.Minutes),
        _ => LocalizationService.Get(LocKeys.Claimable.BubbleTimerMinutes, left.Minutes, left.Seconds),
    };
}
