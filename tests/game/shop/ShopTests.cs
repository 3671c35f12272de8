/*
 * Tests the shop screen through the running app: a scripted back end serves the catalogue,
 * messages and taps drive the screen, and Run lets time pass before the scene is read. The static
 * properties look the view up anew at each read, so they show its present state and need a
 * ShopView in the scene. A test that delays, refuses or replaces the catalogue does so before the
 * shop is opened, so that the request meets the prepared answer.
 */
using Xunit;

namespace Game.Tests.Shop;

public class ShopTests : AppTest
{
    const string Catalogue = "GET /api/shop";

    /// <summary>
    /// A card is known by the first of its labels that has text. The query is lazy and walks the
    /// scene whenever it is counted or compared.
    /// </summary>
    static IEnumerable<string> Cards => Scene.FindFirst<ShopView>()!.Object.AllInChildren<OfferView>().Select(card => card.Object.AllInChildren<Label>().First(label => label.Text.Length > 0).Text);

    static int Rewards => Scene.FindFirst<ShopView>()!.Object.AllInChildren<RewardObject>().Count();

    static ScrollView List => Scene.FindFirst<ShopView>()!.Object.InChildren<ScrollView>()!;

    static Tabs Bar => Scene.FindFirst<ShopSectionTabs>()!.Object.InChildren<Tabs>()!;

    [Fact]
    public void The_player_stays_where_he_was_until_there_is_something_new()
    {
        Open<ShopSubPanel>();
        Run(1);
        Assert.Equal(14, Cards.Count());
        // 0.4 is neither end of the list, so a rebuild that sent the player back to the top, at 1,
        // would show.
        List.Position = new(0, 0.4f);
        Mediator.Raise(new PlayerDataChanged(App.Player));
        Run(0.5f);
        Assert.Equal(0.4f, List.Position.Y, 0.001f);
        var rewards = Rewards;
        Open<ArenaSubPanel>();
        Run(1);
        Open<ShopSubPanel>();
        Run(1);
        Assert.Equal(rewards, Rewards);

        // With boosters opening at level 13 five of the 14 cards give way to one title, which
        // leaves 9.
        App.BackEnd.Shop(boostersAt: 13);
        Open<ArenaSubPanel>();
        Open<ShopSubPanel>();
        Run(0.5f);
        Assert.Equal(9, Cards.Count());
        Assert.True(CanRead(LocKeys.Shop.BoostersUnlockTitle));
        // The shop stays open here: the refreshed player alone has to bring the five cards back.
        App.BackEnd.Level(13, 0, 1000);
        App.RefreshPlayer();
        Run(0.5f);
        Assert.Equal(14, Cards.Count());
        Assert.False(CanRead(LocKeys.Shop.BoostersUnlockTitle));
    }

    [Fact]
    public void Tabs_lead_to_their_section_and_follow_the_finger()
    {
        // The bubbles of the arena are folded away, also for the finger.
        App.BackEnd.Offers(SampleBackEnd.Offer("gift", "Gift", "gift"));
        Open<ArenaSubPanel>();
        Run(1);
        // Asked for before there is anything to see.
        var catalogue = App.BackEnd.Hangs(Catalogue);
        // The log out comes after the answer was made to hang, so the shop opens with no sections
        // and has to keep the wish for deposits until they arrive.
        Mediator.Raise(new UserLoggedOut());
        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ShopSubPanel), StoreItemType.Deposit));
        Run(1);
        catalogue.SetResult(SampleBackEnd.Catalogue());
        Loop.StepUntil(() => Cards.Any());
        Run(1);
        Assert.Equal(1, Bar.Chosen);
        Assert.InRange(List.Position.Y, 0.1f, 0.9f);

        // Moves the list to its bottom as a finger would. No time passes before the check, so the
        // tab has to follow at once.
        List.Position = Vector2.Zero;
        Assert.Equal(2, Bar.Chosen);
        Mediator.Raise(new LocalizationChanged());
        Run(0.2f);
        Assert.Equal(2, Bar.Chosen);
        // The last tab is chosen before the loop, so in this order each tap leads to another tab,
        // and the final one leads back to the top.
        foreach (var tab in new[] { 1, 2, 0 })
        {
            TestInput.Tap(Bar.All[tab].Button);
            Run(0.2f);
            Assert.Equal(tab, Bar.Chosen);
        }

        Run(0.5f);
        Assert.Equal(1, List.Position.Y, 0.001f);
    }

    [Fact]
    public void A_shop_that_does_not_load_can_be_tried_again()
    {
        App.BackEnd.Refuses(Catalogue, ApplicationErrorType.Unknown);
        Mediator.Raise(new UserLoggedOut());
        Open<ShopSubPanel>();
        Run(1);
        Assert.True(CanRead(LocKeys.Error.ServerUnavailable));
        App.BackEnd.Shop();
        // Single also demands that nothing else in the view can be pressed while the error is
        // shown.
        TestInput.Tap(Scene.FindFirst<ShopView>()!.Object.AllInChildren<Button>().Single(button => button.Object.IsActiveInScene));
        Run(0.5f);
        Assert.Equal(14, Cards.Count());
    }

    [Fact]
    public void A_section_of_no_kind_is_passed_over()
    {
        // Each section holds one item named after its kind, so the title of the card tells which
        // section was kept.
        App.BackEnd.Answers(Catalogue, new { items = new[] { "Nothing", "Later", "Deposit" }.Select(kind => new { sectionType = kind, items = new[] { new { id = kind, title = kind } } }) });
        Mediator.Raise(new UserLoggedOut());
        Open<ShopSubPanel>();
        Run(1);
        Assert.Equal(["Deposit"], Cards);
        Assert.Single(Bar.All);
    }

    [Fact]
    public void A_guest_is_asked_for_an_account_before_anything_is_ordered()
    {
        App.BackEnd.Player(providers: "guest");
        App.RefreshPlayer();
        Open<ShopSubPanel>();
        Run(1);
        TestInput.Tap(Scene.FindFirst<OfferView>()!.Object.InChildren<Button>()!);
        Run(0.5f);
        var question = Scene.FindFirst<RegisterBeforeDepositPanel>()!;
        Assert.True(question.IsOpen);
        question.Close();
        Run(0.5f);
        Assert.DoesNotContain(App.BackEnd.Sent, sent => sent.Call == "POST /api/orders");
    }

    [Fact]
    public void What_comes_after_the_log_out_is_not_for_the_next_player()
    {
        var late = App.BackEnd.Hangs(Catalogue);
        Open<ShopSubPanel>();
        // The request has to be under way before the log out; otherwise the late answer would
        // belong to the session that follows.
        Mediator.Raise(new UserLoggedOut());
        late.SetResult(new { items = new[] { new { sectionType = "Offer", items = new[] { new { id = "his" } } } } });
        Run(0.5f);
        Assert.Empty(Cards);
    }

    /// <summary>
    /// Hidden labels do not count, and the text must equal the whole translation.
    /// </summary>
    static bool CanRead(string key) => Scene.FindFirst<ShopView>()!.Object.AllInChildren<Label>().Any(label => label.Object.IsActiveInScene && label.Text == LocalizationService.Get(key));
}
