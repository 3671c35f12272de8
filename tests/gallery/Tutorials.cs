/// <summary>The steps of the tutorials, each over the screen that it explains.</summary>
static class Tutorials
{
    /// <summary>
    /// At 60 frames a second this is 7.5 seconds, from which ClaimedBooster counts back.
    /// </summary>
    public const int Frames = 450;
    const float Seconds = Frames / 60f;

    public static void Balance(SceneObject page) => Cash(page, taps: 0);

    public static void BonusCash(SceneObject page) => Cash(page, taps: 1);

    public static void TopUp(SceneObject page) => Cash(page, taps: 2);

    public static void Backpack(SceneObject page) => Play(page, ScreenButtonsIntroduceStep.Template);

    /// <summary>
    /// The same step as in Backpack, taken further by one tap at 4 seconds.
    /// </summary>
    public static void ShopKey(SceneObject page)
    {
        Play(page, ScreenButtonsIntroduceStep.Template);
        TapAt(4);
    }

    public static void Boosters(SceneObject page) => Play(page, ShopScreenStep.Template);

    public static void Lobby(SceneObject page)
    {
        Play(page, LobbyTutorialStep.Template);
        // Must come after Play, which puts the app on the page. The step begins half a second
        // later, so the request already hangs when it is made.
        page.Get<SampleApp>()!.BackEnd.Hangs("GET /api/ftue/general");
    }

    public static void MatchPrize(SceneObject page) => Match(page);

    public static void MatchTime(SceneObject page) => Match(page, 1);

    public static void MatchRules(SceneObject page) => Match(page, 2);

    public static void MatchPad(SceneObject page) => Match(page, 3);

    public static void MatchDrop(SceneObject page) => Match(page, 3, TutorialAction.Down);

    public static void MatchCountdown(SceneObject page) => Match(page, 3, TutorialAction.Down, TutorialAction.Grab);

    public static void MatchWaiting(SceneObject page) => Match(page, 3, TutorialAction.Down, TutorialAction.Grab);

    /// <summary>
    /// The five presses come at 5.4, 6, 10, 11 and 12 seconds, after the last tap at 4.4.
    /// </summary>
    public static void MatchGrab(SceneObject page) => Match(page, 3, TutorialAction.Down, TutorialAction.Grab, TutorialAction.Left, TutorialAction.Up, TutorialAction.Grab);

    /// <summary>
    /// The reward step comes after a match, so PlayedMatch runs first and fills the context.
    /// </summary>
    public static void FirstPrize(SceneObject page) => Play(page, GetRewardTutorialStep.Template, before: PlayedMatch.Template);

    /// <summary>
    /// Begins late to show an early moment: of the 7.5 seconds only 1.9 are left for the step.
    /// LargeBooster leaves it 3.1 and Claim 7.
    /// </summary>
    public static void Chest(SceneObject page) => Play(page, ClaimBoosterStep.Template, at: 5.6f);

    public static void LargeBooster(SceneObject page) => Play(page, ClaimBoosterStep.Template, at: 4.4f);

    public static void Claim(SceneObject page) => Play(page, ClaimBoosterStep.Template);

    public static void ClaimedBooster(SceneObject page)
    {
        Play(page, ClaimBoosterStep.Template);
        // Taps 0.7 seconds before the end, at 6.8. The button is looked up only then, since the
        // step does not exist yet when this is scheduled.
        Tween.After(Seconds - 0.7f, () => TestInput.Tap(Scene.FindFirst<ClaimBoosterStep>()!.Object.InChildren<Button>()!));
    }

    /// <summary>
    /// The taps come at 2.5 and 4.1 seconds; their number decides how far the step gets.
    /// </summary>
    static void Cash(SceneObject page, int taps)
    {
        Play(page, BonusCashTutorialStep.Template);
        for (var tap = 0; tap < taps; tap++)
            TapAt(2.5f + tap * 1.6f);
    }

    /// <summary>
    /// Taps move the explanations on, one a second from 2.4 seconds, and presses then work the
    /// control panel. With three taps the last is at 4.4, a second before the first press, so a
    /// fourth tap would collide with it.
    /// </summary>
    static void Match(SceneObject page, int taps = 0, params TutorialAction[] presses)
    {
        Play(page, VideoTutorialStep.Template, before: PlayedMatch.Template);
        for (var tap = 0; tap < taps; tap++)
            TapAt(2.4f + tap);
        // The first two presses come at 5.4 and 6 seconds. Later ones wait until 8 + i, so the
        // third comes at 10, leaving four seconds after the second.
        foreach (var (i, action) in presses.Index())
            Tween.After(i < 2 ? 5.4f + i * 0.6f : 8 + i, () => TestInput.Tap(Scene.FindFirst<ControlPanelView>()!.Find(action).Object.Get<JentriButton>()!));
    }

