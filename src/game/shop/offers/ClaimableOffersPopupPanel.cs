namespace Game.Shop;

/// <summary>Shows an offer over everything else.</summary>
public readonly record struct OpenClaimableOffersPopup(PushMode PushMode, ClaimableOffer Offer) : IScreenSort;

/// <summary>The popup of an offer has gone, whatever closed it.</summary>
public readonly record struct ClaimableOffersPopupClosed : ISystemEvent;

public sealed partial class ClaimableOffersPopupPanel : GenericPopup
{
    [Inject] readonly IClaimableOffersService offers = null!;

    public override string BusinessName => "ClaimableOffers";

    protected override void OnReady()
    {
        OpenOn<OpenClaimableOffersPopup>(message =>
        {
            view.Bind(message.Offer);
            offers.MarkShown(message.Offer).Forget();
        });
        view.Acquired += Close;
        OnBeforeOpen += view.Appear;
        OnAfterClose += () => Mediator.Raise(new ClaimableOffersPopupClosed());
    }
}
