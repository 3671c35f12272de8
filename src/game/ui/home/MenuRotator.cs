/*
 * Turns each OpenMenuScreen message into a switch of panels, and plays the tutorials that belong
 * to the arena. OnReady hands one sorted list of panels to the bottom bar and to the controller,
 * which remembers the current panel. A message then brings the home screen to the top, lets the
 * controller switch, and at the end runs its callback, for which the bar's keys wait.
 */
namespace Game.MainMenu;

/// <summary>The home screen: one of its panels at a time, between the header and the bottom bar.</summary>
public sealed partial class MenuRotator : ScreenView
{
    const string MainMenuAudioKey = "music_home";

    [Inject] public IMenuRotatorController Controller { get; set; } = null!;

    [Inject] public ITutorialController TutorialController { get; set; } = null!;

    [Inject] public ISessionRejoinService SessionRejoinService { get; set; } = null!;

    [Inject] public ITrophyRoadClaimStatus TrophyRoadClaimStatus { get; set; } = null!;

    [Inject] public IPlayerManager PlayerManager { get; set; } = null!;

    public override string BusinessName => "MainMenu";

    public override void PlacedOnTop()
    {
        MenuTopHeader!.TriggerAccessor();
        TrophyRoadClaimStatus.Refresh().Forget();
        // What a match has brought may not have been heard of while its results were seen.
        PlayerManager.RefreshBalanceModel().Forget();
        // The base is not called, as it would report the home screen itself as shown; the open
        // panel is reported instead. Before the first switch there is none.
        if (Controller.CurrentPanel is { } current)
            NavigationManager.PopupWasShown(current);
        GameAudioManager.TryChangeMusic(MainMenuAudioKey, withFade: false);
        if (Controller.CurrentPanel is ArenaSubPanel)
            RunArenaTutorialThenOffers().Forget();
    }

    protected override void OnReady()
    {
        this.Listen<OpenMenuScreen>(OpenSubMenu);
        this.Listen<UserLoggedOut>(_ => MenuTopHeader!.TriggerAccessor());
        this.Listen<TrophyRoadClaimableChanged>(message => bottomBar.SetNotification(typeof(JourneySubPanel), message.HasClaimableReward));

        // The keys stand in this order and the controller compares the same priorities, so a panel
        // slides in from the side on which its key lies.
        var panels = Object.AllInChildren<IMenuSubPanel>().OrderBy(panel => panel.Priority).ToArray();
        bottomBar.Initialise(panels);
        Controller.Configure(panels);
        MenuTopHeader!.TriggerAccessor();
    }

    void OpenSubMenu(OpenMenuScreen message)
    {
        OpenSubMenuAsync(message).Forget();
        TrophyRoadClaimStatus.Refresh().Forget();
    }

    async Task OpenSubMenuAsync(OpenMenuScreen message)
    {
        try
        {
            OpenAsync(message.PushMode).Forget();
            // During an active match the panel is switched without tutorials, and the shop does
            // not scroll.
            if (SessionRejoinService.HasActiveMatch)
            {
                await Controller.OpenSubMenu(message);
                return;
            }

            var isArena = message.PopupType == typeof(ArenaSubPanel);
            if (isArena && TutorialController.IsTutorialWarmedUp(IdTutorial.FTUETutorial))
            {
                // Not awaited, so the tutorial starts while the panel still slides in. The
                // callback then waits for the tutorial's end, and the keys stay locked until then.
                Controller.OpenSubMenu(message).Forget();
                await TutorialController.RunTutorialAndWaitForEnd(IdTutorial.FTUETutorial, PushMode.Behind, CancellationToken.None);
            }
            else
            {
                await Controller.OpenSubMenu(message);
            }
            if (isArena)
                await ExplainMoneyAsync();

            // Only after the switch, since the controller scrolls the shop only while it is the
            // current panel.
            if (message.PopupType == typeof(ShopSubPanel))
                Controller.JumpShop(message.ItemToScroll);
        }
        finally
        {
            // Whatever failed: the keys of the bottom bar wait for this.
            message.OnCompleteAction?.Invoke();
        }
    }

    async Task ExplainMoneyAsync()
    {
        if (TutorialController.IsTutorialWarmedUp(IdTutorial.CashFTUE))
            await TutorialController.RunTutorialAndWaitForEnd(IdTutorial.CashFTUE, PushMode.InFront, CancellationToken.None);
    }

    async Task RunArenaTutorialThenOffers()
    {
        await ExplainMoneyAsync();
        await TutorialController.RunTutorialAndWaitForEnd(IdTutorial.BoosterFTUE, PushMode.InFront, Object.Destroyed);
        // Asked again because the player may have changed panels while the tutorials ran.
        if (Controller.CurrentPanel is ArenaSubPanel arena)
            await arena.RefreshArenaOffersAsync();
    }
}
