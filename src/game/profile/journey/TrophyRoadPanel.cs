/*
 * Opens the trophy road when OpenTrophyRoad arrives. The controller loads the road first, then the
 * header and face are filled, the page opens, and the bar runs on to the player's place. The visit
 * token ties that run to the page staying in view.
 */
namespace Game.Profile;

public readonly record struct OpenTrophyRoad(PushMode PushMode) : IScreenSort;

/// <summary>A reward for every level, on a road that the player goes up.</summary>
public sealed partial class TrophyRoadPanel : ScreenView
{
    [Inject] readonly TrophyRoadController controller = null!;
    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IIconsService iconsService = null!;
    [Inject] readonly ITrophyRoadAnalytics trophyRoadAnalytics = null!;

    readonly Latest visit = new();
    CosmeticAvatarViewUnifier face = null!;

    public override string BusinessName => "TrophyRoad";

    protected override void OnReady()
    {
        face = new(view.Here);
        infoButton.Clicked += () => speechBubble.ShowWithText(LocalizationService.Get(LocKeys.Journey.TrophyRoadXpTooltip));
        this.Listen<OpenTrophyRoad>(message => ShowAsync(message.PushMode).Forget());
        // Whatever covers the road ends its run too, which would be heard.
        NavigationManager.OnPopupShown += StopRunUnder;
        // The event holds a reference to the page, so the handler must go when the page is
        // destroyed.
        Object.Destroyed.Register(() => NavigationManager.OnPopupShown -= StopRunUnder);
        OnBeforeClose += visit.Stop;
    }

    async Task ShowAsync(PushMode pushMode)
    {
        visit.Stop();
        if (!await controller.Prewarm())
            return;
        var player = playerManager.ModelReadonly;
        // Prewarm returns true only if the level data were there, hence the missing null check.
        progressBar.Show(player.LevelModel!, iconsService);
        face.Setup(player.Profile!);
        // Started before the page opens, so that a popup or a close during the opening already
        // ends the run.
        var left = visit.Start();
        await OpenAsync(pushMode);
        trophyRoadAnalytics.Track_TrophyRoadOpen();
        await controller.OnAfterShow(left);
    }

    void StopRunUnder(IGenericPopup shown)
    {
        // The page's own showing must not end the visit that has just begun.
        if (shown.Name != Name)
            visit.Stop();
    }
}
