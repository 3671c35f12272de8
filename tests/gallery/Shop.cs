/// <summary>What can be bought, and who is offered it.</summary>
static class Shop
{
    /// <summary>
    /// The first offer is given no price and has hours to run; the second costs 500 and holds three
    /// kinds of items.
    /// </summary>
    public static void Campaigns(SceneObject page) => Open(page, StoreItemType.Offer, backEnd => backEnd.Offers(
        SampleBackEnd.Offer("gift", "Free gems", "gift", hours: 5.7, items: ("GEMS", 7500)),
        SampleBackEnd.Offer("weekend", "Weekend pack", "crown", 500, colors: "gold", items: [("CASH", 500), ("GEMS", 40000), ("TIME_OFF", 2)])));

    public static void Offers(SceneObject page) => Open(page, StoreItemType.Offer);

    public static void Bundles(SceneObject page)
    {
        Open(page, StoreItemType.Offer);
        // Turns the wheel over the middle of the screen, 1.2 seconds in, when the shop is there to
        // scroll from the offers to what lies below.
        Tween.After(1.2f, () => TestInput.Wheel(Application.ScreenSize / 2, new(0, -4)));
    }

    public static void Deposit(SceneObject page) => Open(page, StoreItemType.Deposit);

    public static void Boosters(SceneObject page) => Open(page, StoreItemType.Booster);

    public static void Locked(SceneObject page) => Open(page, StoreItemType.Booster, backEnd => backEnd.Shop(boostersAt: 20));

    public static void Described(SceneObject page) => Open(page, StoreItemType.Deposit, backEnd => backEnd.Shop(text: "All you need to begin"));

    public static void NoOffers(SceneObject page) => Open(page, StoreItemType.Offer, backEnd => backEnd.Shop(hasOffers: false));

    /// <summary>
    /// The request for the shop gets no answer, so the page stays as it is while waiting.
    /// </summary>
    public static void Loading(SceneObject page) => Open(page, StoreItemType.Offer, backEnd => backEnd.Hangs("GET /api/shop"));

    public static void Failed(SceneObject page) => Open(page, StoreItemType.Offer, backEnd => backEnd.Refuses("GET /api/shop", ApplicationErrorType.Unknown));

    public static void BoostersInfo(SceneObject page)
    {
        Open(page, StoreItemType.Booster);
        Tween.After(1.2f, () => Mediator.Raise(new OpenBoostersInfo()));
    }

    public static void OutOfBalance(SceneObject page) => Lacks(page, 3, null);

    /// <summary>
    /// Differs from OutOfBalance only in the recommended pack, which is 2 here and null there.
    /// </summary>
    public static void OutOfBalanceOther(SceneObject page) => Lacks(page, 3, 2);

    public static void OutOfBalanceOne(SceneObject page) => Lacks(page, 1, null);

    public static void OutOfBalanceLess(SceneObject page) => Lacks(page, 3, null, discounted: 1);

    /// <summary>
    /// Starts from the arena page instead of Open, because the panel is raised over the arena and
    /// not in the shop.
    /// </summary>
    static void Lacks(SceneObject page, int packs, int? recommended, int? discounted = null)
    {
        HomeScreen.Arena(page, Game.MainMenu.Arena.ArenaLayout.Card);
        // The app is looked for among the children, where the arena page has put it. The id "game"
        // has to match the GameConfigId below, or the panel would ask about a game without these
        // options.
        page.InChildren<SampleApp>()!.BackEnd.DepositOptions("game", packs, recommended, discounted);
        // The second's wait lets the arena appear first; the deposit options are in place well
        // before the panel is raised.
        Tween.After(1, () => Mediator.Raise(new OpenOutOfBalancePanel(PushMode.InFront, new GameModel { GameConfigId = "game" })));
    }

    static void Open(SceneObject page, StoreItemType section, Action<SampleBackEnd>? say = null)
    {
        // The back end is told what to say while the app is being added, before the posted message
        // opens the shop, so the first request already meets the changed answers. Without say the
        // usual answers stay.
        page.Add<SampleApp>(app => say?.Invoke(app.BackEnd));
        Loop.Post(() => Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ShopSubPanel), section)));
    }
}
