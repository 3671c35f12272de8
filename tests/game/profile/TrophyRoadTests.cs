/*
 * Checks the trophy road from the mark in the menu to the claimed reward, including refusals, lost
 * answers and a change of player. Tests set the back end's levels and answers, open the road with
 * Show and tap through Claim. They then read the claimable levels from the active buttons on
 * screen, the mark from the claim status service and the messages from a list.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Profile;

public class TrophyRoadTests : AppTest
{
    const string RoadCall = "GET /api/level/trophy-road", ClaimCall = "POST /api/level/trophy-road/claim", BalanceCall = "GET /api/profile/balances";

    readonly List<string> told = [];

    public TrophyRoadTests()
    {
        Mediator.Subscribe<ShowInfoExternal>(message => told.Add(message.Info));
        // Claims succeed unless a test replaces this answer.
        App.BackEnd.Answers(ClaimCall, new { success = true });
    }

    static TrophyRoadPanel Road => Scene.FindFirst<TrophyRoadPanel>()!;

    /// <summary>The levels whose reward can be claimed now.</summary>
    static int[] Open => [.. ClaimButtons.Select(button => button.Object.InParents<TrophyRoadTierView>()!.Tier.Level).Order()];

    /// <summary>
    /// A claim button is known by its label in the current language. The query runs again on each
    /// use, so it follows what is on screen.
    /// </summary>
    static IEnumerable<Button> ClaimButtons => Road.Object.AllInChildren<Button>()
        .Where(button => button.Object.IsActiveInScene && button.Object.InChildren<Label>()?.Text == LocalizationService.Get(LocKeys.Shared.Claim));

    bool IsMarked => Services.Resolve<ITrophyRoadClaimStatus>().HasClaimableReward;

    [Fact]
    public void The_mark_leads_a_new_player_to_his_first_reward_in_three_taps()
    {
        Reach(level: 1, claimed: 0);
        Open<Game.MainMenu.Arena.ArenaSubPanel>();
        Assert.True(Deck.Keys[2].Dot.Object.IsActive);

        TestInput.Tap(Deck.Keys[2].Button);
        Run(1);
        TestInput.Tap(Scene.FindFirst<TrophyRoadJourneyButton>()!);
        Run(1);
        // The new balance is set before the claim, so finding 5000 gems on the player afterwards
        // proves that the balances were fetched again.
        App.BackEnd.Balance(0, 0, gems: 5000);
        TestInput.Tap(ClaimButtons.Single());
        Run(3);
        Assert.Equal(("""{"playerCompletedLevelId":"level-1"}""", 5000), (App.BackEnd.Sent.Single(sent => sent.Call == ClaimCall).Body, App.Player.Balance!.Gems));
        Assert.Empty(Open);
        Assert.False(IsMarked);
    }

    [Theory]
    [InlineData(0)]
    // While it slides in, and on the way.
    [InlineData(0.2f)]
    [InlineData(1.8f)]
    public void The_road_runs_on_from_where_the_player_saw_it_last(float closedAfter)
    {
        var sounds = new SceneObject("Sounds").Add<GameAudioManager>();
        Scene.Add(sounds.Object);
        // The player sees the road at level 9 and closes it. He then reaches 12 with 9 claimed, so
        // 10, 11 and 12 become claimable while he is away.
        Reach(level: 9, claimed: 9);
        Show();
        Road.Close();
        Reach(level: 12, claimed: 9);
        Run(1);

        if (closedAfter > 0)
        {
            Mediator.Raise(new OpenTrophyRoad(PushMode.InFront));
            Run(closedAfter);
            Road.Close();
            Run(1);
            // Closing the road on its way must also end the looping sound that goes with the
            // movement.
            Assert.DoesNotContain(sounds.Sounding, source => source.Loop);
            // On this second visit all three rewards must be there after the 0.6 seconds that Show
            // takes, because the interrupted run is not played again.
            Show();
        }
        else
        {
            Show();
            // Left alone, the road opens its rewards in turn: none after 0.6 seconds, level 10
            // after 1.8 and all three after 4.8.
            Assert.Empty(Open);
            Assert.Contains(sounds.Sounding, source => source.Loop);
            Run(1.2f);
            Assert.Equal([10], Open);
            Run(3);
        }

        Assert.Equal([10, 11, 12], Open);
        Assert.DoesNotContain(sounds.Sounding, source => source.Loop);
    }

    [Fact]
    public void An_accepted_claim_does_not_wait_for_the_balances()
    {
        Show();
        // The balance request stays open, so a claim that waited for it would still show the
        // spinner after the three seconds in Claim.
        App.BackEnd.Hangs(BalanceCall);
        Claim();
        Assert.Empty(Open);
        Assert.False(Scene.FindFirst<LoadingSpinner>()!.IsOpen);
    }

    [Theory]
    // The answer to an earlier tap was lost, and the player has his reward.
    [InlineData(ApplicationErrorType.TrophyRoadAlreadyClaimed, "claimed", 0, 0)]
    [InlineData(ApplicationErrorType.TrophyRoadExpired, "expired", 1, 0)]
    [InlineData(null, "active", 1, 1)]
    public void A_refused_claim_ends_with_what_the_back_end_knows(ApplicationErrorType? reason, string status, int dialogs, int left)
    {
        Show();
        // Without an error code the call itself succeeds but says success = false. That must give
        // one message and leave the reward claimable.
        if (reason is { } code)
            App.BackEnd.Refuses(ClaimCall, code);
        else
            App.BackEnd.Answers(ClaimCall, new { success = false });
        App.BackEnd.Answers(RoadCall, new { items = new[] { new { absoluteXp = 0, level = 12, rewardStatus = status, rewards = new[] { new { code = "GEMS", quantity = 1 } } } } });
        Claim();
        Assert.Equal((dialogs, left), (told.Count, Open.Length));
        // A refusal with a code brings one more balance request than the plain success = false,
        // which changes nothing.
        Assert.Equal(reason is null ? 1 : 2, App.BackEnd.Sent.Count(sent => sent.Call == BalanceCall));
    }

    [Fact]
    public void What_is_on_its_way_when_a_player_leaves_is_not_the_next_ones()
    {
        Show();
        // The former player's claim and status requests are both held open across the log-out.
        // Their answers arrive after the next player's refresh has begun, and neither the active
        // reward nor a message may reach him.
        var claim = App.BackEnd.Hangs(ClaimCall);
        Claim();
        var status = App.BackEnd.Hangs(RoadCall);
        Services.Resolve<ITrophyRoadClaimStatus>().Refresh().Forget();
        Mediator.Raise(new UserLoggedOut());
        App.BackEnd.Road(3, 3);
        Services.Resolve<ITrophyRoadClaimStatus>().Refresh().Forget();
        claim.SetResult(new { success = true });
        status.SetResult(new { items = new[] { new { absoluteXp = 0, level = 1, rewardStatus = "active", rewards = new[] { new { code = "GEMS", quantity = 1 } } } } });
        Run(1);
        Assert.False(IsMarked);
        Assert.Empty(told);
    }

    [Theory]
    [InlineData(RoadCall)]
    [InlineData("GET /api/player-level")]
    public void Without_an_answer_the_road_stays_closed_and_says_so(string call)
    {
        App.BackEnd.Hangs(call);
        App.RefreshPlayer();
        // Both waits outlast the hanging call, before and after the road is asked for. Over the
        // whole time the player gets just one message.
        Run(21);
        Show();
        Run(21);
        Assert.False(Road.IsOpen || Scene.FindFirst<LoadingSpinner>()!.IsOpen);
        Assert.Single(told);
    }

    /// <summary>
    /// Sets the player's level and the last claimed one, then refreshes. With level 12 and claimed
    /// 9, three rewards are open.
    /// </summary>
    void Reach(int level, int claimed)
    {
        App.BackEnd.Level(level, 0, 1000);
        App.BackEnd.Road(level, claimed);
        App.RefreshPlayer();
        Run(0.1f);
    }

    static void Show()
    {
        Mediator.Raise(new OpenTrophyRoad(PushMode.InFront));
        Run(0.6f);
    }

    static void Claim()
    {
        // Single throws unless exactly one reward is claimable, so a test must arrange that first.
        TestInput.Tap(ClaimButtons.Single());
        Run(3);
    }
}
