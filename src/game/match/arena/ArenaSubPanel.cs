namespace Game.MainMenu.Arena;

/// <summary>The games to enter, below the offers, with the quality of the line that decides whether one may.</summary>
public sealed partial class ArenaSubPanel : MenuSubPanel
{
    [Inject] readonly GamesCreatorController gamesController = null!;
    [Inject] readonly IClaimableOffersService offers = null!;
    [Inject] readonly ClaimableOffersPopupPresenter offersPresenter = null!;

    public override string BusinessName => "Arena";

    public override int Priority => 20;

    public override string Icon => "arena";

    public override string TitleLocale => LocKeys.Arena.MenuTabArena;

    /// <summary>The band with the offers: the games stand below it.</summary>
    public MenuTopBackground MenuTopBackground { get; set; } = null!;

    public override async Task OnShow()
    {
        gamesController.StartLoadingGames().Forget();
        // The home screen asks for them once nothing lies over it; the tutorials come first.
        var isCovered = NavigationManager.Top is not MenuRotator;
        await base.OnShow();
        (isCovered ? offers.RefreshOffers() : RefreshArenaOffersAsync()).Forget();
    }

    /// <summary>Loads the offers above the games, and opens those that show themselves.</summary>
    public async Task RefreshArenaOffersAsync()
    {
        await offers.RefreshOffers();
        await offersPresenter.PresentEligible(Object.Destroyed);
    }

    protected override void OnLateFrame() => content.OffsetMax = new(0, MenuTopBackground.FoldedHeight - MenuTopBackground.Transform.Rect.Height);

    protected override void OnDisable() => gamesController.StopLoadingGames();
}
