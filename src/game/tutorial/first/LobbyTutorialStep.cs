/*
 * Seats the player with opponents while the configuration, script and video of the practice match
 * are loaded. ExecuteAsync lets SkipAsync and PlayAsync race on one linked token, takes the result
 * of the first to end and cancels the other. PlayAsync leaves the lobby in TutorialContext, and
 * DownloadConfigAndVideoAsync adds the configuration, the script and the video's path, where later
 * steps such as GetRewardTutorialStep look for them.
 */
namespace Game.Tutorial;

/// <summary>A lobby fills for the practice match, whose recording comes meanwhile.</summary>
public sealed partial class LobbyTutorialStep : ATutorialStep
{
    const int TimerDuration = 5;
    const float ShowSkipDelay = 1;

    /// <summary>Seconds for each answer of the back end: the player wants to play.</summary>
    const double Patience = 10;

    [Inject] readonly ITutorialResource tutorialResource = null!;
    [Inject] readonly ITutorialDownloadService downloadService = null!;
    [Inject] readonly IPlayerModel playerModel = null!;
    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IIconsService iconsService = null!;
    [Inject] readonly ITutorialFtueAnalytics analytics = null!;

    /// <summary>
    /// The player sits alone until PlayAsync has the opponents and resets the view with the full
    /// lobby.
    /// </summary>
    public override void Prepare() => searchingView.ResetView(new(0, [new(playerModel, 0, 0)]));

    public override async Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
    {
        analytics.Track_FtueStart();
        searchingView.PlayOpenAudio();
        using var left = CancellationTokenSource.CreateLinkedTokenSource(token);
        var skipped = SkipAsync(left.Token);
        var played = PlayAsync(left.Token);
        // Stands for failure until a result arrives, so that an exception or a cancellation also
        // leads to the deletion below.
        var result = TutorialFlowResult.Fail;
        try
        {
            // The inner await gives the task that ended first, the outer one its result or its
            // exception.
            return result = await await Task.WhenAny(skipped, played);
        }
        finally
        {
            // Tells the loser of the race to stop, be it the wait for a tap or a running download,
            // before the video is deleted.
            left.Cancel();
            if (result != TutorialFlowResult.Success)
                downloadService.DeleteVideo();
        }
    }

    async Task<TutorialFlowResult> SkipAsync(CancellationToken token)
    {
        await Wait.Seconds(ShowSkipDelay, token);
        skipButton.Object.IsActive = true;
        skipButton.Transform.LocalScale = default;
        _ = skipButton.Transform.ScaleTo(1, 0.3f, new() { Ease = Ease.OutBack });
        await skipButton.NextClick(token);
        skipButton.Object.IsActive = false;
        analytics.Track_FtueSkip();
        return TutorialFlowResult.Skip;
    }

    async Task<TutorialFlowResult> PlayAsync(CancellationToken token)
    {
        var opponents = await ShortWait.For(tutorialResource.GetTutorialDummies, token, Patience);
        if (opponents is not { Success: true, Data.Opponents.Count: > 0 })
        {
            Debug.LogError("[LobbyTutorialStep] There are no opponents");
            return TutorialFlowResult.Fail;
        }

        var lobby = new TutorialGameLobbyFactory(playerModel, playerManager, iconsService).CreateTutorialGameLobby(opponents.Data);
        TutorialContext.Set(lobby);
        searchingView.ResetView(lobby);
        // Started before the countdown and awaited after it, so that loading uses the time the
        // player waits anyway. A failed download therefore ends the step only when the countdown
        // and the seating are over.
        var recording = DownloadConfigAndVideoAsync(token);
        await Task.WhenAll(CountDownAsync(token), SeatAsync(token));
        return await recording ? TutorialFlowResult.Success : TutorialFlowResult.Fail;
    }

    async Task SeatAsync(CancellationToken token)
    {
        // Seat 0 is the player's own, so only the two opponents are brought in, one after the
        // other.
        for (var seat = 1; seat <= 2; seat++)
            await searchingView.LoadSectionAnimationAsync(seat).WaitAsync(token);
    }

    async Task CountDownAsync(CancellationToken token)
    {
        // Shows 5, 4, 3, 2 and 1 for a second each; 0 is not shown.
        for (var seconds = TimerDuration; seconds > 0; seconds--)
        {
            searchingView.UpdateTimerText(true, LocalizationService.Get(LocKeys.Tutorial.MatchStartsFormat, seconds));
            await Wait.RealSeconds(1, token);
        }
    }

    async Task<bool> DownloadConfigAndVideoAsync(CancellationToken token)
    {
        var configuration = await ShortWait.For(limit => tutorialResource.GetFtueGeneralConfig(IdTutorial.FTUETutorial, limit), token, Patience);
        if (configuration is not { Success: true, Data.VideoConfig: { JsonPath: { } script, VideoPath: { } video } })
        {
            Debug.LogError("[LobbyTutorialStep] Failed to load FTUE config");
            return false;
        }

        // Stored before the downloads, so it stays in the context even if one of them fails.
        TutorialContext.Set(configuration.Data);
        // The script is parsed before the video is requested, so a script that cannot be played
        // spares that download.
        if (VideoTutorialConfig.Parse(await downloadService.DownloadText(script, token)) is not { } steps || await downloadService.DownloadVideo(video, token) is not { } path)
            return false;
        TutorialContext.Set(steps);
        TutorialContext.Set(new TutorialVideoData(path));
        return true;
    }
}
