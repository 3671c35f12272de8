/*
 * Shows the player's cash and gems as counters that run to each new amount, and turns clicks into
 * messages for other screens. News of a balance comes by message, by a refresh when the network
 * returns, or by reading the player model when the header is enabled; all of it ends in a count
 * that starts from the amount on display. ShowCash and ShowGems record that amount at every step.
 * Cash and gems run on separate tweens, so one can restart without disturbing the other.
 */
namespace Game.MainMenu;

/// <summary>The head of most screens: keeps its counters in step with the player's balance, and opens what belongs to them.</summary>
public sealed partial class MenuTopHeader : Component
{
    const string Cash = "CASH", BonusCash = "BONUS_CASH", Gems = "GEMS";

    [Inject] readonly INavigationManager navigationManager = null!;
    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly INetworkStatusModel networkStatusModel = null!;
    [Inject] readonly IGuestDepositGate guestDepositGate = null!;

    Tween? cashTween, gemsTween;

    // What the counters show now; each count goes on from there.
    int currentCashAmount, currentChipAmount;

    IPlayerModel PlayerModel => playerManager.ModelReadonly;

    protected override void OnCreate()
    {
        marquee.Close.Clicked += () => navigationManager.OnBackPressed().Forget();
        marquee.Profile.Clicked += () => Mediator.Raise(new OpenProfile());
        marquee.Bag.Clicked += () => Mediator.Raise(new OpenInventory());
        marquee.Settings.Clicked += () => Mediator.Raise(new OpenSettings());
        marquee.Cash.Plus!.Clicked += OpenStore;
        marquee.Gems.Plus!.Clicked += OpenStore;
        cashButton.Clicked += OpenCashBubble;
        chipsButton.Clicked += OpenGemBubble;

        this.Listen<PlayerDataChanged>(UpdateTexts);
        this.Listen<InventoryChanged>(OnInventoryChanged);
        // Only a signal here: the amounts are read from the player model a frame later, whereas
        // InventoryChanged brings its amount along.
        this.Listen<InventoryUpdated>(_ => OnInventoryChangedAsync().Forget());
        this.Listen<DisplayCashHeaderBubble>(OnDisplayCashHeaderBubble);
        this.Listen<LocalizationChanged>(OnLocalizationChanged);
        // A plain event, so OnDestroy has to take the handler off again.
        networkStatusModel.NetworkStatusChanged += OnNetworkStatusChanged;

        profileButton.UpdateValues(PlayerModel);
        var balance = PlayerModel.Balance;
        // A missing balance starts at zero here, while CountTo leaves the counters as they are.
        SetBalanceImmediate(balance?.TotalCash ?? 0, balance?.Gems ?? 0);
    }

    /// <summary>
    /// Overwrites what TopHeaderAccessor holds, so the header that called last is the one found
    /// there.
    /// </summary>
    public void TriggerAccessor()
    {
        TopHeaderAccessor.CashHolder = marquee.Cash.Icon.Transform;
        TopHeaderAccessor.ChipHolder = marquee.Gems.Icon.Transform;
        TopHeaderAccessor.InventoryHolder = marquee.Bag.Transform;
        TopHeaderAccessor.PlayerIcon = profileButton.GetUserIcon();
    }

    public void SetBalanceImmediate(int cash, int gems)
    {
        // Both counts have to end first, or their next step would write over the amounts set here.
        cashTween?.Stop();
        gemsTween?.Stop();
        ShowCash(cash);
        ShowGems(gems);
    }

    /// <summary>Tutorials hand in a player of their own.</summary>
    public void UpdateTexts(PlayerDataChanged message)
    {
        profileButton.UpdateValues(message.NewData);
        CountTo(message.NewData.Balance);
    }

    /// <summary>
    /// Catches up with changes that UpdateBalanceUI passed over while the header was hidden.
    /// </summary>
    protected override void OnEnable() => CountTo(PlayerModel.Balance);

    protected override void OnDestroy() => networkStatusModel.NetworkStatusChanged -= OnNetworkStatusChanged;

