/*
 * Opens the trophy road on a click and shows the player's level and whether a reward waits.
 * Messages keep both current, and OnEnable reads them afresh.
 */
namespace Game.Profile;

/// <summary>The way to the trophy road, with the player's progress; a mark calls him when a reward waits.</summary>
public sealed partial class TrophyRoadJourneyButton : Component
{
    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IIconsService iconsService = null!;
    [Inject] readonly ITrophyRoadClaimStatus claimStatus = null!;

    protected override void OnCreate()
    {
        // Relies on RoadLook.Card having put the Button on the same object before this component
        // is added.
        Object.Get<Button>()!.Clicked += () => Mediator.Raise(new OpenTrophyRoad(PushMode.InFront));
        this.Listen<PlayerDataChanged>(_ => ShowProgress());
        this.Listen<TrophyRoadClaimableChanged>(message => mark.Object.IsActive = message.HasClaimableReward);
    }

    protected override void OnEnable()
    {
        ShowProgress();
        mark.Object.IsActive = claimStatus.HasClaimableReward;
        HopMark();
    }

    void ShowProgress()
    {
        var level = playerManager.ModelReadonly.LevelModel;
        // Without level data the bar is hidden rather than shown empty.
        progressBar.Object.IsActive = level is not null;
        if (level is not null)
            progressBar.Show(level, iconsService);
    }
}
