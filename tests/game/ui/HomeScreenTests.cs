/*
 * Drives the home screen as a player does, by its keys, by messages and by balance changes, and
 * checks panels, keys, reward dot and header. Open brings up a panel, Run moves the slides on, and
 * Place and InView tell where the panels are. The nested Tutorials stands in for the tutorial and
 * rejoin services. Tests set its properties first and then read the static list in which it notes
 * what was run.
 */
using System.Globalization;
using Autofac;
using Xunit;

namespace Game.Tests.Ui;

public class HomeScreenTests : AppTest
{
    /// <summary>
    /// Static because the nested class has no reference to the test object. xUnit makes a new
    /// object per test but the list lives on, so the constructor clears it.
    /// </summary>
    static readonly List<string> tutorials = [];

    /// <summary>
    /// C# runs field initialisers before the base constructor, so this exists even if the base
    /// calls Configure while it is being built. Assigned in the constructor body, it could come too
    /// late.
    /// </summary>
    readonly Tutorials tutorialController = new();
    readonly List<string> shown = [];
    readonly Deck deck;

    public HomeScreenTests()
    {
        tutorials.Clear();
        deck = Deck;
        Services.Resolve<INavigationManager>().OnPopupShown += screen => shown.Add(screen.BusinessName);
    }

    [Fact]
    public void The_panels_slide_past_each_other_and_the_keys_follow_whoever_asks()
    {
        Open<ArenaSubPanel>();
        Assert.Equal((1, "Arena"), (deck.Chosen, Assert.Single(shown)));

        TestInput.Tap(deck.Keys[2].Button);
        Run(0.2f);
        // Key 2 lies to the right of the arena's, so the arena leaves to the left and the journey
        // comes from the right. Going back to the shop below turns both signs round.
        Assert.True(Place<ArenaSubPanel>() < 0 && Place<JourneySubPanel>() > 0);
        Assert.Equal(2, deck.Chosen);
        Run(0.5f);
        Assert.Equal([false, false, true], InView());

        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ShopSubPanel), StoreItemType.Booster));
        Run(0.2f);
        Assert.True(Place<JourneySubPanel>() > 0 && Place<ShopSubPanel>() < 0);
        Run(0.5f);
        Assert.Equal([true, false, false], InView());
        Assert.Equal(0, deck.Chosen);
    }

    [Fact]
    public void Every_key_clicks_audibly()
    {
        var manager = new SceneObject("Audio").Add<GameAudioManager>();
        Scene.Add(manager.Object);
        Open<ShopSubPanel>();
        foreach (var key in deck.Keys)
        {
            // Lets the former click fade out, so that the one sound found after the tap is the new
            // one. The shop is open already, so its own key must click as well.
            Run(1);
            Assert.Empty(manager.Sounding);
            TestInput.Tap(key.Button);
            Assert.Single(manager.Sounding);
        }
    }

    [Fact]
    public void The_keys_are_locked_while_a_panel_comes_and_free_again_whatever_happens()
    {
        Open<ShopSubPanel>();
        TestInput.Tap(deck.Keys[2].Button);
        // Comes while the journey is still sliding in, and must be ignored.
        TestInput.Tap(deck.Keys[0].Button);
        Assert.Equal(2, deck.Chosen);
        Run(0.5f);

        // A tutorial that fails on the way.
        tutorialController.Fails = true;
        tutorialController.Ready = IdTutorial.CashFTUE;
        TestInput.Tap(deck.Keys[1].Button);
        Run(0.6f);
        // Only works if the failed tutorial has not left the keys locked.
        TestInput.Tap(deck.Keys[0].Button);
        Run(0.6f);
        Assert.Equal(0, deck.Chosen);

        // Somebody who hears of it first and fails.
        Mediator.Reset();
        Mediator.Subscribe<OpenMenuScreen>(_ => throw new InvalidOperationException());
        TestInput.Tap(deck.Keys[1].Button);
        // No frame runs after the tap, so the key must be free again as soon as the failed message
        // returns.
        Assert.True(deck.Keys[1].Button.IsUsable);
    }

    [Fact]
    public void The_arena_runs_the_tutorials_that_are_ready_unless_a_match_goes_on()
    {
        tutorialController.Ready = IdTutorial.FTUETutorial;
        Open<ArenaSubPanel>();
        Assert.Equal(["FTUETutorial Behind"], tutorials);

        tutorialController.HasActiveMatch = true;
        // Leaves the arena so that it really opens anew. With a match going on, the list must not
        // grow.
        Open<JourneySubPanel>();
        Open<ArenaSubPanel>();
        Assert.Single(tutorials);
    }

    [Fact]
    public void A_reward_marks_the_journey_except_while_it_is_open()
    {
        Open<ArenaSubPanel>();
        Mediator.Raise(new TrophyRoadClaimableChanged(true));
        Assert.True(deck.Keys[2].Dot.Object.IsActive);
        Open<JourneySubPanel>();
        // The reward is still there and only the dot is hidden; it returns as soon as another
        // panel opens.
        Assert.False(deck.Keys[2].Dot.Object.IsActive);
        Open<ArenaSubPanel>();
        Assert.True(deck.Keys[2].Dot.Object.IsActive);
        Mediator.Raise(new TrophyRoadClaimableChanged(false));
        Assert.False(deck.Keys[2].Dot.Object.IsActive);
    }

    [Fact]
    public void The_header_counts_to_the_new_balance_from_what_it_shows()
    {
        Open<ArenaSubPanel>();
        var cash = Scene.FindFirst<Marquee>()!.Cash.Amount;
        Assert.Equal("$125.5", cash.Text);

        App.BackEnd.Balance(cash: 22550, bonusCash: 0, gems: 0);
        App.RefreshPlayer();
        Run(0.25f);
        // Amounts are given in cents, so the goal is $225.5. Half of the way from 125.5 is 175.5,
        // which makes the whole count last 0.5.
        Assert.Equal("$175.5", cash.Text);
        App.BackEnd.Balance(cash: 0, bonusCash: 0, gems: 0);
        App.RefreshPlayer();
        Run(0.25f);
        // The new count starts at the 175.5 on show and is near 87.75 halfway. Starting from the
        // unreached 225.5 it would be near 112.75 and fall outside the range.
        Assert.InRange(float.Parse(cash.Text[1..], CultureInfo.InvariantCulture), 80, 95);
        Run(0.3f);
        Assert.Equal("$0", cash.Text);
    }

    [Fact]
    public void The_tooltip_of_the_balance_goes_with_a_touch_outside()
    {
        Open<ArenaSubPanel>();
        var (counter, bubble) = (Scene.FindFirst<Marquee>()!.Cash, Scene.FindFirst<CashBubble>()!);
        Assert.False(bubble.Object.IsActive);
        TestInput.Tap(counter.Amount);
        Run(0.4f);
        // The two parts add up to the $125.5 of the header.
        Assert.Equal(["$100.50", "$25"], bubble.Object.AllInChildren<Label>().Select(label => label.Text));

        TestInput.Tap(bubble);
        Run(0.4f);
        Assert.True(bubble.Object.IsActive);
        TestInput.Tap(new System.Numerics.Vector2(270, 300));
        Run(0.4f);
        Assert.False(bubble.Object.IsActive);
    }

    protected override void Configure(ContainerBuilder builder) => builder.Ready(tutorialController);

    /// <summary>
    /// Sideways distance from the resting place: below zero is to the left, above zero to the
    /// right.
    /// </summary>
    static float Place<T>()
        where T : MenuSubPanel => Scene.FindFirst<T>()!.PanelCanvasGroup.Transform.AnchoredPosition.X;

    /// <summary>
    /// Shop, arena, journey: the same order as the keys of the deck.
    /// </summary>
    static bool[] InView() =>
        [Scene.FindFirst<ShopSubPanel>()!.Object.IsActive, Scene.FindFirst<ArenaSubPanel>()!.Object.IsActive, Scene.FindFirst<JourneySubPanel>()!.Object.IsActive];

    /// <summary>
    /// One object plays both services, so a test can set a ready tutorial and a running match in
    /// one place.
    /// </summary>
    sealed class Tutorials : ITutorialController, ISessionRejoinService
    {
        public IdTutorial? Ready { get; set; }

        public bool Fails { get; set; }

        public bool HasActiveMatch { get; set; }

        public bool IsTutorialRunning => false;

        public IdTutorial? ActiveTutorialId => null;

        public bool IsTutorialWarmedUp(IdTutorial id) => id == Ready;

        public Task BringToFront(Func<Task> afterwards) => afterwards();

        public void ForceStartTutorialNoWait(IdTutorial id, PushMode pushMode, CancellationToken token)
        {
        }

        public void StopTutorial()
        {
        }

        public Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token) => Task.FromResult(false);

        public Task WaitForInitialMatchStateAsync(CancellationToken token) => Task.CompletedTask;

        public ActiveMatchModel? ConsumeActiveMatch() => null;

        public Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token)
        {
            // Throws at once instead of returning a failed task, and does so for any tutorial,
            // ready or not.
            if (Fails)
                throw new InvalidOperationException("broken tutorial");
            // Requests for tutorials that are not ready end quietly and leave no entry, so the
            // list shows only the one the test has set.
            if (id == Ready)
                tutorials.Add($"{id} {pushMode}");
            return Task.CompletedTask;
        }
    }
}
