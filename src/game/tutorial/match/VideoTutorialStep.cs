/*
 * Runs the practice match as a list of awaitable steps over a recording. Prepare takes what
 * earlier steps left in the TutorialContext, fills the view and builds the executor: six fixed
 * steps, then one for each step of the script. ExecuteAsync runs it and races it against the
 * player leaving and the recording failing; whichever ends first decides the result. Prepare has
 * to come first and find all its values, for without an executor ExecuteAsync answers Fail.
 */
namespace Game.Tutorial;

/// <summary>The practice match: the player presses, and a recorded claw does it.</summary>
public sealed class VideoTutorialStep : ATutorialStep
{
    [Inject] readonly IPopupController popupController = null!;
    [Inject] readonly ITutorialFtueAnalytics analytics = null!;
    [Inject] readonly ITutorialDownloadService downloads = null!;

    /// <summary>
    /// Completed by LeaveAsync after a yes, and read by ExecuteAsync as Skip. A no leaves it
    /// pending, so the match goes on.
    /// </summary>
    readonly TaskCompletionSource left = new();
    VideoTutorialView view = null!;
    TutorialExecutor? executor;

    public static Template<ATutorialStep> Template { get; } = new("VideoTutorialStep", () =>
    {
        var step = New<VideoTutorialStep>();
        step.view = VideoTutorialView.Create(step.Object);
        return step;
    });

    public override void Prepare()
    {
        if (!TutorialContext.TryGet(out FtueGeneralConfig? configuration) || !TutorialContext.TryGet(out VideoTutorialConfig? script)
            || !TutorialContext.TryGet(out TutorialVideoData? video) || !TutorialContext.TryGet(out GameLobby lobby))
            return;
        var reward = configuration.Rewards.FirstOrDefault();
        view.Init(script, lobby, reward?.RewardCode ?? ItemCodes.Nothing, configuration.GameConfig?.Timer ?? 0, video.Path);
        // The question is bound to the life of this object, not to the token of ExecuteAsync.
        view.Settings.OnLeave = () => LeaveAsync(Object.Destroyed).Forget();

        // The prize is given for what the script reaches.
        var scores = script.CountScores();
        // Later steps find this lobby under the same type, while the view keeps the one given to
        // Init. Players beyond the scores stay as they are: with two scores and three players, the
        // third is untouched.
        TutorialContext.Set(lobby with { Players = [.. lobby.Players.Select((player, i) => i < scores.Length ? player with { CurrentScore = scores[i] } : player)] });

        executor = new(
            [.. PrePlaySteps(reward?.RewardAmount ?? 0), .. script.Steps.Select(step => (Func<CancellationToken, Task>)(token => PlayAsync(step, token)))],
            view.Remember);
        this.Listen<TutorialStepBackEvent>(_ => executor.StepBack());
        this.Listen<TutorialResumeEvent>(_ => executor.Resume());
    }

    public override async Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
    {
        if (executor is null)
            return TutorialFlowResult.Fail;
        GameAudioManager.ChangeMusic("music_match");
        // Linked, so that the finally block can stop the steps without cancelling the caller's
        // token.
        using var over = CancellationTokenSource.CreateLinkedTokenSource(token);
        var played = executor.Execute(over.Token);
        try
        {
            var first = await Task.WhenAny(played, left.Task, view.Lost);
            // WhenAny doesn't throw for the task it returns. Awaiting that task does, so a failed
            // or cancelled run leaves as an exception and isn't taken for a completed tutorial.
            await first;
            return first == played ? TutorialFlowResult.CompleteTutorial : first == left.Task ? TutorialFlowResult.Skip : TutorialFlowResult.Fail;
        }
        finally
        {
            over.Cancel();
            view.Settings.CloseGenericPanel(false, 0.4f).Forget();
            // The recording lets go of its file before the file is deleted.
            view.CloseRecording();
            downloads.DeleteVideo();
        }
    }

    IReadOnlyList<Func<CancellationToken, Task>> PrePlaySteps(int rewardAmount) =>
    [
        token =>
        {
            // Init has shown a reward of 0; the real amount appears as the prize is explained.
            view.UpdateRewardAmount(rewardAmount);
            return ExplainAsync(1, LocKeys.Tutorial.MatchPrize, view.Prize, token);
        },
        token => ExplainAsync(2, LocKeys.Tutorial.MatchDuration, view.Time, token),
        token => ExplainAsync(3, LocKeys.Tutorial.MatchRules, view.Rules, token),
        token => view.Press(LocalizationService.Get(LocKeys.Tutorial.MatchPad), token, TutorialAction.Down, TutorialAction.Up, TutorialAction.Left, TutorialAction.Right),
        token => view.Press(LocalizationService.Get(LocKeys.Tutorial.MatchGrab), token, TutorialAction.Grab),
        view.StartMatchCountdown,
    ];

    async Task ExplainAsync(int step, string key, IReadOnlyList<RectTransform> things, CancellationToken token)
    {
        await view.Explain(LocalizationService.Get(key), things, token);
        analytics.Track_FtueTap(step);
    }

    async Task PlayAsync(TutorialStepModel step, CancellationToken token)
    {
        // Comes before PlaySegment, which counts down from the time left that it finds. From 12
        // and To 20 pass 8 as the second argument.
        if (step.TimerAlignment is { } alignment)
            view.Timer.AddTime(alignment.Seconds, step.To - step.From);
        if (step.Awaited != TutorialAction.None)
        {
            await view.Press(step.Text, token, step.Awaited);
            if (step.Awaited == TutorialAction.Grab)
                analytics.Track_FtueGrab();
            else
                analytics.Track_FtueMove();
        }

        await view.PlaySegment(step, token);
    }

    async Task LeaveAsync(CancellationToken token)
    {
        view.Settings.CloseGenericPanel(false, 0.4f).Forget();
        if (await popupController.AskYesOrNo(LocKeys.Machine.LeaveGameTitle, LocKeys.Tutorial.LeaveGameQuestion, yesIsLeft: true, token))
            left.TrySetResult();
    }
}
