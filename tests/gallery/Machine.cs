/*
 * Brings a match to a chosen moment by telling a SampleApp what a server and a camera would. Open
 * adds the app and posts the state's steps to the loop. Many states call Start, which begins the
 * match, sends the standings and shows the picture, and then add messages or touches of their own;
 * Hit does this for boosters that strike the player. The picture is filmed once, when first asked
 * for, and its texture is shared by the pages that show it.
 */
using Autofac;
using Practice.Machines;

/// <summary>The machine's screen, with a picture from a practice machine's camera.</summary>
static class Machine
{
    /// <summary>
    /// Four bytes for each pixel. Film fills it from the machine, and FilmOn writes the same bytes
    /// to the texture again.
    /// </summary>
    static readonly byte[] pixels = new byte[ClawMachine.PictureWidth * ClawMachine.PictureHeight * 4];
    /// <summary>
    /// Runs Film on the first read only, so a run that shows no machine does not start one. That
    /// first read blocks until a picture is there.
    /// </summary>
    static readonly Lazy<Texture> picture = new(Film);

    /// <summary>What a machine's camera sees.</summary>
    public static Texture Picture => picture.Value;

    public static void Playing(SceneObject page) => Open(page, match =>
    {
        Start(match, 43);
        // The player goes from the 60 points that Start gives to 85 and so passes the cat's 70:
        // the lead changes while the screen is up.
        Tween.After(1.6f, () => match.Say("match:update", SampleApp.Table(42, Own(85, 5), SampleApp.Participant(SampleApp.Cat, 70, 3), SampleApp.Participant(SampleApp.Robot, 40, 4))));
    });

    /// <summary>The player is ready before the others.</summary>
    public static void Waiting(SceneObject page) => Open(page, match =>
    {
        match.Game.Timer = 60;
        match.Open();
        // Play is not called here, so the reward and the start are given to the controller
        // directly, after the match has been opened.
        var machine = match.Container.Resolve<IMachineController>();
        machine.UpdateRewardAmount(match.Game.RewardValue);
        machine.StartGame();
        match.ShowPicture(Picture);
    });

    /// <summary>
    /// Calls Play without ShowPicture, so the match runs while the video has yet to arrive.
    /// </summary>
    public static void Loading(SceneObject page) => Open(page, match => match.Play(43, Own(0, 5), SampleApp.Participant(SampleApp.Cat, 0, 5), SampleApp.Participant(SampleApp.Robot, 0, 5)));

    public static void Still(SceneObject page) => Open(page, match =>
    {
        Start(match, 30);
        match.StillSeconds = 2;
    });

    public static void Lost(SceneObject page) => Open(page, match =>
    {
        Start(match, 30);
        // Waits a second, so there is a picture to lose.
        Tween.After(1, match.LosePicture);
    });

    public static void CutOff(SceneObject page) => Open(page, match =>
    {
        Start(match, 30);
        match.LoseConnection();
    });

    /// <summary>The last seconds, with a doubled grab armed and an opponent who has none left.</summary>
    public static void LastSeconds(SceneObject page) => Open(page, match =>
    {
        Start(match, 9);
        match.Screen.Controls.ElectrifyGrab(true);
        match.Say("match:update", SampleApp.Table(9, Own(60, 1), SampleApp.Participant(SampleApp.Cat, 70, 0), SampleApp.Participant(SampleApp.Robot, 40, 1)));
    });

    public static void Dropping(SceneObject page) => Open(page, match =>
    {
        Start(match, 30);
        // Calls the button's handler without a touch. It is told of the press but not of a
        // release, so the claw's button stays down. The handler has to be attached by then, or
        // this throws.
        match.Screen.Controls.CatchButton.OnClickStateChanged!(true);
    });

    public static void OutOfGrabs(SceneObject page) => Open(page, match =>
    {
        Start(match, 30);
        Tween.After(1.2f, () =>
        {
            // The standings with no grabs left go out before the round ends, and both messages
            // carry the same score.
            match.Say("match:update", SampleApp.Table(29, Own(60, 0), SampleApp.Participant(SampleApp.Cat, 70, 3), SampleApp.Participant(SampleApp.Robot, 40, 4)));
            match.Say("round-end", new { matchId = SampleApp.MatchId, isWin = false, view = Own(60, 0) });
        });
    });

    public static void TimeUp(SceneObject page) => Open(page, match =>
    {
        Start(match, 30);
        match.Say("match:times:up", new { matchId = SampleApp.MatchId });
    });

    public static void Opponent(SceneObject page) => Open(page, match =>
    {
        Start(match, 30);
        match.Container.Resolve<IMachineController>().AvatarChangeRequest(SampleApp.Cat);
    });

