namespace Game.Shop;

/// <summary>Shows an offer over everything else.</summary>
public readonly record struct OpenClaimableOffersPopup(PushMode PushMode, ClaimableOffer Offer) : IScreenSort;

/// <summary>The popup of an offer has gone, whatever closed it.</summary>
public readonly record struct ClaimableOffersPopupClosed : ISystemEvent;

public sealed partial class ClaimableOffersPopupPanel : GenericPopup
{
    [Inject] readonly IClaimableOffersService offers = null!;
    [Inject] readonly IAppTimeService time = null!;

    ClaimableOffer? shown;

    public override string BusinessName => "ClaimableOffers";

    protected override void OnReady()
    {
        OpenOn<OpenClaimableOffersPopup>(message => Show(message.Offer));
        offers.OnOffersChanged += GoOnToNextDay;
        Object.Destroyed.Register(() => offers.OnOffersChanged -= GoOnToNextDay);
        view.Acquired += Close;
        OnBeforeOpen += view.Appear;
        OnAfterClose += () => Mediator.Raise(new ClaimableOffersPopupClosed());
    }

    void Show(ClaimableOffer offer)
    {
        shown = offer;
        view.Bind(offer);
        offers.MarkShown(offer).Forget();
    }

    // Whoever looks at a gift at midnight has the next one before him.
    void GoOnToNextDay()
    {
        if (IsOpen && shown is { Presentation.IsMultiDay: true } old && time.TimeUntilSpecified(old.AvailableUntil) <= TimeSpan.Zero
            && offers.GetBubbleOffers().FirstOrDefault(offer => offer.Presentation.CampaignId == old.Presentation.CampaignId) is { } next)
            Show(next);
    }
}
