/*
 * Plays matches on the machine screen without a back end: App.Say delivers news as if it came over
 * the line, App.Answer decides how a sent command is answered, and Run or Loop.Step moves time on.
 * What the player would notice is read back through Blocker, CanSteer and TextsInView, and what
 * went out is read from App.Sent. App.Sent keeps growing from the start of a test, so it is
 * cleared before a whole list is compared. Tests begin with Play, or with App.Open and
 * Machine.TakeOver where the time before the start of the match matters.
 */
using Autofac;
using Game.Tests.Framework;
using Game.Tests.Ui;
using Newtonsoft.Json;
using Xunit;
using static SampleApp;

namespace Game.Tests.Machine;

public class MachineTests : AppTest
{
    readonly RecordingLog log = new();
    /// <summary>
    /// Filled by the subscription in the constructor. xUnit builds a new instance for each test
    /// case, so it starts empty every time.
    /// </summary>
    readonly List<OpenResultsScreen> results = [];

    public MachineTests()
    {
        Mediator.Subscribe<OpenResultsScreen>(results.Add);
    }

    MachineControlsView Controls => App.Screen.Controls;

    /// <summary>
    /// Both buttons have to be usable, so a false value only says that at least one of them is
    /// locked.
    /// </summary>
    bool CanSteer => Controls.LeftButton.IsUsable && Controls.CatchButton.IsUsable;

    /// <summary>
    /// The pattern is also false when there is no screen at all, so a closed match and a missing
    /// screen read the same.
    /// </summary>
    bool IsOpen => App.Screen is { Object.IsActiveInScene: true, IsOpen: true };

