/*
 * Plays the end of a match as one timed sequence. An OpenResultsScreen message starts ShowAsync,
 * which lets the controller work out the result, fills the view while it is still covered, opens,
 * and then runs headline, experience bar, flying rewards and the refresh of the player's data. If
 * a level-up is due, the buttons stay hidden until the level-up screen calls back ShowNewLevel.
 * The controller holds the result of the latest showing, which the button handlers read as well.
 */
namespace Game.Match;

/// <summary>The end of a match: who has won, what it has brought, and one tap to play again.</summary>
public sealed partial class ResultsPanel : ScreenView
{
    const int XpFillPercentTime = 50;

    /// <summary>First the winner gets his crown.</summary>
    const float SecondsToPrize = 0.6f;

    /// <summary>Until the first icons reach the header, whose counters start to run then; the last ones take as long again.</summary>
    const float SecondsToHeader = 0.7f;

    /// <summary>The way on opens at the latest then, whatever has become of the back end.</summary>
    const float LongestRefreshSeconds = 5;

    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly ILobbyService lobbyService = null!;
    [Inject] readonly IGameplayAnalytics gameplayAnalytics = null!;
    [Inject] readonly IIconsService iconsService = null!;
    [Inject] readonly IRewardIconsService rewardIconsService = null!;

    ResultsPanelController controller = null!;
    /// <summary>
    /// ShowAsync asks the token it got from Start before it raises the level-up screen; signing out
    /// stops the showing.
    /// </summary>
    readonly Latest shows = new();
    bool isOnTop;

    public override string BusinessName => "RoundResults";

    (int Level, int Xp, int XpToNext) LevelNow => (playerManager.ModelReadonly.Level, playerManager.ModelReadonly.Exp, playerManager.ModelReadonly.ExpForNextLevel);

    public override void PlacedOnTop()
    {
        base.PlacedOnTop();
        isOnTop = true;
    }

    protected override void OnReady()
    {
        controller = new ResultsPanelController(playerManager.ModelReadonly, lobbyService);
        OnAfterClose += view.ClearRewards;
        closeButton.Clicked += Leave;
        playAgainButton.Clicked += PlayAgain;
        this.Listen<OpenResultsScreen>(message => ShowAsync(message).Forget());
        this.Listen<UserLoggedOut>(_ => shows.Stop());
    }

    async Task ShowAsync(OpenResultsScreen message)
    {
        var replaced = shows.Start();
        // No progression and an empty list of level-ups both count as none due. Likewise a Before
        // with level 0 is passed over below, and the player model's own numbers are used.
        var isLevelUpDue = message.LevelProgression is { LevelUps.Count: > 0 };
        // The player's own level may be newer already.
        var (level, xp, xpToNext) = message.LevelProgression?.Before is { Level: > 0 } before ? (before.Level, before.Xp, before.XpToNextLevel) : LevelNow;
        // Has to come first: sound, analytics, avatars and rewards all read what it leaves in the
        // controller.
        controller.ComputeRewards(message.Standings);
        GameAudioManager.PlayClip(controller.IsUserWinner ? "result_win" : "result_lose");
        GameAudioManager.ChangeMusic(controller.IsUserWinner ? "music_win" : "music_lose");
        gameplayAnalytics.SetPlayerScore(controller.Score);
        ShowOutcome();
        ShowLevel(level, xp, xpToNext);
        buttons.IsActive = !isLevelUpDue;

        // Reset before opening, because PlacedOnTop sets it again; left true from an earlier
        // showing, it would let the wait below pass at once.
        isOnTop = false;
        await OpenAsync(message.PushMode);
        await Wait.Until(() => isOnTop, Object.Destroyed);
        view.SetWinHeadline(controller.IsUserWinner);
        // Not awaited yet, so the bar fills while the rewards fly. With 200 before and 50 earned
        // it runs from 200 to 250.
        var bar = view.Experience.UpdateXpAsync((level, level + 1), (xp, xp + controller.Experience), xpToNext, XpFillPercentTime);
        await Wait.Seconds(SecondsToPrize, Object.Destroyed);
        // The screen may have been closed during the wait, and then no reward takes off.
        if (IsOpen)
            view.PlayRewardEffects();
        await Wait.Seconds(SecondsToHeader, Object.Destroyed);
        // Starts 0.6 + 0.7 = 1.3 seconds after the headline; the three requests run side by side.
        var refresh = Task.WhenAll(playerManager.RefreshBalanceModel(), playerManager.RefreshLevelAndExp(), playerManager.RefreshProfile());
        await Task.WhenAll(bar, Wait.Seconds(SecondsToHeader, Object.Destroyed));
        // WhenAny does not throw when the refresh fails, so a failure or five seconds of silence
        // still lets the level-up follow.
        await Task.WhenAny(refresh, Wait.Seconds(LongestRefreshSeconds, Object.Destroyed));
        if (isLevelUpDue && !replaced.IsCancellationRequested && IsAlive)
            Mediator.Raise(new OpenLevelUpScreen(message.LevelProgression, ShowNewLevel, PushMode.InFront));
    }

    void ShowOutcome()
    {
        view.HideHeadline();
        view.CreateAvatars(controller.Players, controller.WinningScore, playerManager.ModelReadonly.PlayerId);
        view.BuildRewardSection(controller.FinalReward, controller.Experience);
        ShowWayOn(lobbyService.GetGameModel());
    }

    /// <summary>
    /// Handed to the level-up screen as its callback. It reads the player model anew, so the bar
    /// changes from the level before the match to the one held now.
    /// </summary>
    void ShowNewLevel()
    {
        var (level, xp, xpToNext) = LevelNow;
        ShowLevel(level, xp, xpToNext);
        buttons.IsActive = true;
    }

    void ShowLevel(int level, int xp, int xpToNext)
    {
        view.Experience.SetXp((level, level + 1), xp, xpToNext);
        view.Experience.ShowTierBadges(playerManager.ModelReadonly.LevelModel, iconsService).Forget();
    }

    void Leave()
    {
        gameplayAnalytics.Track_MatchExit(lobbyService.GetGameModel(), controller.IsUserWinner);
        Close();
    }

    void PlayAgain()
    {
        // The button shows only when ShowWayOn has found a game with a config id, hence no check
        // for null.
        var game = lobbyService.GetGameModel()!;
        gameplayAnalytics.Track_MatchPlayAgain(game, controller.IsUserWinner);
        Mediator.Raise(new ReplayGame(game));
        Close();
    }
}
