/*
 * Tests the order, reporting and ending of tutorials with two small steps that do nothing but
 * wait. A step notes its name in seen and then waits for the shared source step, which End
 * completes with the result the test wants. The constructor resets both and replaces the
 * controller's flows. Told lists the bodies sent to the back end, so a test can compare what the
 * player saw with what was reported.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Tutorial;

public class TutorialControllerTests : AppTest
{
    const string Call = "POST /api/ftue";

    // Ends the step that is on the screen.
    static TaskCompletionSource<TutorialFlowResult> step = new();
    /// <summary>
    /// Static because the steps are made from templates and know nothing of the test. The
    /// constructor has to empty it, or names from the test before would remain.
    /// </summary>
    static readonly List<string> seen = [];

    readonly SceneTutorialController tutorials;

    public TutorialControllerTests()
    {
        seen.Clear();
        step = new();
        App.BackEnd.Answers(Call, new { success = true });
        tutorials = Scene.FindFirst<SceneTutorialController>()!;
        // The result beside a template is the one that leads on to the next step: First has to end
        // with Success for Second to follow. CashFTUE has a single step.
        tutorials.Flows =
        [
            new(IdTutorial.FTUETutorial, new(First.Template, TutorialFlowResult.Success), new(Second.Template)),
            new(IdTutorial.CashFTUE, new TutorialFlowStep(Second.Template)),
        ];
        Open<ArenaSubPanel>();
    }

    List<string> Told => [.. App.BackEnd.Sent.Where(sent => sent.Call == Call).Select(sent => sent.Body)];

    [Fact]
    public void Steps_follow_each_other_and_the_back_end_hears_how_far_the_player_is()
    {
        var run = tutorials.RunTutorialAndWaitForEnd(IdTutorial.FTUETutorial, PushMode.InFront, default);
        Run(1);
        Assert.True(tutorials.IsTutorialRunning);
        // Success leads to Second and reports nothing; the CompleteTutorial after it is what sends
        // finished.
        End(TutorialFlowResult.Success);
        End(TutorialFlowResult.CompleteTutorial);
        Assert.True(run.IsCompletedSuccessfully);
        Assert.Equal(["First", "Second"], seen);
        Assert.Equal(["""{"type":"general","status":"started"}""", """{"type":"general","status":"finished"}"""], Told);
        Assert.False(tutorials.IsTutorialRunning || tutorials.IsOpen);

        // The profile was loaded before: nothing begins again.
        Assert.True(tutorials.RunTutorialAndWaitForEnd(IdTutorial.FTUETutorial, PushMode.InFront, default).IsCompleted);
    }

    [Fact]
    public void One_whose_end_was_told_before_goes_on_and_one_played_for_its_own_sake_is_not_told()
    {
        tutorials.ForceStartTutorialNoWait(IdTutorial.CashFTUE, PushMode.InFront, default);
        Run(1);
        End(TutorialFlowResult.CompleteTutorial);
        // A forced start reports neither its begin nor its end.
        Assert.Empty(Told);

        // Here the tutorial is complete after First although Second still follows, so the report
        // goes out in the middle of the flow.
        tutorials.Flows = [new(IdTutorial.FTUETutorial, new(First.Template, TutorialFlowResult.CompleteTutorial), new(Second.Template))];
        tutorials.RunTutorialAndWaitForEnd(IdTutorial.FTUETutorial, PushMode.InFront, default).Forget();
        Run(1);
        // Set after the begin was accepted, so that only the report of the end is refused.
        App.BackEnd.Refuses(Call, ApplicationErrorType.InvalidTutorialStatus);
        End(TutorialFlowResult.CompleteTutorial);
        Run(8);
        // The first Second is from the forced run; the other two names show that the refusal did
        // not stop the flow.
        Assert.Equal(["Second", "First", "Second"], seen);
    }

    [Fact]
    public void The_practice_match_is_played_in_front_also_when_home_was_open_before()
    {
        tutorials.TryPrewarmTutorial(IdTutorial.FTUETutorial, default).Forget();
        Open<ShopSubPanel>();
        Open<ArenaSubPanel>();
        // Opening two screens after the early start must leave the tutorial on top.
        Assert.Same(tutorials, Services.Resolve<INavigationManager>().Top);
        End(TutorialFlowResult.Skip);
        // Tapped after the skip, to show that the closed tutorial no longer covers the keys below.
        TestInput.Tap(Deck.Keys[0].Button);
        Assert.Equal(0, Deck.Chosen);
    }

    [Theory]
    [InlineData(IdTutorial.FTUETutorial, LocKeys.Tutorial.PrizeLost)]
    [InlineData(IdTutorial.CashFTUE, LocKeys.Tutorial.BoosterLost)]
    public void Whoever_wins_something_that_does_not_come_is_told_but_need_not_wait(IdTutorial tutorial, string text)
    {
        // Completing on First sends the report while Second is still to come, so the test can see
        // whether the refusal holds the player up.
        tutorials.Flows = [new(tutorial, new(First.Template, TutorialFlowResult.CompleteTutorial), new(Second.Template))];
        tutorials.RunTutorialAndWaitForEnd(tutorial, PushMode.InFront, default).Forget();
        Run(1);
        App.BackEnd.Refuses(Call, ApplicationErrorType.Unknown);
        End(TutorialFlowResult.CompleteTutorial);
        Assert.Equal(["First", "Second"], seen);
        Assert.Contains(Scene.FindFirst<InfoPanelView>()!.Object.AllInChildren<Label>(), label => label.Text == LocalizationService.Get(text));
    }

    [Fact]
    public void Two_at_once_come_one_after_the_other()
    {
        tutorials.RunTutorialAndWaitForEnd(IdTutorial.FTUETutorial, PushMode.InFront, default).Forget();
        tutorials.RunTutorialAndWaitForEnd(IdTutorial.CashFTUE, PushMode.InFront, default).Forget();
        Run(1);
        // The second tutorial has been asked for but has to wait: its own step would have added
        // another name.
        Assert.Equal(["First"], seen);
        End(TutorialFlowResult.Skip);
        // Skip ends the first tutorial without its second step; the Second seen here belongs to
        // CashFTUE, which has started by itself.
        Assert.Equal((IdTutorial.CashFTUE, "First Second"), (tutorials.ActiveTutorialId, string.Join(' ', seen)));
        End(TutorialFlowResult.Fail);
        Assert.False(tutorials.IsTutorialRunning);
        // There is no fourth entry, because a tutorial that ends with Fail reports nothing more.
        Assert.Equal(["started", "skipped", "started"], Told.Select(body => body.Split('"')[^2]));
    }

    [Theory]
    [InlineData("the player leaves")]
    [InlineData("another screen closes it")]
    [InlineData("a step breaks")]
    public void It_ends_with_its_player_with_its_popup_and_with_a_broken_step(string how)
    {
        var run = tutorials.RunTutorialAndWaitForEnd(IdTutorial.FTUETutorial, PushMode.InFront, default);
        Run(1);
        if (how == "the player leaves")
            Mediator.Raise(new UserLoggedOut());
        else if (how == "a step breaks")
            step.SetException(new InvalidOperationException("broken"));
        else
            Open<ArenaSubPanel>();
        Run(1);
        // Whoever waits for the tutorial gets a normal end, even when the step threw or was
        // cancelled.
        Assert.True(run.IsCompletedSuccessfully);
        Assert.False(tutorials.IsTutorialRunning || tutorials.IsOpen);
        Assert.Null(Scene.FindFirst<First>());
        // The one report is the begin; none of these three endings is told to the back end.
        Assert.Single(Told);
    }

    [Fact]
    public void One_whose_begin_cannot_be_told_is_not_tried_again_at_every_return()
    {
        App.BackEnd.Refuses(Call, ApplicationErrorType.Unknown);
        for (var i = 0; i < 2; i++, Run(1))
            tutorials.RunTutorialAndWaitForEnd(IdTutorial.CashFTUE, PushMode.InFront, default).Forget();
        // Refused calls are listed as well, so one entry for two starts means that the second
        // start did not even ask.
        Assert.Single(Told);
        Assert.False(tutorials.IsTutorialRunning);
    }

    [Fact]
    public void A_back_end_that_answers_too_late_surprises_nobody()
    {
        var answer = App.BackEnd.Hangs(Call);
        using var patience = new CancellationTokenSource();
        var prewarm = tutorials.TryPrewarmTutorial(IdTutorial.CashFTUE, patience.Token);
        // Has to come before the answer: the test is about a success that arrives when nobody
        // waits any more.
        patience.Cancel();
        answer.SetResult(new { success = true });
        Run(1);
        // Giving up is a normal end with the result false, not a cancelled task. Checked first,
        // since reading Result of an unfinished task would block.
        Assert.True(prewarm.IsCompletedSuccessfully);
        Assert.False(prewarm.Result || tutorials.IsTutorialWarmedUp(IdTutorial.CashFTUE));
    }

    /// <summary>
    /// The new source has to be in place before the old one is completed. SetResult can run the
    /// controller on at once into the next step, and that step would otherwise wait on the finished
    /// source and end with the same result.
    /// </summary>
    static void End(TutorialFlowResult result)
    {
        var ended = step;
        step = new();
        ended.SetResult(result);
        Run(1.5f);
    }

    abstract class Step : ATutorialStep
    {
        public override Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
        {
            seen.Add(Name);
            // The token ends the wait when the tutorial is cancelled; the shared source itself
            // stays open and would hold the step for ever.
            return step.Task.WaitAsync(token);
        }
    }

    sealed class First : Step
    {
        public static Template<ATutorialStep> Template { get; } = new("First", New<First>);
    }

    sealed class Second : Step
    {
        public static Template<ATutorialStep> Template { get; } = new("Second", New<Second>);
    }
}