    /// <summary>
    /// The log goes last, so that it still exists while the base class takes the app down.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        log.Dispose();
    }

    /// <summary>
    /// Panels are asked for both before the match and during it. The later ones must not end up
    /// above the match screen, and must not lock its buttons either.
    /// </summary>
    [Fact]
    public void Whatever_opens_or_settles_behind_a_match_leaves_it_alone()
    {
        Open<ArenaSubPanel>();
        Mediator.Raise(new OpenWithdrawalPanel(PushMode.InFront, WithdrawalViewState.Pending));
        Run(1);
        Play();
        Mediator.Raise(new OpenLevelUpScreen(new(new(new(1, 0, 100, null), new(2, 0, 200, null), [new(2, 200, null)])), null, PushMode.InFront));
        Mediator.Raise(new OpenWithdrawalPanel(PushMode.InFront, WithdrawalViewState.Failed));
        Open<ShopSubPanel>();
        Run(1);
        Assert.Same(App.Screen, App.Container.Resolve<INavigationManager>().Top);
        Assert.True(CanSteer);
    }

    [Fact]
    public void Commands_go_one_at_a_time_and_a_lost_one_leaves_only_the_stop_behind_it()
    {
        // One open task for each command, in the order of sending, so that the test decides when
        // and how each one ends: 0 is "left", 1 is "stop", 2 is "catch".
        var answers = new List<TaskCompletionSource<object?>>();
        Play();
        App.Sent.Clear();
        App.Answer = _ =>
        {
            answers.Add(new());
            return answers[^1].Task;
        };

        // "left" is still unanswered when the finger goes up and the catch button is pressed.
        // Neither may go out yet, and of the two only the stop may follow later; the catch is
        // forgotten.
        Hold(Controls.LeftButton);
        TestInput.Release(default);
        Hold(Controls.CatchButton);
        Assert.Equal(["left"], App.Sent);
        Assert.False(CanSteer);

        // No step of the loop lies between this and the next check, so the stop has to go out as
        // soon as the failure is known.
        answers[0].SetException(new InvalidOperationException("line cut"));
        Assert.Equal(["left", "stop"], App.Sent);
        answers[1].SetResult(new MachineOkResponseDto(true, null));
        Run(0.1f);
        Assert.True(CanSteer);

        // A drop that the machine refuses gives the controls back.
        TestInput.Release(default);
        Hold(Controls.CatchButton);
        Assert.Equal(["left", "stop", "catch"], App.Sent);
        answers[2].SetResult(new MachineOkResponseDto(false, "The claw is busy"));
        Run(0.1f);
        Assert.True(CanSteer);
    }

    /// <summary>
    /// The first command hangs. After 1.8 seconds nothing is said yet, after about 2.2 the blocker
    /// is up. The catch pressed in between must not be sent when the line speaks again, as a drop
    /// at that moment would surprise the player.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_silent_line_is_told_of_and_never_drops_the_claw_later(bool isAnsweredInTheEnd)
    {
        Play();
        App.Sent.Clear();
        var answer = new TaskCompletionSource<object?>();
        // Only "left" hangs; whatever else is sent gets its yes at once.
        App.Answer = name => name == "left" ? answer.Task : Task.FromResult<object?>(new MachineOkResponseDto(true, null));
        Hold(Controls.LeftButton);
        TestInput.Release(default);
        Run(1.8f);
        Assert.Null(Blocker);
        Hold(Controls.CatchButton);
        TestInput.Release(default);
        Run(0.4f);
        Assert.Equal(("Connection trouble", false), (Blocker, CanSteer));

        // A null stands for a command that came to nothing. Then the app asks how the match stands
        // before it sends the stop; after a real answer the stop follows directly.
        answer.SetResult(isAnsweredInTheEnd ? new MachineOkResponseDto(true, null) : null);
        Run(0.1f);
        Assert.Equal(isAnsweredInTheEnd ? ["left", "stop"] : ["left", "reconnect", "stop"], App.Sent);
        Assert.Equal((null, true), (Blocker, CanSteer));
    }

    /// <summary>
    /// The numbers behind a booster's code are how often it was used and how many are left: (0, 2)
    /// becomes (1, 1) by one use. One is still left after the use, so only the waiting drop can
    /// keep the button from working.
    /// </summary>
    [Fact]
    public void A_double_grab_that_waits_for_its_drop_cannot_be_tapped_again()
    {
        var used = Participant(Own, 0, 5, ("NEXT_GRAB_MULTIPLIER", 1, 1));
        Play(Participant(Own, 0, 5, ("NEXT_GRAB_MULTIPLIER", 0, 2)));
        // The trip through JSON turns the test's anonymous object into the type that the app
        // expects as an answer. Of the commands only "catch" is refused.
        App.Answer = name => Task.FromResult<object?>(name == "booster:use"
            ? JsonConvert.DeserializeObject<ParticipantMetadataDto>(JsonConvert.SerializeObject(used))
            : new MachineOkResponseDto(name != "catch", name == "catch" ? "The claw is busy" : null));
        Assert.True(LooksReady());
        // The second tap comes a second after the first, so it is the pending double grab that
        // stops it and not the short pause after a tap.
        TapBooster();
        TapBooster();
        Assert.False(LooksReady());
        // The machine has not taken this drop.
        Hold(Controls.CatchButton);
        TestInput.Release(default);
        TapBooster();
        Assert.Single(App.Sent, "booster:use");
        App.Answer = null;
        Hold(Controls.CatchButton);
        // The end of the round brings the new count, and with one booster left the button has to
        // come back.
        App.Say("round-end", new { matchId = MatchId, view = used });
        Assert.True(DoubleGrab().IsUsable && LooksReady());

        // Compares the picture with that of a bright booster that is not pressed in, because a
        // button could look ready and still be locked, or the other way round.
        bool LooksReady() => DoubleGrab().Object.Get<Image>()!.Sprite == MachineBoxes.Booster(isDull: false, sunk: 0);

        void TapBooster()
        {
            TestInput.Tap(DoubleGrab());
            Run(1);
        }

        Button DoubleGrab() => Controls.Object.AllInChildren<MachineBooster>().Single(booster => booster.BoosterCode == "NEXT_GRAB_MULTIPLIER").Object.Get<Button>()!;
    }

    /// <summary>
    /// Taps fall at 0, 0.15 and 1.45 seconds. The second is swallowed as a double tap, the third
    /// counts, so the pause has to end somewhere between.
    /// </summary>
    [Fact]
    public void A_double_tap_uses_one_booster_and_the_next_can_be_used_a_moment_later()
    {
        Play(Participant(Own, 0, 5, ("EXTRA_GRAB", 0, 5)));
        var uses = 0;
        // The arguments are evaluated from left to right, so uses has already grown when 5 - uses
        // is read: the first use answers (1, 4), the second (2, 3).
        App.Answer = name => Task.FromResult<object?>(name == "booster:use"
            ? JsonConvert.DeserializeObject<ParticipantMetadataDto>(JsonConvert.SerializeObject(Participant(Own, 0, 5, ("EXTRA_GRAB", ++uses, 5 - uses))))
            : new MachineOkResponseDto(true, null));
        TapBooster(0.15f);
        TapBooster(1.3f);
        Assert.Equal(1, uses);
        TapBooster(0.15f);
        Assert.Equal(2, uses);

        void TapBooster(float secondsAfter)
        {
            TestInput.Tap(Controls.Object.InChildren<MachineBooster>()!);
            Run(secondsAfter);
        }
    }

    [Fact]
    public void A_machine_that_takes_no_drop_any_more_is_asked_whether_the_match_is_over()
    {
        Play();
        App.Answer = _ => Task.FromResult<object?>(new MachineOkResponseDto(false, "There is no match"));
        for (var drop = 1; drop <= 3; drop++)
        {
            // Checked before each drop, so it also proves that one or two refusals are not enough.
            // Only the third makes the app ask.
            Assert.DoesNotContain("reconnect", App.Sent);
            Hold(Controls.CatchButton);
            TestInput.Release(default);
        }

        Assert.Contains("reconnect", App.Sent);
    }

    /// <summary>
    /// First a round that ends properly, after which 23 quiet seconds lead to no question. Then a
    /// round of which only the match:update arrives: without its round-end the app has to ask, and
    /// to ask once.
    /// </summary>
    [Fact]
    public void A_round_of_whose_end_nobody_tells_is_asked_for()
    {
        Play();
        Hold(Controls.CatchButton);
        EndRound(Own, score: 3, grabs: 4);
        Run(23);
        Assert.DoesNotContain("reconnect", App.Sent);

        TestInput.Release(default);
        Hold(Controls.CatchButton);
        App.Say("match:update", Table(60, Participant(Own, 3, 3)));
        Run(23);
        Assert.Single(App.Sent, "reconnect");
        // For the app most of a minute has passed.
        App.Stage.HandleRejoin(Snapshot(score: 3, grabs: 3, secondsLeft: 60));
        Assert.True(CanSteer);
    }

    /// <summary>
    /// An update starts the wait anew. After 15 and another 15 seconds nothing is asked, although
    /// 30 have passed in all; 8 more make 23 since the last news, and then the question goes out.
    /// </summary>
    [Fact]
    public void Whoever_has_no_grabs_left_asks_for_the_end_when_the_others_fall_silent()
    {
        Play();
        EndRound(Own, score: 3, grabs: 0);
        Run(15);
        App.Say("match:update", Table(60, Participant(Own, 3, 0), Participant(Cat, 5, 0)));
        Run(15);
        Assert.DoesNotContain("reconnect", App.Sent);
        Run(8);
        Assert.Single(App.Sent, "reconnect");
    }

    [Fact]
    public void Only_an_accepted_start_opens_the_grab_and_another_is_sent_while_grabs_are_left()
    {
        // The lambda reads this variable at each call, so a new value changes the answer to the
        // next start without setting App.Answer again. Null is no acceptance.
        MachineOkResponseDto? answer = null;
        App.Answer = _ => Task.FromResult<object?>(answer);
        Play();
        Run(0.5f);
        Assert.False(CanSteer);

        answer = new MachineOkResponseDto(true, null);
        Run(1);
        Assert.True(CanSteer);

        // The answer turns to a refusal before the round ends, so the start that follows is
        // refused and the controls stay locked. The app has to try again by itself within the next
        // second.
        Hold(Controls.CatchButton);
        answer = new MachineOkResponseDto(false, "The claw is busy");
        EndRound(Own, score: 0, grabs: 4);
        Run(0.1f);
        Assert.False(CanSteer);
        answer = new MachineOkResponseDto(true, null);
        Run(1);
        Assert.True(CanSteer);

        answer = new MachineOkResponseDto(false, "No grabs left");
        // With no grabs left the refusal is final, and three seconds must pass without another
        // start.
        App.Say("round-end", new { matchId = MatchId, view = Participant(Own, 0, 0) });
        App.Sent.Clear();
        Run(3);
        Assert.Empty(App.Sent);
    }

    /// <summary>
    /// Each refused start also brings an error message with it. The dialog may open for the first
    /// one only, even after the player has closed it, while the app keeps asking behind it.
    /// </summary>
    [Fact]
    public void Why_no_grab_opens_is_said_once_however_often_it_is_asked_for()
    {
        var dialogs = 0;
        App.Container.Resolve<InfoPanelView>().OnBeforeOpen += () => dialogs++;
        Play();
        Hold(Controls.CatchButton);
        TestInput.Release(default);
        App.Answer = name =>
        {
            App.Say("business:exception", new { errors = new[] { new { code = 1, message = "Out of order" } } });
            return Task.FromResult<object?>(new MachineOkResponseDto(false, "Out of order"));
        };
        EndRound(Own, score: 0, grabs: 4);
        Run(1);
        Tap("OK");
        Run(5);
        Assert.Equal(1, dialogs);
        // The count includes the start that Play brought about. More than four show that the
        // silence does not come from giving up.
        Assert.True(App.Sent.Count(name => name == "machine:start") > 4);
    }

    /// <summary>
    /// Either news may be the first that is heard of the match, and both have to open the controls.
    /// </summary>
    [Theory]
    [InlineData("match:started")]
    [InlineData("match:update")]
    public void The_claw_waits_for_the_match_and_only_those_who_came_to_it_are_seen(string start)
    {
        App.Open();
        // Done by hand instead of with Play, as Play would also start the match. The machine is
        // asked to start here before any news of the match has come.
        Machine.TakeOver();
        Machine.StartGame();
        App.ShowPicture(new Texture(72, 128));
        Run(0.5f);
        Assert.Contains("machine:start", App.Sent);
        // Most matches begin before anybody could read it.
        Assert.Equal((null, false), (Blocker, CanSteer));
        // Now 1.5 seconds have passed since the start, and the wait is long enough to be
        // explained.
        Run(1);
        Assert.Equal(("Waiting for players…", false), (Blocker, CanSteer));

        App.Say(start, Table(30, Participant(Own, 0, 5), Participant(Robot, 0, 5)));
        Run(0.1f);
        Assert.Equal((null, true), (Blocker, CanSteer));
        // Two came to the match, so the lobby lists just these two in their order, and no third
        // seat may stay visible.
        Assert.Equal([Own, Robot], App.Container.Resolve<ILobbyService>().GetSnapshot().Players.Select(player => player.PlayerModel.PlayerId));
        Assert.Equal(2, Seats.Count(seat => seat.IsActive));
    }

    [Fact]
    public void A_round_opens_the_next_grab_when_it_was_the_players_own_and_none_after_the_last()
    {
        Play();
        Hold(Controls.CatchButton);
        Assert.False(CanSteer);
        // The end of another player's round must not open the controls while the own claw is still
        // down.
        EndRound(Cat, score: 3, grabs: 4);
        Assert.False(CanSteer);
        EndRound(Own, score: 3, grabs: 1);
        Assert.True(CanSteer);

        // One that names nobody can only be the player's.
        Hold(Controls.CatchButton);
        App.Say("round-end", new { matchId = MatchId });
        Assert.True(CanSteer);

        EndRound(Own, score: 3, grabs: 0);
        Assert.Equal("OUT OF GRABS!", Blocker);
        // The words go after about two seconds, but the controls stay locked, because it is the
        // missing grab that locks them and not the blocker.
        Run(2.2f);
        Assert.Null(Blocker);
        Assert.False(CanSteer);

        App.Sent.Clear();
        App.Say("match:times:up", new { matchId = MatchId });
        Assert.Equal("TIME’S UP!", Blocker);
        // The time is up, so neither a grab that is left nor a rejoin may send another start.
        EndRound(Own, score: 5, grabs: 1);
        App.Stage.HandleRejoin(Snapshot(score: 5, grabs: 1));
        Assert.Empty(App.Sent);
        Assert.False(CanSteer);
    }

    /// <summary>
    /// With -20 the end lies 20 seconds in the past and the words appear; with null the snapshot
    /// carries no end, so play goes on. That is why "words is null" also serves as the expected
    /// CanSteer.
    /// </summary>
    [Theory]
    [InlineData(-20, "TIME’S UP!")]
    // Of a match whose end nobody has told.
    [InlineData(null, null)]
    public void Whoever_comes_back_after_the_time_was_up_reads_so(int? secondsLeft, string? words)
    {
        Play();
        App.Stage.HandleRejoin(Snapshot(score: 3, grabs: 3, secondsLeft));
        Run(0.1f);
        Assert.Equal((words, words is null), (Blocker, CanSteer));
        // Somebody has brought more of it.
        App.Say("match:update", Table(20, Participant(Own, 3, 3)));
        Assert.Equal((null, true), (Blocker, CanSteer));
    }

    [Fact]
    public void News_of_other_matches_change_nothing_and_a_missed_start_is_made_up()
    {
        App.Open();
        Machine.TakeOver();
        // No match is known yet, so this is thrown away and its score of 9 never shows. The update
        // after it makes up for the missed start.
        App.Say("round-end", new { matchId = MatchId, view = Participant(Own, 9, 4) });
        App.Say("match:update", Table(30, Participant(Own, 2, 4)));
        Assert.Equal(MatchId, Machine.CurrentMatchId);

        App.Sent.Clear();
        App.Say("match:started", new { matchId = "other", participants = new[] { Participant(Own, 8, 1) } });
        App.Say("match:update", new { matchId = "other", participants = new[] { Participant(Own, 8, 1) } });
        App.Say("match:ended", new { matchId = "other", participants = new[] { new { playerId = Own } } });
        App.Say("match:times:up", new { matchId = "other" });
        Assert.Equal(MatchId, Machine.CurrentMatchId);
        Assert.Equal("2", ScoreOf(0));
        Assert.Empty(results);
        // The round-end that came too early and the four messages about "other" make five.
        Assert.Equal(5, log.Lines.Count(line => line.Message.StartsWith("Discarding")));
    }

    /// <summary>
    /// The results are announced at once, while the match screen closes later. In between the
    /// player may already have joined the next queue, and the closing screen must not end that
    /// session.
    /// </summary>
    [Fact]
    public void The_end_shows_the_results_and_leaves_the_next_match_alone()
    {
        Play();
        App.Say("match:ended", new { matchId = MatchId, participants = new[] { new { playerId = Own, score = 9, position = 1 } } });
        Assert.Equal(9, Assert.Single(results).Standings[0].Score);
        Assert.True(IsOpen);

        // "Play again" before the old screen has gone.
        Run(1);
        var matchmaking = App.Container.Resolve<IMatchmakingService>();
        matchmaking.StartSession();
        matchmaking.JoinQueue("next").Forget();
        var heard = 0;
        // Subscribed before the old screen goes, so a clean-up that drops the handlers of the new
        // session would leave heard at 0.
        matchmaking.Events.OnQueueUpdate += _ => heard++;
        Run(2);
        Assert.False(IsOpen);
        App.Say("queue:update", new { queueId = "next" });
        Assert.Equal(1, heard);
    }

    /// <summary>
    /// Before TakeOver the end belongs to nobody here and shows nothing. Afterwards it counts, even
    /// though match:started never came.
    /// </summary>
    [Fact]
    public void A_match_that_ends_before_it_starts_still_has_results()
    {
        App.Open();
        App.Say("match:ended", new { matchId = MatchId, participants = new[] { new { playerId = Own } } });
        Assert.Empty(results);
        Machine.TakeOver();
        App.Say("match:ended", new { matchId = MatchId, participants = new[] { new { playerId = Own } } });
        Assert.Single(results);
    }

    /// <summary>
    /// The app waits well past the 30 seconds of the match before it asks: not yet after 51
    /// seconds, but by 53. An answer keeps the screen open; without one it closes within 6 seconds
    /// and tells the player why.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_end_of_which_nobody_tells_is_asked_for_and_nobody_waits_for_ever(bool isAnswered)
    {
        Play();
        Run(51);
        Assert.DoesNotContain("reconnect", App.Sent);
        Run(2);
        Assert.Contains("reconnect", App.Sent);
        if (isAnswered)
            Mediator.Raise(new MatchStateReceived(ReconnectRequired: true, Snapshot(score: 0, grabs: 5)));
        Run(6);
        Assert.Equal(isAnswered, IsOpen);
        Assert.Equal(!isAnswered, TextsInView().Contains("The connection was lost"));
    }

    /// <summary>
    /// All three carry the same payload, but only gateway:exception shows the message in it. The
    /// match:started here has neither a match nor participants and so ends as a general failure.
    /// </summary>
    [Theory]
    [InlineData("match:machine:unavailable", "The match was called off")]
    [InlineData("gateway:exception", "Out of order")]
    [InlineData("match:started", "Something went wrong. Please try again.")]
    public void What_ends_a_match_closes_its_screen_with_a_word(string news, string word)
    {
        App.Open();
        Machine.TakeOver();
        Run(0.5f);
        App.Say(news, new { errors = new[] { new { code = 1, message = "Out of order" } } });
        Run(1);
        Assert.False(IsOpen);
        Assert.Contains(word, TextsInView());
    }

    /// <summary>
    /// StartGame may be called late, when the match is already lost. It must then begin nothing, so
    /// no question about the match goes out in the 25 seconds after it.
    /// </summary>
    [Fact]
    public void A_match_that_was_lost_while_its_prize_was_shown_is_not_started()
    {
        App.Open();
        Machine.TakeOver();
        App.Say("match:machine:unavailable", null);
        Run(1);
        Machine.StartGame();
        Run(25);
        Assert.DoesNotContain("reconnect", App.Sent);
    }

    /// <summary>
    /// The settings lie over the first match when it is lost. If they stayed on the stack, they
    /// would cover the second one, and a tap on the catch button would not reach it.
    /// </summary>
    [Fact]
    public void A_match_that_was_lost_behind_the_settings_does_not_leave_them_to_the_next_one()
    {
        Play();
        TestInput.Tap(App.Screen.Header.Info.SettingsButton);
        App.Say("match:machine:unavailable", null);
        Run(1);
        Tap("OK");
        Play();
        Run(1);
        Assert.True(TestInput.Reaches(Controls.CatchButton));
    }

    [Theory]
    [InlineData("the question whether to leave")]
    [InlineData("the lost picture")]
    [InlineData("a word of the back end")]
    public void What_was_left_open_in_a_match_is_gone_with_its_end(string dialog)
    {
        Play();
        if (dialog == "the lost picture")
        {
            App.LosePicture();
        }
        else if (dialog == "a word of the back end")
        {
            App.Say("business:exception", new { errors = new[] { new { code = 1, message = "Not now" } } });
        }
        else
        {
            TestInput.Tap(App.Screen.Header.Info.SettingsButton);
            Run(1);
            Tap("LEAVE MATCH");
        }

        Run(1);
        // Makes sure that a dialog was there at all; otherwise the last check would pass without
        // proving anything.
        Assert.True(IsDialogOpen());
        App.Say("match:ended", new { matchId = MatchId, participants = new[] { new { playerId = Own } } });
        Run(1);
        Assert.False(IsDialogOpen());

        bool IsDialogOpen() => App.Container.Resolve<InfoPanelView>().IsOpen || App.Container.Resolve<QuestionPanelView>().IsOpen;
    }

    /// <summary>
    /// The button is still held down when the match is lost, and the finger goes up only after the
    /// screen has closed, so stopping the motor must not depend on that button.
    /// </summary>
    [Fact]
    public void The_motor_falls_silent_with_a_machine_that_was_lost_under_the_players_finger()
    {
        var audio = new SceneObject("Audio").Add<GameAudioManager>();
        Scene.Add(audio.Object);
        Play();
        Hold(Controls.LeftButton);
        // The looping source is the motor. Single also fails if none or more than one is looping,
        // so the press must have started just one.
        var motor = audio.Sounding.Single(source => source.Loop);
        App.Say("match:machine:unavailable", null);
        Run(1);
        TestInput.Release(default);
        Assert.False(motor.IsPlaying);
    }

    /// <summary>
    /// The same refusal is sent twice. With no grabs left it is expected, so it is neither shown
    /// nor logged above the plain level; with two grabs left it is news to the player and is shown,
    /// but does not close the screen.
    /// </summary>
    [Fact]
    public void A_refusal_after_the_last_grab_is_not_worth_a_word()
    {
        Play();
        var refusal = new { errors = new[] { new { code = 1806, message = "No grabs left" } } };
        App.Answer = _ => Task.FromResult<object?>(new MachineOkResponseDto(false, "No grabs left"));
        // Leaves out what was logged while the match started, so that only the refusal is judged.
        log.Clear();
        EndRound(Own, 0, 0);
        App.Say("business:exception", refusal);
        Run(1);
        Assert.DoesNotContain("No grabs left", TextsInView());
        Assert.All(log.Lines, line => Assert.Equal(LogType.Log, line.Type));
        App.Say("match:update", Table(30, Participant(Own, 0, 2)));
        App.Say("business:exception", refusal);
        Run(1);
        Assert.Contains("No grabs left", TextsInView());
        Assert.True(IsOpen);
    }

    /// <summary>
    /// An error with code 1 opens the info panel in other tests; this code must not.
    /// </summary>
    [Fact]
    public void Maintenance_has_a_screen_of_its_own_and_no_second_word()
    {
        Play();
        App.Say("business:exception", new { errors = new[] { new { code = 2800, message = "Back soon" } } });
        Run(1);
        Assert.False(App.Container.Resolve<InfoPanelView>().IsOpen);
    }

    /// <summary>
    /// After YES the screen waits for the answer, but not for long: answered or failed, it is gone
    /// within a second; with a silent back end it is still there after one second and gone after
    /// three.
    /// </summary>
    [Theory]
    [InlineData("NO", null, true)]
    [InlineData("YES", "answered", false)]
    [InlineData("YES", "silent", false)]
    [InlineData("YES", "failed", false)]
    public void Leaving_is_asked_for_and_never_gets_stuck(string answer, string? backEnd, bool staysOpen)
    {
        Play();
        App.Answer = _ => backEnd switch
        {
            "silent" => new TaskCompletionSource<object?>().Task,
            "failed" => throw new InvalidOperationException("line cut"),
            _ => Task.FromResult<object?>(new MachineOkResponseDto(true, null)),
        };
        TestInput.Tap(App.Screen.Header.Info.SettingsButton);
        Run(1);
        Tap("LEAVE MATCH");
        Run(1);
        Tap(answer);
        Run(1);
        Assert.Equal(staysOpen || backEnd == "silent", IsOpen);
        Run(2);
        Assert.Equal(staysOpen, IsOpen);
        Assert.Equal(staysOpen, CanSteer);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Back_from_another_program_the_controls_wait_for_the_picture_but_not_for_ever(bool pictureComes)
    {
        Play();
        Machine.HandleFocusGained();
        // The first start of the video came with the match, the second with the return to the app.
        // Until that one shows a picture or fails, the controls stay locked.
        Assert.Equal((2, false), (App.Restarts, CanSteer));
        if (pictureComes)
            App.ShowPicture(new Texture(72, 128));
        else
            App.LosePicture();
        Run(1);
        // A lost picture also opens a dialog, so the button's own Interactable is read here and
        // not CanSteer.
        Assert.True(Controls.LeftButton.Interactable);
    }

    [Fact]
    public void Nothing_turns_unseen_beneath_the_picture()
    {
        Play();
        Assert.DoesNotContain(App.Screen.StreamView.Object.AllInChildren<ClawSpinner>(), spinner => spinner.Object.IsActiveInScene);
    }

    /// <summary>
    /// The limit lies between 1.4 and 1.6 seconds without a new picture, and the notice goes as
    /// soon as the picture moves again.
    /// </summary>
    [Fact]
    public void A_picture_that_stands_still_is_announced_until_it_moves()
    {
        Play();
        App.StillSeconds = 1.4;
        Run(0.1f);
        Assert.False(IsAnnounced());
        App.StillSeconds = 1.6;
        Run(0.1f);
        Assert.True(IsAnnounced());
        App.StillSeconds = 0;
        Run(0.1f);
        Assert.False(IsAnnounced());

        bool IsAnnounced() => App.Screen.StreamView.Object.AllInChildren<Label>().Any(label => label.Text == "Getting the picture back…");
    }

    /// <summary>
    /// The video is not started again behind the dialog, only once the player has closed it: one
    /// start before OK, two after.
    /// </summary>
    [Fact]
    public void A_picture_that_is_given_up_is_looked_for_again_when_the_player_has_read_of_it()
    {
        Play();
        App.LosePicture();
        Run(1);
        Assert.Equal(1, App.Restarts);
        Tap("OK");
        Run(1);
        Assert.Equal(2, App.Restarts);
        Assert.True(CanSteer);
    }

    [Fact]
    public void After_a_lost_connection_the_match_goes_on_where_it_is()
    {
        Play();
        Hold(Controls.CatchButton);
        App.Sent.Clear();

        // The claw is still in the air.
        App.Stage.HandleRejoin(Snapshot(score: 0, grabs: 5));
        Assert.False(CanSteer);

        // The end of the round was lost with the next connection, but not the news before it.
        App.Say("match:update", Table(30, Participant(Own, 3, 4)));
        // Now 4 grabs are left, which proves that the round has ended although no round-end came.
        // The controls open without a new start being sent.
        App.Stage.HandleRejoin(Snapshot(score: 3, grabs: 4));
        Run(1.2f);
        Assert.True(CanSteer);
        Assert.Empty(App.Sent);
        // The snapshot carries a currentValue of 1200, which is shown as 12 dollars.
        Assert.Contains("$12", TextsInView());
        Assert.Equal("3", ScoreOf(0));
    }

    /// <summary>
    /// The extra grab is used once while the words still stand and once after they have gone. Both
    /// times it has to clear the blocker and unlock the controls.
    /// </summary>
    [Theory]
    [InlineData(0.2f, "OUT OF GRABS!")]
    [InlineData(2.5f, null)]
    public void An_extra_grab_brings_the_controls_back(float secondsLater, string? words)
    {
        Play(Participant(Own, 0, 1, ("EXTRA_GRAB", 0, 2)));
        // Starts are refused as long as no grab is left. The answer changes below, together with
        // the booster.
        App.Answer = _ => Task.FromResult<object?>(new MachineOkResponseDto(false, "No grabs left"));
        App.Say("match:update", Table(30, Participant(Own, 0, 0, ("EXTRA_GRAB", 0, 2))));
        App.Say("round-end", new { matchId = MatchId, view = Participant(Own, 0, 0, ("EXTRA_GRAB", 0, 2)) });
        Run(secondsLater);
        Assert.Equal((words, false), (Blocker, CanSteer));
        // A look at another program must not cost the player his boosters.
        Machine.HandleFocusGained();
        App.ShowPicture(new Texture(72, 128));

        var used = Participant(Own, 0, 1, ("EXTRA_GRAB", 1, 1));
        App.Answer = name => Task.FromResult<object?>(name == "booster:use"
            ? JsonConvert.DeserializeObject<ParticipantMetadataDto>(JsonConvert.SerializeObject(used))
            : new MachineOkResponseDto(true, null));
        TestInput.Tap(Controls.Object.InChildren<MachineBooster>()!);
        App.Say("match:update", Table(30, used));
        Run(0.2f);
        Assert.Equal((null, true), (Blocker, CanSteer));
    }

    /// <summary>
    /// Seats 0, 1 and 2 are the player, Cat and Robot. At 0 points all round only the player wears
    /// the crown, but at 3 to 3 both leaders do.
    /// </summary>
    [Fact]
    public void The_crown_follows_the_points_and_who_has_no_grabs_left_goes_dull_a_moment_later()
    {
        Play();
        Assert.Equal([true, false, false], Crowns());
        App.Say("match:update", Table(30, Participant(Own, 1, 4), Participant(Cat, 3, 0), Participant(Robot, 3, 4)));
        Assert.Equal([false, true, true], Crowns());

        // An extra grab in time.
        Run(1);
        // Cat gets a grab one second after running out, so the dimming that was due is called off
        // and two more seconds change nothing. The next time without grabs it takes its course.
        App.Say("match:update", Table(30, Participant(Own, 1, 4), Participant(Cat, 3, 1), Participant(Robot, 3, 4)));
        Run(2);
        Assert.False(IsDull(1));
        App.Say("match:update", Table(30, Participant(Own, 1, 4), Participant(Cat, 3, 0), Participant(Robot, 3, 4)));
        Assert.False(IsDull(1));
        Run(2.1f);
        Assert.True(IsDull(1));

        // Robot still has 4 grabs, so here it is the leaving alone that makes the seat dull.
        App.Say("match:update", Table(30, new { playerId = Robot, score = 3, grabsRemaining = 4, left = true }));
        Run(2.1f);
        Assert.True(IsDull(2));
    }

    /// <summary>
    /// Whatever breaks, the ready message is tried once, machine:start goes out once and the match
    /// can be played. "nothing" runs the undisturbed show for both kinds of arena.
    /// </summary>
    [Theory]
    [InlineData(ArenaType.Standard, "nothing")]
    [InlineData(ArenaType.Standard, "the line")]
    [InlineData(ArenaType.Standard, "the chest")]
    [InlineData(ArenaType.Standard, "the pictures")]
    [InlineData(ArenaType.Standard, "the whole show")]
    [InlineData(ArenaType.Spinwheel, "nothing")]
    public void The_prize_is_revealed_once_and_then_the_match_begins_whatever_fails(ArenaType arena, string fails)
    {
        App.Game.ArenaType = arena;
        var asked = 0;
        var stack = App.Container.Resolve<INavigationManager>();
        var lobby = Add(PlainPopup.Build(PopupKind.Cover, Floor.Match));
        lobby.NavigationManager = stack;
        // The lobby covers the arena, and the show has to wait until it is gone.
        stack.PushAsync(lobby, PushMode.InFront, instant: true);
        App.Container.Resolve<IMatchmakingService>().StartSession();
        App.Open();
        App.Ask("match:confirm:ready", () =>
        {
            asked++;
            return fails == "the line" ? Task.FromException(new InvalidOperationException("line cut")) : Task.CompletedTask;
        });
        // A task that nobody completes, so the pictures never finish loading.
        if (fails == "the pictures")
            App.Icons.Loaded = new TaskCompletionSource().Task;
        if (fails == "the whole show")
            App.Icons.FailsFor = "RewardArena";
        App.Sent.Clear();
        App.Stage.ShowArena();
        var chest = Engine.Scene.FindFirst<StandardArenaGiftBox>();
        var falls = 0;
        if (chest is not null)
            chest.Landed += () => falls++;
        Run(1);
        // Nothing starts while the lobby covers the arena, unless the show could not be built:
        // then there is nothing to wait for and the start goes out already.
        Assert.Equal(fails == "the whole show", App.Sent.Count > 0);

        // The lobby goes, comes back and goes again. The second uncovering must not reveal the
        // prize or report ready another time.
        stack.CloseAsync(lobby, instant: true);
        Run(0.1f);
        stack.PushAsync(lobby, PushMode.InFront, instant: true);
        stack.CloseAsync(lobby, instant: true);
        if (fails == "the chest")
            chest!.Object.Destroy();
        // The wheel takes longer than the chest. The chest may have landed once, or not at all if
        // it was destroyed or never built.
        Run(arena == ArenaType.Spinwheel ? 13 : 5);
        Assert.Equal(1, asked);
        Assert.InRange(falls, 0, 1);
        Assert.Equal(["machine:start"], App.Sent);
        App.Say("match:started", Table(30, Participant(Own, 0, 5)));
        Assert.True(CanSteer);
        Assert.Contains("$25", TextsInView());
    }

    IMachineController Machine => App.Container.Resolve<IMachineController>();

    /// <summary>
    /// Null means that no active blocker with a label is there. The text is that of a label
    /// directly beneath it.
    /// </summary>
    string? Blocker => Controls.Object.AllInChildren<Label>().FirstOrDefault(label => label.Object.Parent is { Name: "Blocker", IsActiveInScene: true })?.Text;

    /// <summary>
    /// Ordered by size, the largest first, which puts the player's own seat at 0. The sort is
    /// stable, so seats of equal size keep their order in the scene. Hidden seats are included.
    /// </summary>
    IEnumerable<SceneObject> Seats => App.Screen.Header.Object.AllInChildren<MachineHeaderAvatar>().Select(seat => seat.Object).OrderByDescending(seat => seat.Transform.LocalScale.X);

    /// <summary>
    /// Without arguments three players with 5 grabs each take part. The picture and the half second
    /// after it are needed, as the controls do not open before the video is there and the start is
    /// answered.
    /// </summary>
    void Play(params object[] participants)
    {
        App.Play(30, participants is [] ? [Participant(Own, 0, 5), Participant(Cat, 0, 5), Participant(Robot, 0, 5)] : participants);
        App.ShowPicture(new Texture(72, 128));
        Run(0.5f);
    }

    /// <summary>
    /// Presses without letting go. The caller has to release, or the button stays held for the rest
    /// of the test.
    /// </summary>
    void Hold(Component button)
    {
        TestInput.Press(button);
        Loop.Step();
    }

    /// <summary>
    /// First the new numbers, then the end of the round, as two separate messages. The table names
    /// only this player, and any score above 0 counts as a win.
    /// </summary>
    void EndRound(string player, int score, int grabs)
    {
        App.Say("match:update", Table(30, Participant(player, score, grabs)));
        App.Say("round-end", new { matchId = MatchId, isWin = score > 0, view = Participant(player, score, grabs) });
        Loop.Step();
    }

    /// <summary>
    /// The second label of a seat holds the points.
    /// </summary>
    string ScoreOf(int seat) => Seats.ElementAt(seat).AllInChildren<Label>().ElementAt(1).Text;

    bool[] Crowns() => [.. Seats.Select(seat => seat.AllInChildren<Image>().Single(image => image.Name == "crown").Object.IsActive)];

    bool IsDull(int seat) => Seats.ElementAt(seat).AllInChildren<Image>().Single(image => image.Name == "Out of grabs").Object.IsActive;

    /// <summary>
    /// Built as JSON and read back, so the app's own reading of the answer is tested too. A
    /// negative secondsLeft puts the end into the past, null leaves it open.
    /// </summary>
    static ActiveMatchModel Snapshot(int score, int grabs, int? secondsLeft = 20) => new(JsonConvert.DeserializeObject<ActiveMatchResponseDto>(JsonConvert.SerializeObject(new
    {
        status = "RECONNECT_REQUIRED",
        match = new
        {
            matchId = MatchId,
            endsAt = secondsLeft is { } seconds ? DateTimeOffset.UtcNow.AddSeconds(seconds).ToUnixTimeMilliseconds() : (long?)null,
            opponents = Array.Empty<object>(),
            participants = new[] { Participant(Own, score, grabs) },
            reward = new { currencyType = "cash", currentValue = 1200 },
        },
    })));

    /// <summary>
    /// Looks through the match screen and the two dialogs only; text on any other screen is not
    /// found.
    /// </summary>
    IEnumerable<Label> LabelsInView() => new[]
    {
        App.Screen.Object, App.Container.Resolve<InfoPanelView>().Object, App.Container.Resolve<QuestionPanelView>().Object,
    }.SelectMany(screen => screen.AllInChildren<Label>()).Where(label => label.Object.IsActiveInScene);

    IEnumerable<string> TextsInView() => LabelsInView().Select(label => label.Text);

    /// <summary>
    /// Fails if the text is not in view, so a tap also proves that its dialog is open.
    /// </summary>
    void Tap(string text) => TestInput.Tap(LabelsInView().First(label => label.Text == text));
}