    void CountTo(PlayerBalanceModel? balance)
    {
        if (balance is null)
            return;
        CountCashTo(balance.TotalCash);
        CountGemsTo(balance.Gems);
    }

    void CountCashTo(int amount) => Count(ref cashTween, currentCashAmount, amount, ShowCash);

    void CountGemsTo(int amount) => Count(ref gemsTween, currentChipAmount, amount, ShowGems);

    /// <summary>
    /// Takes the tween by reference so that the caller's field holds the new one and the next call
    /// can stop it. If a count from 100 to 200 is broken off at 150 by a new amount of 300, it runs
    /// on from 150 to 300.
    /// </summary>
    void Count(ref Tween? tween, int from, int to, Action<int> show)
    {
        tween?.Stop();
        tween = Tween.Count(from, to, 0.5f, show, new() { Ease = Ease.Linear, Owner = this });
    }

    void ShowCash(int amount)
    {
        // Stored with every step and not just at the end, so that a count broken off midway leaves
        // the amount that is on display.
        currentCashAmount = amount;
        marquee.Cash.Amount.Text = MoneyFormatResolver.Format(amount, Cash, FormatRequestSource.TopHeader);
    }

    void ShowGems(int amount)
    {
        currentChipAmount = amount;
        marquee.Gems.Amount.Text = MoneyFormatResolver.Format(amount, Gems, FormatRequestSource.TopHeader);
    }

    // Languages write money and levels in their own ways.
    void OnLocalizationChanged(LocalizationChanged message)
    {
        profileButton.UpdateValues(PlayerModel);
        // Writes the displayed amounts anew instead of the balance, so a count under way does not
        // jump.
        ShowCash(currentCashAmount);
        ShowGems(currentChipAmount);
    }

    void OnNetworkStatusChanged(bool isReachable)
    {
        if (isReachable)
            UpdateBalanceFromPlayerData().Forget();
    }

    async Task UpdateBalanceFromPlayerData()
    {
        // The model is refreshed first, since UpdateBalanceUI only reads what it holds.
        await playerManager.RefreshBalanceModel();
        UpdateBalanceUI();
    }

    async Task OnInventoryChangedAsync()
    {
        await Wait.NextFrame(Object.Destroyed);
        UpdateBalanceUI();
    }

    /// <summary>
    /// Runs after a wait, when the header may be gone; IsAlive is therefore asked before Object is
    /// touched.
    /// </summary>
    void UpdateBalanceUI()
    {
        // One that is hidden counts when it is shown again.
        if (IsAlive && Object.IsActiveInScene)
            CountTo(PlayerModel.Balance);
    }

    void OnInventoryChanged(InventoryChanged message)
    {
        // The amount is the new total, not a difference, as the counter runs to it. Other items
        // change nothing here.
        if (message.InventoryItem == Cash)
            CountCashTo(message.Amount);
        else if (message.InventoryItem == Gems)
            CountGemsTo(message.Amount);
    }

    void OnDisplayCashHeaderBubble(DisplayCashHeaderBubble message)
    {
        // A hidden header ignores the request and does not keep it for later.
        if (Object.IsActiveInScene)
            OpenCashBubble();
    }

    void OpenCashBubble()
    {
        // Splits into cash and bonus cash what the counter shows as TotalCash. Without a balance
        // no bubble opens.
        if (PlayerModel.Balance is { } balance)
            cashBubble.ShowWithText(InFull(balance.Cash, Cash), InFull(balance.BonusCash, BonusCash));
    }

    void OpenGemBubble()
    {
        if (PlayerModel.Balance is { } balance)
            gemBubble.ShowWithText(InFull(balance.Gems, Gems));
    }

    static string InFull(int amount, string code) => MoneyFormatResolver.Format(amount, code, FormatRequestSource.TopHeaderBubble);

    void OpenStore() => OpenStoreAsync().Forget();

    async Task OpenStoreAsync()
    {
        // The shop opens only when the gate answers true; the wait is tied to the life of this
        // header.
        if (await guestDepositGate.EnsureCanDepositAsync(Object.Destroyed))
            Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ShopSubPanel), StoreItemType.Deposit));
    }
}
