using Newtonsoft.Json;

namespace Game.Shop;

/// <summary>The player's present offers, for every place that shows them.</summary>
public interface IClaimableOffersService
{
    event Action? OnOffersChanged;

    /// <summary>Keeps what it has when the back end does not answer.</summary>
    Task RefreshOffers();

    /// <summary>Those that open by themselves.</summary>
    IReadOnlyList<ClaimableOffer> GetPopupEligibleOffers();

    /// <summary>Those above the games. A gift that comes anew on several days stays there when it is taken.</summary>
    IReadOnlyList<ClaimableOffer> GetBubbleOffers();

    IReadOnlyList<ClaimableOffer> GetShopOffers();

    /// <summary>The player has it before him.</summary>
    Task MarkShown(ClaimableOffer offer);

    /// <summary>Takes a gift. Whatever becomes of it, balance, bag and offers are right afterwards.</summary>
    Task<Response<StatusResponseDto>> Claim(ClaimableOffer offer, CancellationToken token = default);

    /// <summary>True when it is paid.</summary>
    Task<bool> Buy(ClaimableOffer offer);
}

public sealed class ClaimableOffersService(
    IClaimableOffersResource resource,
    IPurchaseFlowService purchaseFlow,
    IPlayerManager playerManager,
    IPlayerSocketService playerSocket,
    IAppTimeService appTime,
    CancellationToken ended) : IClaimableOffersService, IOnStart
{
    // The back end's clock may be a little behind.
    static readonly TimeSpan EndsForSure = TimeSpan.FromSeconds(-2);

    readonly Latest loading = new(ended), next = new(ended);
    List<ClaimableOffer> offers = [];

    public event Action? OnOffersChanged;

    public void Start()
    {
        playerSocket.On(SocketEventNames.ClaimableOfferAvailable, OnPushed);
        playerSocket.Connected += OnConnected;
        ended.Register(() =>
        {
            playerSocket.Off(SocketEventNames.ClaimableOfferAvailable, OnPushed);
            playerSocket.Connected -= OnConnected;
        });
        // The next player has offers of his own.
        Mediator.Subscribe<UserLoggedOut>(_ =>
        {
            loading.Stop();
            Replace([]);
        }, ended);
        // The back end words them in the player's language.
        Mediator.Subscribe<LocalizationChanged>(_ =>
        {
            if (loading.IsRunning || offers.Count > 0)
                RefreshOffers().Forget();
        }, ended);
    }

    public async Task RefreshOffers()
    {
        var token = loading.Start();
        try
        {
            var answer = await ShortWait.For(resource.GetOffers, token);
            if (token.IsCancellationRequested)
                return;
            if (answer is { Success: true, Data: { } loaded })
                Replace([.. loaded]);
            else
                Debug.LogWarning("[ClaimableOffers] GetOffers failed: " + answer.ErrorMessage);
        }
        catch (OperationCanceledException)
        {
            // A newer list is on its way.
        }
    }

    public IReadOnlyList<ClaimableOffer> GetPopupEligibleOffers() =>
        Where(offer => offer is { Status: OfferStatus.Available, Presentation.PopupOnFirstDailyOpen: true } && (offer.OfferedAt is null || offer.Presentation.NeedsReshowToday));

    public IReadOnlyList<ClaimableOffer> GetBubbleOffers() =>
        Where(offer => offer.Presentation.ShowAsPopup && (offer.Status == OfferStatus.Available || offer.Presentation.IsMultiDay));

    public IReadOnlyList<ClaimableOffer> GetShopOffers() => Where(offer => offer is { Status: OfferStatus.Available, Presentation.ShowInShop: true });

    public async Task MarkShown(ClaimableOffer offer)
    {
        var answer = await ShortWait.For(limit => resource.MarkShown(offer.Id, limit), ended);
        if (answer.Success)
            Change(offer.Id, shown => shown with { OfferedAt = answer.Data });
        else
            Debug.LogWarning($"[ClaimableOffers] MarkShown({offer.Id}) failed: {answer.ErrorMessage}");
    }

    public async Task<Response<StatusResponseDto>> Claim(ClaimableOffer offer, CancellationToken token)
    {
        var answer = await resource.Claim(offer.Id, offer.ItemId, token);
        // Refused as taken, it may be that the answer to the first try was lost: then it is the player's.
        if (!answer.Success && !answer.ErrorCodes.Contains((int)ApplicationErrorType.ClaimableOfferGateClosed))
            return answer;
        if (answer.Success)
            Change(offer.Id, taken => taken with { Status = OfferStatus.Claimed });
        OnOffersChanged?.Invoke();
        RefreshOffers().Forget();
        RefreshWallet().Forget();
        return answer;
    }

    public async Task<bool> Buy(ClaimableOffer offer)
    {
        var result = await purchaseFlow.Purchase(offer.Product!, offer.Id);
        var isPaid = result.Result == PurchaseResult.Success;
        if (isPaid)
        {
            // Before the list says so: it may fail to load.
            Change(offer.Id, bought => bought with { Status = OfferStatus.Purchased });
            OnOffersChanged?.Invoke();
            Mediator.Raise(new InventoryUpdated());
        }

        RefreshOffers().Forget();
        return isPaid;
    }

    async Task RefreshWallet()
    {
        await playerManager.RefreshBalanceModel();
        Mediator.Raise(new InventoryUpdated());
    }

    void OnConnected() => RefreshOffers().Forget();

    void OnPushed(string? payload)
    {
        try
        {
            var pushed = ClaimableOffersResource.Read(Json.Read<OffersDto>(payload));
            if (pushed.Count == 0)
                return;
            var merged = offers.ToList();
            foreach (var offer in pushed)
            {
                if (merged.FindIndex(known => known.Id == offer.Id) is >= 0 and var place)
                    merged[place] = offer;
                else
                    merged.Add(offer);
            }

            Replace(merged);
        }
        catch (JsonException failure)
        {
            Debug.LogError("[ClaimableOffers] failed to parse claimableOfferAvailable payload: " + failure.Message);
        }
    }

    void Replace(List<ClaimableOffer> others)
    {
        offers = others;
        OnOffersChanged?.Invoke();
        RefreshAfterNextEndAsync().Forget();
    }

    // What ends may make way for something new: a gift for that of the next day.
    async Task RefreshAfterNextEndAsync()
    {
        var token = next.Start();
        var ends = offers.Select(offer => offer.AvailableUntil).Where(end => appTime.TimeUntilSpecified(end) > EndsForSure).ToArray();
        if (ends.Length == 0)
            return;
        var end = ends.Min();
        await Wait.Until(() => appTime.TimeUntilSpecified(end) <= EndsForSure, token);
        await RefreshOffers();
    }

    void Change(string id, Func<ClaimableOffer, ClaimableOffer> change) => offers = [.. offers.Select(offer => offer.Id == id ? change(offer) : offer)];

    IReadOnlyList<ClaimableOffer> Where(Func<ClaimableOffer, bool> condition) =>
        [.. offers.Where(offer => condition(offer) && appTime.TimeUntilSpecified(offer.AvailableUntil) > TimeSpan.Zero)];
}
