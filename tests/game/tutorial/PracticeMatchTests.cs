/*
 * Plays the practice match of a new player from its recording and checks the video, the match
 * clock, the scores and what the back end is told. The class also serves as the download service,
 * handing out a local script and recording whatever address is asked for. The constructor prepares
 * the back end and starts the tutorial without waiting for it; PlayUntil then steps the app and
 * presses lit controls until a condition holds. Two tests at the end check the parsing of times
 * and scripts on their own.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Tutorial;

/// <summary>The first minutes of a new player, with the recording that the practice back end serves.</summary>
public sealed class PracticeMatchTests : AppTest, ITutorialDownloadService
{
    readonly SceneTutorialController tutorials;
    readonly string broken = Path.GetTempFileName();
    int deletions;
    /// <summary>
    /// Read when the tutorial asks for the video, so a test that wants another one has to replace
    /// it before it steps the app.
    /// </summary>
    string recording = Practice.Json.DataPath("tutorial/match.mp4");

    public PracticeMatchTests()
    {
        // Without a video player the tests count as skipped, not as failed.
        Assert.SkipWhen(VideoPlayer.Missing is not null, VideoPlayer.Missing ?? "");
        App.BackEnd.Answers("POST /api/ftue", new { success = true });
        App.BackEnd.Answers("GET /api/ftue/dummy-opponents", new { opponents = new[] { "Juno", "Pixel" }.Select(nickname => new { nickname, cosmetics = new { } }) });
        App.BackEnd.Answers("GET /api/ftue/general", new
        {
            status = "started",
            meta = new { videoConfig = new { jsonPath = "steps.json", videoPath = "match.mp4" }, gameConfig = new { timer = 45 } },
            items = new[] { new { code = "GEMS", quantity = 50000 } },
        });
        tutorials = Scene.FindFirst<SceneTutorialController>()!;
        Open<ArenaSubPanel>();
        // The answers above have to be in place before this, as the tutorial asks for them once it
        // runs.
        tutorials.RunTutorialAndWaitForEnd(IdTutorial.FTUETutorial, PushMode.InFront, default).Forget();
    }

    /// <summary>
    /// The last quoted word of each body is the status: {"type":"general","status":"started"} split
    /// at its quotes ends in started and a brace, and [^2] takes the former.
    /// </summary>
    string Events => string.Join(' ', App.BackEnd.Sent.Where(sent => sent.Call == "POST /api/ftue").Select(sent => sent.Body.Split('"')[^2]));

    IEnumerable<string> Texts => tutorials.Object.AllInChildren<Label>().Where(label => label.Object.IsActiveInScene).Select(label => label.Text);

    static TutorialTimer Timer => Scene.FindFirst<TutorialTimer>()!;

    public override void Dispose()
    {
        base.Dispose();
        File.Delete(broken);
    }

    Task<string?> ITutorialDownloadService.DownloadText(string address, CancellationToken token) => Task.FromResult<string?>(File.ReadAllText(Practice.Json.DataPath("tutorial/steps.json")));

    Task<string?> ITutorialDownloadService.DownloadVideo(string address, CancellationToken token) => Task.FromResult<string?>(recording);

    void ITutorialDownloadService.DeleteVideo() => deletions++;

    [Fact]
    public void Whoever_presses_what_is_lit_wins_the_match_and_its_prize()
    {
        PlayUntil(() => Texts.Contains("Press to move left"));
        Assert.Contains("Grabs 3/3", Texts);
        // The clock starts with the 45 seconds that the back end gave as timer and has not moved
        // before the first press.
        Assert.Equal(45, Timer.TimeLeft);
        // Set only now, when the begin has been answered, so that it is the report of the end that
        // hangs. The call is listed as sent all the same, which lets the next line go on.
        var end = App.BackEnd.Hangs("POST /api/ftue");
        PlayUntil(() => Events != "started");
        Assert.Equal("started finished", Events);
        Assert.Equal(1, deletions);
        Assert.Contains("Grabs 0/3", Texts);
        // The recording's length, however long the player has thought.
        Assert.Equal(45 - 23, Timer.TimeLeft, 0.01);
        // The scores are copied from the header now, because three seconds later they are looked
        // for among the texts then on the screen; both have to agree.
        string[] seen = [.. Scene.FindFirst<MachineHeader>()!.Object.AllInChildren<Label>().Select(label => label.Text)];
        Run(3);
        Assert.All(["16", "5", "4"], score => Assert.True(seen.Contains(score) && Texts.Contains(score)));

        // What this end opens to him is known once the back end has heard of it.
        var before = Profiles();
        end.SetResult(new { success = true });
        Run(1);
        Assert.Equal(before + 1, Profiles());

        int Profiles() => App.BackEnd.Sent.Count(sent => sent.Call == "GET /api/profile");
    }

    [Fact]
    public void What_has_to_be_pressed_stays_lit_when_the_window_changes_its_shape()
    {
        PlayUntil(() => Texts.Contains("Press to move left"));
        Application.ScreenSize = new(700, 1080);
        Run(1);
        // Can be reached only if the lit control is still usable in the new shape; otherwise
        // PlayUntil runs into its time limit.
        PlayUntil(() => Texts.Contains("Now away from you"));
    }

    [Fact]
    public void A_step_back_takes_back_what_has_happened_since()
    {
        PlayUntil(() => Texts.Contains("Red balls are worth 5 points"));
        Assert.Contains("Grabs 2/3", Texts);
        for (var i = 0; i < 2; i++)
        {
            Mediator.Raise(new TutorialStepBackEvent());
            Run(1);
        }

        // Video and clock go back together: 1.6 seconds played and 43.4 left make up the 45. The
        // grab that was spent is returned too.
        Assert.Equal((1.6, 43.4), (Math.Round(Scene.FindFirst<VideoPlayer>()!.Time, 1), Math.Round(Timer.TimeLeft, 1)));
        Assert.Contains("Grabs 3/3", Texts);
        // The match stands still after the steps back until it is told to go on.
        Mediator.Raise(new TutorialResumeEvent());
        Run(0.5f);
        Assert.Contains("Drop the claw!", Texts);
    }

    /// <summary>
    /// Half of the file, a thousandth of it and an empty one.
    /// </summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(0.001)]
    [InlineData(0)]
    public void A_broken_recording_ends_in_the_arena_with_a_word_and_pays_nothing(double share)
    {
        // Reads the whole recording first and only then puts the shortened copy in its place; the
        // next line must not come earlier.
        File.WriteAllBytes(broken, File.ReadAllBytes(recording)[..(int)(new FileInfo(recording).Length * share)]);
        recording = broken;
        PlayUntil(() => !tutorials.IsTutorialRunning);
        // No end is reported, and so no prize is asked for.
        Assert.Equal("started", Events);
        Assert.Contains(Scene.FindFirst<InfoPanelView>()!.Object.AllInChildren<Label>(), label => label.Text == LocalizationService.Get(LocKeys.Tutorial.MatchLost));
        Assert.False(tutorials.IsOpen);
    }

    [Fact]
    public void Whoever_leaves_is_asked_about_the_practice_match_and_has_skipped_it()
    {
        PlayUntil(() => Texts.Contains("Press to move left"));
        Scene.FindFirst<VideoTutorialView>()!.Settings.OnLeave!();
        Run(1);
        var question = Scene.FindFirst<QuestionPanelView>()!.Object;
        Assert.Contains(question.AllInChildren<Label>(), label => label.Text == LocalizationService.Get(LocKeys.Tutorial.LeaveGameQuestion));
        TestInput.Tap(question.AllInChildren<Button>().First(button => button.Object.AllInChildren<Label>().Any(label => label.Text == "YES")));
        Run(2);
        Assert.Equal("started skipped", Events);
        Assert.False(tutorials.IsTutorialRunning || tutorials.IsOpen);
    }

    /// <summary>
    /// One minute and five seconds are 65, and ,250 adds a quarter. A minute with one digit and an
    /// hour of 24 are not accepted and give 0.
    /// </summary>
    [Theory]
    [InlineData("00:01:05", 65)]
    [InlineData("00:01:05,250", 65.25)]
    [InlineData("00:1:05", 0)]
    [InlineData("24:00:00", 0)]
    public void Times_are_read(string text, float seconds) => Assert.Equal(seconds, TimeParser.ParseToSeconds(text));

    [Fact]
    public void Only_whole_scripts_count_and_everybody_has_his_seat_whoever_is_named_first()
    {
        // The last of these has a step with order and times but no action, and that is enough to
        // refuse the script.
        foreach (var rubbish in new[] { null, "", "<html>", """{"steps":[]}""", """{"steps":[null]}""", """{"steps":[{"order":1,"start":"00:00:00","end":"00:00:01"}]}""" })
            Assert.Null(VideoTutorialConfig.Parse(rubbish));
        var script = VideoTutorialConfig.Parse("""
            {"steps":[
              {"order":2,"start":"00:00:01","end":"00:00:02","action":"grab","activities":[
                {"player":"Opponent2","delay":0,"duration":0,"type":"dance","amount":7},{"player":"Opponent2","delay":0,"duration":0,"type":"grab","amount":5}]},
              {"order":1,"start":"00:00:00","end":"00:00:01","action":"tap_continue"}]}
            """)!;
        // The dance brings nothing and the grab 5 points. They go to the third seat although no
        // one else is named in the script.
        Assert.Equal([0, 0, 5], script.CountScores());
        // Steps are sorted by their order, not by their place in the text, and an action that is
        // not known becomes None.
        Assert.Equal([TutorialAction.None, TutorialAction.Grab], script.Steps.Select(step => step.Awaited));
    }

    /// <summary>
    /// Autofac disposes of an instance together with its container unless it is owned elsewhere;
    /// this one is disposed of by xUnit.
    /// </summary>
    protected override void Configure(ContainerBuilder builder) => builder.RegisterInstance<ITutorialDownloadService>(this).ExternallyOwned();

    // Presses whatever is lit.
    void PlayUntil(Func<bool> condition)
    {
        // The recording is read at its own pace, whatever time passes for the app.
        for (var limit = Environment.TickCount64 + 60_000; !condition(); Thread.Sleep(1))
        {
            // Measured in real time, since a condition that is never met would otherwise keep the
            // loop going for ever.
            Assert.True(Environment.TickCount64 < limit);
            Loop.Step(1 / 15f, draws: false);
            // The condition is checked again after the step, so that nothing is pressed once the
            // awaited moment is on the screen.
            if (!condition() && tutorials.Object.AllInChildren<Control>().FirstOrDefault(control => control.IsUsable && (control is JentriButton || control.Name == "Anywhere")) is { } lit)
                TestInput.Tap(lit);
        }
    }
}
