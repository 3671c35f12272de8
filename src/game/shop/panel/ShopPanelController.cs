/*
 * Decides when the shop is loaded and when its view is built anew. Open and the events subscribed
 * in Start lead to RefreshAsync, which fetches the model, or straight to Show, which draws it if
 * something has changed. While the shop is closed, the model still loads but no cards are built.
 */
namespace Game.Shop;

/// <summary>Loads what is for sale and keeps the shop in step with it, and with the player's level.</summary>
public sealed class ShopPanelController(ShopView view, IShopResource shop, IClaimableOffersService offers, IPlayerModel player, CancellationToken ended) : IOnStart
{
    readonly Latest loading = new(ended);
    ShopModel? model;
    (ShopModel? Model, int Level, string Campaigns) displayed;
    /// <summary>
    /// At -1 the first player data, say level 1, differs and starts a load.
    /// </summary>
    int levelSynced = -1;
    bool isOpen;

    public void Start()
    {
        view.TryAgainClicked += () => RefreshAsync().Forget();
        offers.OnOffersChanged += Show;
        ended.Register(() => offers.OnOffersChanged -= Show);
        Mediator.Subscribe<PlayerDataChanged>(_ => FollowLevel(), ended);
        Mediator.Subscribe<LocalizationChanged>(_ => FollowLanguage(), ended);
        Mediator.Subscribe<PriceFormatChanged>(_ => Rebuild(), ended);
        Mediator.Subscribe<UserLoggedOut>(_ => Clear(), ended);
    }

    public void Open()
    {
        isOpen = true;
        Show();
        offers.RefreshOffers().Forget();
        RefreshAsync().Forget();
    }

    public void Close() => isOpen = false;

    // What a new level opens is there before the player comes to the shop.
    void FollowLevel()
    {
        if (player.Level == levelSynced)
            return;
        levelSynced = player.Level;
        RefreshAsync().Forget();
    }

    async Task RefreshAsync()
    {
        var token = loading.Start();
        ShowWhyEmpty();
        try
        {
            var answer = await ShortWait.For(shop.GetShop, token);
            if (token.IsCancellationRequested)
                return;
            // A failed load leaves the earlier model in place. Equal content keeps the old
            // instance, so Show finds no difference and spares the cards.
            if (answer is not { Success: true, Data: { } loaded })
                Debug.LogWarning("Shop failed to load with " + answer.ErrorMessage);
            else if (!loaded.ContentEquals(model))
                model = loaded;
        }
        finally
        {
            // This runs after the early return too. A cancelled load must not stop what may by
            // then be a newer one.
            if (!token.IsCancellationRequested)
                loading.Stop();
        }

        Show();
    }

    // A shop that nobody sees is built when somebody comes.
    void Show()
    {
        var campaigns = offers.GetShopOffers().OrderBy(offer => offer.Presentation.Priority).ToArray();
        var wanted = (model, player.Level, string.Join('\n', campaigns.Select(offer => offer.CardContent)));
        if (isOpen && model is not null && displayed != wanted)
        {
            displayed = wanted;
            view.Show(campaigns, model, player.Level);
        }

        ShowWhyEmpty();
    }

    // The back end names what is for sale.
    void FollowLanguage()
    {
        Rebuild();
        if (isOpen)
            RefreshAsync().Forget();
    }

    void Rebuild()
    {
        // The default holds no model, so it differs from whatever Show wants to draw. If the shop
        // is closed, that lasts until the next Open.
        displayed = default;
        Show();
    }

    /// <summary>
    /// With levelSynced back at -1, the next player's data starts a load even at the same level.
    /// </summary>
    void Clear()
    {
        loading.Stop();
        (model, displayed, levelSynced) = (null, default, -1);
        view.Clean();
    }

    /// <summary>
    /// With a model both are false, so a refresh or a failure never covers a filled shop. Without
    /// one, exactly one is true.
    /// </summary>
    void ShowWhyEmpty() => view.ShowWhyEmpty(isLoading: model is null && loading.IsRunning, hasFailed: model is null && !loading.IsRunning);
}
