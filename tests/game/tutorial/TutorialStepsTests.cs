/*
 * Plays tutorials through the running app with simulated taps and checks which steps the back end
 * is told about. The constructor lets the back end accept those reports, finds the controller and
 * opens the arena. Start then launches a tutorial without waiting for it, since only Run moves the
 * game forward. Events reads the reports back in the order they were sent.
 */
using Autofac;
using Game.Tests.Platform;
using Xunit;

namespace Game.Tests.Tutorial;

/// <summary>Each tutorial as a player goes through it.</summary>
public class TutorialStepsTests : AppTest
{
    readonly SceneTutorialController tutorials;

    public TutorialStepsTests()
    {
        App.BackEnd.Answers("POST /api/ftue", new { success = true });
        tutorials = Scene.FindFirst<SceneTutorialController>()!;
        Open<ArenaSubPanel>();
    }

    /// <summary>
    /// Takes the last quoted text of the body: {"a":"started"} splits at the quotes into five
    /// pieces, and the second from the end is started. A body that ended with another quoted value
    /// would break this.
    /// </summary>
    string[] Events => [.. App.BackEnd.Sent.Where(sent => sent.Call == "POST /api/ftue").Select(sent => sent.Body.Split('"')[^2])];

    [Fact]
    public void Three_taps_explain_the_money_and_none_counts_before_there_is_something_to_read()
    {
        Start(IdTutorial.CashFTUE);
        for (var i = 0; i < 3; i++)
        {
            // The second tap of a round comes too early to count. If it did count, four taps would
            // have been made by the third round and "finished" would already stand here.
            Assert.Equal(["started"], Events);
            Tap();
            Tap();
            Run(3);
        }

        Assert.Equal(["started", "finished"], Events);
        Assert.False(tutorials.IsOpen);
    }

    [Fact]
    public void The_free_booster_can_be_claimed_though_the_bag_does_not_list_it_and_the_shop_shows_more()
    {
        App.BackEnd.Inventory();
        App.BackEnd.Answers("GET /api/ftue/booster", new { status = "started", items = new[] { new { code = "EXTRA_GRAB", quantity = 1 } } });
        // The player's own booster tutorial is locked: the steps run under another name.
        tutorials.Flows = [new(IdTutorial.CashFTUE, tutorials.Flows.First(flow => flow.TutorialId == IdTutorial.BoosterFTUE).Steps)];
        Start(IdTutorial.CashFTUE);
        Run(4);
        TestInput.Tap(Scene.FindFirst<ClaimBoosterStep>()!.Object.InChildren<Button>()!);
        Run(5);
        Assert.Equal(["started", "finished"], Events);
        // Run(4) sits in the loop header, so it follows each tap and gives the next text time to
        // appear.
        for (var i = 0; i < 2; i++, Run(4))
            Tap();
        Assert.IsType<ShopSubPanel>(Services.Resolve<IMenuRotatorController>().CurrentPanel);
        Assert.True(tutorials.IsTutorialRunning);
        Tap();
        Run(2);
        Assert.False(tutorials.IsTutorialRunning);
    }

    [Theory]
    [InlineData("the player skips", "skipped")]
    [InlineData("there are no opponents")]
    [InlineData("there is no recording")]
    public void The_lobby_of_the_first_match_leads_to_the_arena_whatever_happens(string what, params string[] told)
    {
        tutorials.Flows = [new(IdTutorial.CashFTUE, new TutorialFlowStep(LobbyTutorialStep.Template, TutorialFlowResult.Success))];
        App.BackEnd.Answers("GET /api/ftue/dummy-opponents", new { opponents = what == "there are no opponents" ? [] : new[] { new { nickname = "Bolt", cosmetics = new { } } } });
        App.BackEnd.Answers("GET /api/ftue/general", new { status = "started", meta = new { } });
        Start(IdTutorial.CashFTUE);
        // With no skip, told is empty and only "started" may be reported.
        if (what == "the player skips")
            TestInput.Tap(Scene.FindFirst<LobbyTutorialStep>()!.Object.AllInChildren<Button>().Last());
        Run(8);
        // On a busy computer an answer may still be on its way.
        PracticePhone.Until(() => !tutorials.IsTutorialRunning);
        Assert.Equal(["started", .. told], Events);
        Assert.False(tutorials.IsTutorialRunning || tutorials.IsOpen);
    }

    void Start(IdTutorial tutorial)
    {
        // The task ends with the tutorial, so waiting for it here would stop the frames it needs.
        tutorials.RunTutorialAndWaitForEnd(tutorial, PushMode.InFront, default).Forget();
        Run(3);
    }

    static void Tap() => TestInput.Tap(Application.ScreenSize / 2);
}
