/*
 * Runs the app against a scripted back end and follows claimable offers through the popup, the
 * bubbles of the top bar and the shop. A test first sets what the back end answers, then opens a
 * tab and lets time pass with Run, since lists and popups need frames to arrive. The static
 * helpers search the scene at each use, so they tell what is there now.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Shop;

public class OfferTests : AppTest
{
    const string Claim = "POST /api/claimable-offers/gift/claim";

    static readonly (string, int) gems = ("GEMS", 7500);

    static ClaimableOffersPopupPanel Popup => Scene.FindFirst<ClaimableOffersPopupPanel>()!;

    /// <summary>
    /// Null stands for a closed popup. Otherwise the first visible label with text counts as the
    /// title, so an open popup without one makes First throw.
    /// </summary>
    static string? Title => Popup.IsOpen ? Popup.Object.AllInChildren<Label>().First(label => label.Text.Length > 0 && label.Object.IsActiveInScene).Text : null;

    /// <summary>
    /// Found by its text in the current language; First throws when no button of the popup offers a
    /// claim.
    /// </summary>
    static Button ClaimButton => Popup.Object.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == LocalizationService.Get(LocKeys.Claimable.OfferClaim));

    static int Bubbles => Scene.FindFirst<MenuTopBackground>()!.Object.AllInChildren<ClaimableOfferBubble>().Count();

    [Fact]
    public void Offers_open_one_after_the_other_however_each_is_closed()
    {
        // The lower priority number opens first, whatever the order of the list: "First" with 1
        // before "Second" with 2. "Never" has 0 and would lead, but it was offered in 2020 and
        // does not open at all.
        App.BackEnd.Offers(Gift("late", "Second", 2), Gift("gift", "First", 1), Gift("seen", "Never", 0, offeredAt: "2020-01-01T00:00:00Z"));
        Open<ArenaSubPanel>();
        Run(1);
        Assert.Equal("First", Title);
        Assert.Contains(App.BackEnd.Sent, sent => sent.Call == "POST /api/claimable-offers/gift/shown");
        Services.Resolve<INavigationManager>().OnBackPressed().Forget();
        Run(1);
        Assert.Equal("Second", Title);
        Popup.Close();
        Run(1);
        Assert.Null(Title);

        // Somebody else signs in: he gets his own, and sees none of the others meanwhile.
        var his = App.BackEnd.Hangs("GET /api/claimable-offers");
        Mediator.Raise(new UserLoggedOut());
        Open<ArenaSubPanel>();
        Assert.Equal(0, Bubbles);
        his.SetResult(new { offers = new[] { Gift("gift", "First", 1) } });
        Loop.StepUntil(() => Popup.IsOpen);
        Run(1);
        // The same id opens again: what the player before was shown does not count for this one.
        Assert.Equal("First", Title);
    }

    [Fact]
    public void A_list_that_comes_late_waits_until_the_player_is_home_again()
    {
        var list = App.BackEnd.Hangs("GET /api/claimable-offers");
        Open<ArenaSubPanel>();
        // The message lies over the menu. When the list arrives, its bubbles appear at once, but
        // the popup waits until the message has been left.
        Mediator.Raise(new ShowInfoExternal("Wait"));
        Run(0.5f);
        list.SetResult(new { offers = new[] { Gift("gift", "First", 1) } });
        Loop.StepUntil(() => Bubbles > 0);
        Run(1);
        Assert.Null(Title);
        Services.Resolve<INavigationManager>().OnBackPressed().Forget();
        Run(1);
        Assert.Equal("First", Title);
    }

    /// <summary>
    /// 0 stands for a claim that succeeds. A refusal with 2601 closes the popup and brings the
    /// balance up to date just like a success; 2600 leaves popup and balance as they were.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(2601, false)]
    [InlineData(2600, true)]
    public void A_gift_is_taken_once_and_the_balance_is_right_whatever_the_answer(int refusal, bool staysOpen)
    {
        App.BackEnd.Offers(Gift("gift", "First", 1));
        Open<ArenaSubPanel>();
        Run(1);
        if (refusal == 0)
            App.BackEnd.Answers(Claim, new { status = "Claimed" });
        else
            App.BackEnd.Refuses(Claim, (ApplicationErrorType)refusal, "It is gone");
        // The list that follows fails: what has been taken stays taken.
        App.BackEnd.Refuses("GET /api/claimable-offers", ApplicationErrorType.Unknown);
        // The back end counts the 7500 in from now on, in all three cases. A client that still
        // holds 248000 at the end has therefore not taken over a new balance.
        App.BackEnd.Balance(10050, 2500, 248000 + 7500);
        // Looked up once, as the popup may have changed after the first tap. The second tap must
        // not send another claim.
        var claim = ClaimButton;
        TestInput.Tap(claim);
        TestInput.Tap(claim);
        Run(1.5f);
        Assert.Single(App.BackEnd.Sent, sent => sent.Call == Claim);
        Assert.Equal(staysOpen, Services.Resolve<INavigationManager>().Top is not MenuRotator);
        Assert.Equal(staysOpen ? 248000 : 255500, App.Player.Balance!.Gems);
        if (refusal == 0)
            Assert.Equal(0, Bubbles);
    }

    [Fact]
    public void Whoever_looks_at_a_gift_at_midnight_takes_that_of_the_next_day()
    {
        App.BackEnd.Offers(SampleBackEnd.Offer("monday", "Week of gifts", "gift", hours: 0.001, day: 1, popsUp: true, items: gems));
        Open<ArenaSubPanel>();
        Run(1);
        Assert.Equal("DAY 1", Title);
        App.BackEnd.Offers(SampleBackEnd.Offer("tuesday", "Week of gifts", "gift", day: 2, items: gems));
        // 0.001 hours are 3.6 seconds, so Monday's gift ends within these six. The open popup then
        // goes on to DAY 2 and to the id "tuesday", which is the one claimed below.
        Run(6);
        Assert.Equal("DAY 2", Title);
        Assert.DoesNotContain(Scene.FindFirst<MenuTopBackground>()!.Object.AllInChildren<Label>(), label => label.Text == "Ended");
        App.BackEnd.Answers("POST /api/claimable-offers/tuesday/claim", new { status = "Claimed" });
        TestInput.Tap(ClaimButton);
        Run(1.5f);
        Assert.Null(Title);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(499)]
    public void An_offer_that_ends_before_the_players_eyes_can_no_longer_be_taken(int price)
    {
        App.BackEnd.Offers(SampleBackEnd.Offer("gift", "First", "gift", price: price, hours: 0.001, popsUp: true, items: gems));
        Open<ArenaSubPanel>();
        Run(1);
        // The one button besides the closing one, whether it claims a free gift or buys for 499.
        var take = Popup.Object.AllInChildren<Button>().Single(button => button.Name != "i-close");
        Assert.True(take.Interactable);
        // One second and these four pass the 3.6 seconds the offer lasts. The popup stays open,
        // but its button no longer answers.
        Run(4);
        Assert.Equal((true, false), (Popup.IsOpen, take.Interactable));
    }

    [Fact]
    public void News_of_an_offer_take_the_place_of_what_was_known()
    {
        App.BackEnd.Offers(SampleBackEnd.Offer("gift", "First", "gift"), SampleBackEnd.Offer("other", "Second", "gift"));
        Open<ArenaSubPanel>();
        Run(1);
        Assert.Equal(2, Bubbles);
        // "gift" has already ended with hours at -1 and goes, "other" is not mentioned and stays,
        // and two are new: 2 - 1 + 2 = 3.
        App.Say("claimableOfferAvailable", new { offers = new[] { SampleBackEnd.Offer("gift", "First", "gift", hours: -1), SampleBackEnd.Offer("new", "Third", "gift"), SampleBackEnd.Offer("newer", "Fourth", "gift") } });
        Assert.Equal(3, Bubbles);
        // News that cannot be read change nothing.
        App.Say("claimableOfferAvailable", "nonsense");
        Assert.Equal(3, Bubbles);

        Open<ShopSubPanel>();
        Run(1);
        // The known id "new" comes again with a price of 499 cents, and the open shop shows it
        // without being opened anew.
        App.Say("claimableOfferAvailable", new { offers = new[] { SampleBackEnd.Offer("new", "Third", "gift", price: 499) } });
        Assert.Contains(Scene.FindFirst<ShopView>()!.Object.AllInChildren<Label>(), label => label.Text == "$4.99");
    }

    static object Gift(string id, string title, int priority, string? offeredAt = null) => SampleBackEnd.Offer(id, title, "gift", popsUp: true, priority: priority, offeredAt: offeredAt, items: gems);
}
