/*
 * Shows the results of the practice match with the player as winner and lets him claim his prize.
 * Prepare has to run first: it takes the lobby and the configuration from TutorialContext and
 * fills the panel. ExecuteAsync then animates the experience while the player's data is refreshed,
 * opens the level-up screen if it is due, and only then offers the claim button.
 */
namespace Game.Tutorial;

/// <summary>The end of the practice match: the player's first prize.</summary>
public sealed class GetRewardTutorialStep : ATutorialStep
{
    const int XpFillPercentTime = 50;
    const float ButtonHeight = 156, Foot = 102, LongestRefreshSeconds = 5, SecondsToNewLevel = 0.4f;

    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IIconsService iconsService = null!;
    [Inject] readonly ITutorialFtueAnalytics analytics = null!;

    ResultsPanelView results = null!;
    MenuTopHeader header = null!;
    Button claimButton = null!;
    FtueGeneralConfig? configuration;

    public static Template<ATutorialStep> Template { get; } = new("GetRewardTutorialStep", () =>
    {
        var step = New<GetRewardTutorialStep>();
        Build.Backdrop(step.Object);
        step.results = ResultsPanelView.Create(step.Object, bottom: Foot + ButtonHeight + 92);
        step.results.Object.IsActive = false;
        // It only shows what is won.
        var resting = Build.Group(step.Object, "Header").Object.Add<CanvasGroup>(group => group.Interactable = false).Fill();
        step.header = MenuTopHeader.Create(resting.Object, canBeClosed: false);
        step.claimButton = Build.Button(step.Object, "", Tone.Green, ButtonSize.Main);
        step.claimButton.At(0, Foot, 740, ButtonHeight, Alignment.LowerCenter).Says(LocKeys.Shared.Claim);
        return step;
    });

    int Experience => configuration?.GameConfig?.Xp ?? 0;

    /// <summary>
    /// Read from the player manager at each use, so that a second ShowLevel can show what the
    /// refresh has brought.
    /// </summary>
    PlayerLevelModel Level => playerManager.ModelReadonly.LevelModel ?? new();

    public override void Prepare()
    {
        header.TriggerAccessor();
        claimButton.Object.IsActive = false;
        // A missing lobby ends the check before the configuration is read, so the field stays null
        // in both cases, and its null check in ExecuteAsync covers both.
        if (!TutorialContext.TryGet(out GameLobby lobby) || !TutorialContext.TryGet(out configuration))
            return;
        ShowResults(lobby, configuration);
        ShowLevel();
        // The players jump up once they stand in their places.
        results.Object.IsActive = true;
    }

    public override async Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
    {
        if (configuration is null)
            return TutorialFlowResult.Fail;
        results.SetWinHeadline(isUserWinner: true);
        // Has to be taken before the refresh starts, as that may change the level while the bar is
        // still filling from the old values.
        var before = Level;
        // Reaching the limit exactly is enough: 80 points and a prize of 20 make a new level at
        // 100.
        var hasLevelUp = before.CurrentXp + Experience >= before.XpToNextLevel;
        var refresh = RefreshAsync();
        // The animation does not get the token; WaitAsync ends only the waiting for it.
        await results.Experience.UpdateXpAsync((before.CurrentLevel, before.CurrentLevel + 1), (before.CurrentXp, before.CurrentXp + Experience), before.XpToNextLevel, XpFillPercentTime).WaitAsync(token);
        // The refresh has been running since before the animation and gets at most five more
        // seconds. WhenAny does not rethrow, so a refresh that failed does not keep the player
        // from his prize.
        await Task.WhenAny(refresh, Wait.Seconds(LongestRefreshSeconds, token));
        if (hasLevelUp)
        {
            Mediator.Raise(new OpenLevelUpScreen(configuration.LevelProgression, null, PushMode.InFront));
            await Wait.Seconds(SecondsToNewLevel, token);
            ShowLevel();
        }

        claimButton.Object.IsActive = true;
        await claimButton.NextClick(token);
        claimButton.Interactable = false;
        analytics.Track_FtuePrizeClaim();
        analytics.Track_FtueComplete();
        results.PlayRewardEffects();
        return TutorialFlowResult.Success;
    }

    async Task RefreshAsync()
    {
        if (TutorialContext.TryGet(out TutorialEnd? end))
            await end.Told;
        // The profile tells which tutorial comes next.
        await Task.WhenAll(playerManager.RefreshBalanceModel(), playerManager.RefreshLevelAndExp(), playerManager.RefreshProfile());
    }

    protected override void OnDestroy()
    {
        results.ClearRewards();
        results.ClearAvatars();
    }

    void ShowResults(GameLobby lobby, FtueGeneralConfig configuration)
    {
        var own = playerManager.ModelReadonly.PlayerId;
        // True sorts above false in descending order, so the player comes first among equals: with
        // 30, 30 and 10 he leads if one of the 30s is his.
        var players = lobby.Players.OrderByDescending(player => player.CurrentScore).ThenByDescending(player => player.PlayerModel.PlayerId == own).ToList();
        results.HideHeadline();
        results.CreateAvatars(players, players.Max(player => player.CurrentScore), own);
        // The first reward is passed apart from the rest: three rewards become one and a list of
        // two.
        results.BuildRewardSection(configuration.Rewards.FirstOrDefault(), Experience, [.. configuration.Rewards.Skip(1)]);
        GameAudioManager.PlayClip("result_win");
        GameAudioManager.ChangeMusic("music_win");
    }

    void ShowLevel()
    {
        results.Experience.SetXp((Level.CurrentLevel, Level.CurrentLevel + 1), Level.CurrentXp, Level.XpToNextLevel);
        results.Experience.ShowTierBadges(Level, iconsService).Forget();
    }
}
