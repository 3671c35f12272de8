namespace Game.Profile;

public readonly record struct OpenTrophyRoad(PushMode PushMode) : IScreenSort;

/// <summary>A reward for every level, on a road that the player goes up.</summary>
public sealed partial class TrophyRoadPanel : ScreenView
{
    [Inject] readonly TrophyRoadController controller = null!;
    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IIconsService iconsService = null!;
    [Inject] readonly ITrophyRoadAnalytics trophyRoadAnalytics = null!;

    CosmeticAvatarViewUnifier face = null!;

    public override string BusinessName => "TrophyRoad";

    protected override void OnReady()
    {
        face = new(view.Here);
        infoButton.Clicked += () => speechBubble.ShowWithText(LocalizationService.Get(LocKeys.Journey.TrophyRoadXpTooltip));
        this.Listen<OpenTrophyRoad>(message => ShowAsync(message.PushMode).Forget());
        // Whatever covers the road ends its run too, which would be heard.
        NavigationManager.OnPopupShown += StopRunUnder;
        Object.Destroyed.Register(() => NavigationManager.OnPopupShown -= StopRunUnder);
        OnBeforeClose += controller.StopRun;
    }

    async Task ShowAsync(PushMode pushMode)
    {
        controller.StopRun();
        if (!await controller.Prewarm())
            return;
        var player = playerManager.ModelReadonly;
        progressBar.Show(player.LevelModel!, iconsService);
        face.Setup(player.Profile!);
        await OpenAsync(pushMode);
        trophyRoadAnalytics.Track_TrophyRoadOpen();
        await controller.OnAfterShow();
    }

    void StopRunUnder(IGenericPopup shown)
    {
        if (shown.Name != Name)
            controller.StopRun();
    }
}