    public static void Settings(SceneObject page) => Open(page, match =>
    {
        Start(match, 30);
        match.Screen.Settings.OnShow();
    });

    public static void Ice(SceneObject page, int taps) => Hit(page, "FREEZE", () =>
    {
        // Tap i comes 0.5 + 0.1 × i seconds after the booster has struck: three taps fall at 0.5,
        // 0.6 and 0.7. With zero taps the ice stays whole.
        for (var i = 0; i < taps; i++)
            Tween.After(0.5f + i * 0.1f, () =>
            {
                TestInput.Press(Application.ScreenSize / 2);
                TestInput.Release();
            });
    });

    /// <param name="strokes">How often the finger has gone to and fro.</param>
    public static void Ink(SceneObject page, int strokes) => Hit(page, "INK_SPLASH", () =>
    {
        for (var i = 0; i < strokes; i++)
        {
            // Each stroke starts 260 below the last value: 1500, 1240, 980. The sixth starts at
            // 200 and ends at 100; a seventh would start at -60. As a local of the loop's body it
            // keeps its own value for each delayed action.
            var height = 1500 - i * 260;
            // A stroke lasts 0.1 seconds and the next begins 0.1 after it ends, so one finger is
            // enough for them all.
            Tween.After(0.5f + i * 0.2f, () => TestInput.Press(new Vector2(120, height)));
            Tween.After(0.6f + i * 0.2f, () => TestInput.Release(new Vector2(900, height - 100)));
        }
    });

    /// <summary>Ink that never ends, however much is rubbed.</summary>
    public static void EndlessInk(SceneObject page) => Open(page, match =>
    {
        Start(match, 43);
        // Opened by its own message and not through a booster, so that the duration and the share
        // to be rubbed away can be chosen here.
        Mediator.Raise(new OpenEffectPanel<EffectInkSplash>(PushMode.InFront, new(Duration: 1000, ErasePercentage: 2, BrushRadiusPercentage: 0.08f)));
    });

    /// <summary>The camera has sent another picture.</summary>
    public static void FilmOn() => picture.Value.Write(pixels);

    /// <summary>Only two play, for gems, with names as long as they may be.</summary>
    public static void Two(SceneObject page) => Open(page, match =>
    {
        // Currency, reward and opponents are set before Start, which begins the match with them.
        match.Game.CurrencyCode = "GEMS";
        match.Game.RewardValue = 2500000;
        match.Opponents = [(SampleApp.Cat, "WWWWWWWWWWWW")];
        Start(match, 120);
    });

    static void Hit(SceneObject page, string booster, Action then) => Open(page, match =>
    {
        Start(match, 43);
        Tween.After(1, () =>
        {
            // The cat is named as the one who plays the booster, so it strikes this player. Only
            // after that does the state's action run, and its delays count from here.
            match.Say("booster:applied", new { matchId = SampleApp.MatchId, playerId = SampleApp.Cat, code = booster });
            then();
        });
    });

    static void Start(SampleApp match, int seconds)
    {
        object[] players = [Own(60, 5), SampleApp.Participant(SampleApp.Cat, 70, 3), SampleApp.Participant(SampleApp.Robot, 40, 4)];
        // Play and the update get the same list, so the standings agree from the first moment.
        match.Play(seconds, players);
        // The crown moves only with news.
        match.Say("match:update", SampleApp.Table(seconds, players));
        match.ShowPicture(Picture);
    }

    static object Own(int score, int grabs) => SampleApp.Participant(SampleApp.Own, score, grabs,
        ("EXTRA_GRAB", 1, 3), ("NEXT_GRAB_MULTIPLIER", 0, 1), ("FREEZE", 0, 2), ("INK_SPLASH", 2, 5), ("TIME_OFF", 0, 0));

    static void Open(SceneObject page, Action<SampleApp> play)
    {
        var match = page.Add<SampleApp>();
        // Posted, so the steps run after the page is built and the app has joined the scene.
        Loop.Post(() => play(match));
    }

    // The claw hangs over the balls, as it does while one aims.
    static Texture Film()
    {
        using var machine = new ClawMachine("gallery", seed: 1, TimeProvider.System);
        using var filmed = new ManualResetEventSlim();
        // Subscribed before the wait, which would otherwise have nothing to end it.
        machine.Filmed += bgra =>
        {
            // Only the first picture is kept. Later ones are dropped, so the bytes do not change
            // while the texture is written from them.
            if (filmed.IsSet)
                return;
            bgra.CopyTo(pixels);
            // Set after the copy, so the waiting thread finds a whole picture.
            filmed.Set();
        };
        // Waits without a limit, so the picture has to be delivered from another thread.
        filmed.Wait();
        var texture = new Texture(ClawMachine.PictureWidth, ClawMachine.PictureHeight);
        texture.Write(pixels);
        return texture;
    }
}
