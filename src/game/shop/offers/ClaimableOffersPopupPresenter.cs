namespace Game.Shop;

/// <summary>Opens the offers that show themselves, one after the other: at home, never over a match or during a tutorial.</summary>
public sealed class ClaimableOffersPopupPresenter(
    IClaimableOffersService service, ITutorialController tutorial, INavigationManager navigationManager, CancellationToken ended) : IOnStart
{
    readonly HashSet<string> shownThisSession = [];
    bool presenting;

    public void Start()
    {
        Mediator.Subscribe<ClaimableOffersPopupClosed>(_ =>
        {
            if (!presenting)
                return;
            presenting = false;
            PresentNext();
        }, ended);
        Mediator.Subscribe<UserLoggedOut>(_ => shownThisSession.Clear(), ended);
    }

    public async Task PresentEligible(CancellationToken token)
    {
        await Wait.Until(() => !tutorial.IsTutorialRunning, token);
        PresentNext();
    }

    void PresentNext()
    {
        // A list that comes when the player has gone on waits until he is back.
        if (presenting || navigationManager.Top is not MenuRotator)
            return;
        var next = service.GetPopupEligibleOffers().Where(offer => !shownThisSession.Contains(offer.Id))
            .OrderBy(offer => offer.Presentation.Priority).ThenByDescending(offer => offer.AvailableFrom).FirstOrDefault();
        if (next is null)
            return;
        presenting = true;
        shownThisSession.Add(next.Id);
        Mediator.Raise(new OpenClaimableOffersPopup(PushMode.InFront, next));
    }
}