    /// <summary>
    /// Hits the middle of the screen, whose size is read when the tap is due.
    /// </summary>
    static void TapAt(float seconds) => Tween.After(seconds, () => TestInput.Tap(Application.ScreenSize / 2));

    /// <param name="at">When it begins.</param>
    static void Play(SceneObject page, Template<ATutorialStep> step, float at = 0.5f, Template<ATutorialStep>? before = null)
    {
        // Adds the app that the next line fetches. The answers are all set before the tutorial
        // starts, so no step asks the back end too early.
        HomeScreen.Arena(page, ArenaLayout.Card);
        var backEnd = page.Get<SampleApp>()!.BackEnd;
        backEnd.Answers("POST /api/ftue", new { success = true });
        backEnd.Answers("GET /api/ftue/booster", new { status = "started", items = new[] { new { code = "EXTRA_GRAB", quantity = 1 } } });
        backEnd.Answers("GET /api/ftue/dummy-opponents", new { opponents = new[] { Dummy("MissClaw", "avatar-cat"), Dummy("Bolt_77", "avatar-robot") } });
        Tween.After(at, () =>
        {
            var tutorials = Scene.FindFirst<SceneTutorialController>()!;
            // Replaces all flows by one, which holds the optional step before and then the step to
            // show. The flow must carry the same id as the call that runs it.
            tutorials.Flows = [new(IdTutorial.CashFTUE, [.. before is null ? [] : new[] { new TutorialFlowStep(before, TutorialFlowResult.Success) }, new(step)])];
            tutorials.RunTutorialAndWaitForEnd(IdTutorial.CashFTUE, PushMode.InFront, default).Forget();
        });
    }

    /// <summary>
    /// The answer of the back end, with the same names and avatars that Opponent builds for the
    /// context, so both sources agree.
    /// </summary>
    static object Dummy(string nickname, string avatar) =>
        new { nickname, cosmetics = new { avatar = new { code = avatar, path = avatar }, border = new { code = "border-default", path = "border-default" } } };

    /// <summary>What a practice match leaves behind.</summary>
    sealed class PlayedMatch : ATutorialStep
    {
        /// <summary>
        /// Both fields are filled by injection, so they can be used in ExecuteAsync but not in a
        /// constructor.
        /// </summary>
        [Inject] readonly IPlayerManager playerManager = null!;
        [Inject] readonly IIconsService icons = null!;

        public static Template<ATutorialStep> Template { get; } = new("Match", New<PlayedMatch>);

        /// <summary>
        /// Shows nothing and waits for nothing: it fills the context that later steps read and
        /// reports success at once, so the flow goes straight on.
        /// </summary>
        public override Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
        {
            var dummies = new OpponentDummyLobbyDto([Opponent("MissClaw", "avatar-cat"), Opponent("Bolt_77", "avatar-robot")]);
            var lobby = new TutorialGameLobbyFactory(playerManager.ModelReadonly, playerManager, icons).CreateTutorialGameLobby(new(dummies));
            // Scores are given in the order of the players: 85, 70, 40. Zip ends with the shorter
            // list, so a fourth player would drop out of the lobby unless a score is added.
            TutorialContext.Set(lobby with { Players = [.. lobby.Players.Zip([85, 70, 40], (player, score) => player with { CurrentScore = score })] });
            TutorialContext.Set(new TutorialVideoData(Practice.Json.DataPath("tutorial/match.mp4")));
            // Both the video and this text come from the data folder; a missing steps.json throws
            // here and the match pages fail.
            TutorialContext.Set(VideoTutorialConfig.Parse(File.ReadAllText(Practice.Json.DataPath("tutorial/steps.json")))!);
            TutorialContext.Set(new FtueGeneralConfig(new("started", new(null, new("tutorial", 45, 120, "standard", 3), null), [new("CASH", 2500)])));
            return Task.FromResult(TutorialFlowResult.Success);
        }

        static OpponentDummyDto Opponent(string nickname, string avatar) =>
            new(nickname, new() { Avatar = new() { Code = avatar, Path = avatar }, Border = new() { Code = "border-default", Path = "border-default" } });
    }
}
