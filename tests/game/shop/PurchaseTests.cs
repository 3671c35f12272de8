/*
 * Buys through a practice server that can be told to lose, delay or refuse its answers. Switch
 * sets what goes wrong, Buy starts a purchase without waiting for its end, and the test then acts
 * as the player on the payment page or on the sheet of the store. Kill breaks one of the parties
 * at a chosen moment. CheckPaid comes last: it goes home, compares the server's balance with that
 * of the client, and buys once more.
 */
using System.Net.Http.Json;
using System.Text.Json;
using Autofac;
using HostedStore = Fenlo.Store.HostedStore;
using Game.Tests.Match;
using Xunit;

namespace Game.Tests.Shop;

/// <summary>The real client and the real practice back end: whatever breaks, what was paid is credited once, and nothing else costs anything.</summary>
public sealed class PurchaseTests : OnlineTest
{
    /// <summary>
    /// In cents, like the packs: cash-10 adds 1000 and cash-5 adds 500.
    /// </summary>
    const int CashAtFirst = 2500;

    // Outlives the game, as a browser does.
    PaymentPage? page;

    /// <summary>
    /// Waits for the player's data before a test begins, since the tests read his balance without
    /// asking whether it is there.
    /// </summary>
    public PurchaseTests()
        : base("google", "nina") => Answer(Services.Resolve<IPlayerManager>().SetPlayerData());

    public enum Moment
    {
        BeforePaying,
        JustPaid,
        Credited,
    }

    /// <summary>
    /// Each moment with each victim: nine cases.
    /// </summary>
    public static MatrixTheoryData<Moment, string> Kills => new(Enum.GetValues<Moment>(), ["game", "back end", "browser"]);

    [Theory]
    [MemberData(nameof(Kills))]
    public void A_payment_page_survives_the_end_of_the_game_the_back_end_and_the_browser(Moment moment, string killed)
    {
        var purchase = Buy("cash-10");
        Until(() => page!.Address is not null);
        // The page address ends with the id of the order, by which the server can be asked about
        // it.
        var order = page!.Address!.Split('/')[^1];
        if (moment != Moment.BeforePaying)
        {
            page.Press(Server, "pay");
            // Press does not wait, so the server is asked until the order has left "pending".
            // JustPaid thus means paid for the server, whether or not the client has heard of it.
            Until(() => Outside(() => Elsewhere.CallAsync("GET", $"/api/orders/{order}/status")).GetProperty("status").GetString() != "pending");
        }

        if (moment == Moment.Credited)
            Until(() => Cash() > CashAtFirst);
        // For Credited the kill comes after the server has added the money, so a second credit
        // would show in the sum.
        Kill(killed, purchase);
        CheckPaid(moment == Moment.BeforePaying ? 0 : 1000);
    }

    [Theory]
    [InlineData(Moment.BeforePaying, "game")]
    [InlineData(Moment.BeforePaying, "back end")]
    [InlineData(Moment.JustPaid, "game")]
    [InlineData(Moment.JustPaid, "back end")]
    [InlineData(Moment.Credited, "game")]
    public void So_does_the_sheet_of_the_store(Moment moment, string killed)
    {
        var purchase = Buy("cash-10-store");
        Until(() => PhoneDialog.IsOpen);
        // Only "done" is done.
        Switch(new { receipt = moment == Moment.Credited ? "done" : killed == "game" ? "Done" : "pending" });
        // Unless the moment is Credited, the receipt reads "Done" or "pending", neither of which
        // counts, so the payment is still to be credited after the kill. An unpaid sheet is
        // declined before the back end goes, because Kill then waits for the purchase to end; with
        // the game it is just left open.
        if (moment != Moment.BeforePaying)
            Choose("Pay");
        else if (killed == "back end")
            Choose("Decline");
        if (moment != Moment.BeforePaying)
            Until(() => purchase.IsCompleted);
        Kill(killed, purchase);
        // From now on the receipt is accepted, so the visits home in CheckPaid can have the
        // payment credited.
        Switch(new { receipt = "done" });
        CheckPaid(moment == Moment.BeforePaying ? 0 : 1000);
    }

    [Theory]
    [InlineData("cash-10", "POST /api/orders", "GET /api/orders/*/status")]
    [InlineData("cash-10-store", "POST /api/orders", "POST /hosted/store/purchases", "POST /api/payments/apple/verify-receipt", "DELETE /hosted/store/purchases/*")]
    public void Every_answer_may_be_lost_once(string pack, params string[] calls)
    {
        // Each listed call loses its first answer, and the repeat gets through. An order or
        // purchase sent twice must still count once, which the exact 1000 shows.
        Switch(new { faults = calls.Select(call => new { on = call, drop = true, times = 1 }) });
        var purchase = Buy(pack);
        // The pack decides which of the two opens: the page for cash-10, the sheet for
        // cash-10-store.
        Until(() => page!.Address is not null || PhoneDialog.IsOpen);
        if (PhoneDialog.IsOpen)
            Choose("Pay");
        else
            page!.Press(Server, "pay");
        Until(() => purchase.IsCompleted);
        Assert.Equal(PurchaseResult.Success, purchase.Result.Result);
        CheckPaid(1000);
    }

    [Fact]
    public void A_payment_that_takes_long_is_credited_when_it_comes()
    {
        var purchase = Buy("cash-10-store");
        Until(() => PhoneDialog.IsOpen);
        // Nobody hurries the player.
        Pass(60);
        Choose("Pay, but take long");
        Until(() => purchase.IsCompleted);
        // The purchase ends before the money has come, and its reason says so.
        Assert.Equal(LocalizationService.Get(LocKeys.Shop.PaymentPending), purchase.Result.Reason);
        // Nothing more is done here: the client has to learn of the credit by itself, so its own
        // balance is read and not the server's.
        Until(() => Services.Resolve<IPlayerModel>().Balance!.Cash == CashAtFirst + 1000);
    }

    [Fact]
    public void However_slow_order_and_store_are_there_is_time_left_to_credit_what_was_paid()
    {
        // Twice 14 seconds make 28 of waiting, and the purchase must still end as a success rather
        // than as pending.
        Switch(new { faults = new[] { "POST /api/orders", "POST /hosted/store/purchases" }.Select(call => new { on = call, delayMs = 14_000 }) });
        var purchase = Buy("cash-10-store");
        Choose("Pay");
        Until(() => purchase.IsCompleted);
        Assert.Equal(PurchaseResult.Success, purchase.Result.Result);
    }

    [Fact]
    public void Whose_session_ends_over_the_sheet_reads_that_his_payment_is_not_confirmed_yet()
    {
        var purchase = Buy("cash-10-store");
        Until(() => PhoneDialog.IsOpen);
        // Without valid tokens the back end cannot be told of what the store has sold. The player
        // has paid, so he must read "pending" and not that it failed.
        Do("revoke-tokens", which: "both");
        Choose("Pay");
        Until(() => purchase.IsCompleted);
        Assert.Equal(LocalizationService.Get(LocKeys.Shop.PaymentPending), purchase.Result.Reason);
    }

    [Fact]
    public void No_sheet_opens_for_whoever_has_signed_out_meanwhile()
    {
        Switch(new { faults = new[] { new { on = "GET /hosted/store/products/*", delayMs = 5000 } } });
        var purchase = Buy("cash-10-store");
        // Three of the five seconds are over, so the sign-out falls into the wait for the product.
        // The five seconds below outlast the rest, and the late answer must open no sheet.
        Pass(3);
        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
        Pass(0.5);
        // Whoever signs in next can buy.
        Assert.True(purchase.IsCompleted);
        Pass(5);
        Assert.False(PhoneDialog.IsOpen);
    }

    [Fact]
    public void What_is_paid_later_is_credited_though_the_store_could_not_tell_of_it()
    {
        var purchase = Buy("cash-10-store");
        Choose("Pay later");
        Until(() => purchase.IsCompleted);
        // The purchase has ended without a payment, so the id of the order is read from the
        // server's control page, and the store is made to sell the product for it. Nobody tells
        // the client; it finds the sale during the visits home.
        var order = Outside(() => Server.Http.GetFromJsonAsync<JsonElement>("/practice/control")).GetProperty("orders")[0].GetProperty("id").GetString()!;
        Outside(() => HostedStore.SellAsync("jentri.cash.10", order));
        CheckPaid(1000);
    }

    [Theory]
    [InlineData("GET /hosted/store/purchases")]
    [InlineData("GET /hosted/store/products/*")]
    public void A_store_that_hangs_is_there_for_the_next_purchase(string call)
    {
        // Whoever hears nothing asks once more.
        Switch(new { faults = new[] { new { on = call, hang = true, times = 2 } } });
        // Both the first call and its repeat hang, so this purchase fails without a sheet. The
        // faults are then used up, and the next one goes through, provided that it does not wait
        // for the call that hung.
        var first = Buy("cash-10-store");
        Until(() => first.IsCompleted);
        Assert.Equal((PurchaseResult.Failure, false), (first.Result.Result, PhoneDialog.IsOpen));

        var next = Buy("cash-10-store");
        Choose("Pay");
        Until(() => next.IsCompleted);
        Assert.Equal(CashAtFirst + 1000, Cash());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gift_is_taken_once_though_the_answer_and_the_next_list_are_lost(bool isKilled)
    {
        // Read from the server before the claim, as the check needs the difference of 5000.
        var gemsBefore = Gems();
        Services.Resolve<IClaimableOffersService>().RefreshOffers().Forget();
        Until(() => Gift() is not null);
        Switch(new
        {
            faults = new object[]
            {
                new { on = "POST /api/claimable-offers/*/claim", drop = true, times = 1 },
                new { on = "GET /api/claimable-offers", status = 422, times = 1 },
            },
        });
        var claim = Services.Resolve<IClaimableOffersService>().Claim(Gift()!);
        // To be killed between deed and answer, the game has to run until the server has added the
        // gems. Otherwise the claim may end on its own.
        Until(() => isKilled ? Gems() > gemsBefore : claim.IsCompleted);
        if (isKilled)
            KillApp();

        ComeHome();
        // The list that failed before comes through on the visits home, and the gift is still
        // there as claimed, not as a new one.
        Assert.Equal(OfferStatus.Claimed, Gift()!.Status);
        Assert.Equal((gemsBefore + 5000, gemsBefore + 5000), (Gems(), Services.Resolve<IPlayerModel>().Balance!.Gems));

        // Resolved at each call, so that after KillApp it asks the services then in use.
        ClaimableOffer? Gift() => Services.Resolve<IClaimableOffersService>().GetBubbleOffers().FirstOrDefault(offer => offer.IsFree);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_offer_is_bought_once_though_answers_and_the_next_list_are_lost(bool isKilled)
    {
        Services.Resolve<IClaimableOffersService>().RefreshOffers().Forget();
        Until(() => Pack() is not null);
        // Loses the answer to the order and one status, and then refuses the list that would show
        // the offer as bought.
        Switch(new
        {
            faults = new object[]
            {
                new { on = "POST /api/orders", drop = true, times = 1 },
                new { on = "GET /api/orders/*/status", drop = true, times = 1 },
                new { on = "GET /api/claimable-offers", status = 422, times = 1 },
            },
        });
        var purchase = Services.Resolve<IClaimableOffersService>().Buy(Pack()!);
        Until(() => page!.Address is not null);
        page!.Press(Server, "pay");
        // As with the gift: the kill waits until the server has credited the money, not until the
        // client knows.
        Until(() => isKilled ? Cash() > CashAtFirst : purchase.IsCompleted);
        // Where the game lived on, the offer must be gone at once though the new list was refused.
        // After a kill this can be told only on the visits home.
        if (isKilled)
            KillApp();
        else
            Assert.Null(Pack());

        ComeHome();
        Assert.Null(Pack());
        Assert.Equal((CashAtFirst + 500, CashAtFirst + 500), (Cash(), Services.Resolve<IPlayerModel>().Balance!.Cash));

        ClaimableOffer? Pack() => Services.Resolve<IClaimableOffersService>().GetShopOffers().FirstOrDefault(offer => !offer.IsFree);
    }

    [Fact]
    public void Whoever_lacks_the_money_for_a_game_buys_it_on_the_way_in()
    {
        // Takes away the money the player starts with, so that he cannot pay the stake of 2000.
        Switch(new { players = new Dictionary<string, object> { [PlayerId] = new { cash = 0, bonusCash = 0 } } });
        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel)));
        Mediator.Raise(new OpenOutOfBalancePanel(PushMode.InFront, new GameModel { GameConfigId = "cash-high", Stake = 2000 }));
        var offers = Scene.FindFirst<OutOfBalancePanel>()!;
        Until(() => offers.IsOpen);
        Pass(1);
        TestInput.Tap(offers.Object.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == LocalizationService.Get(LocKeys.Balance.Buy)));
        Until(() => page!.Address is not null);
        page!.Press(Server, "pay");
        // The panel closes by itself once the money is there. From zero, exactly 2500 means that
        // one pack was bought.
        Until(() => !offers.IsOpen);
        Assert.Equal(2500, Cash());
    }

    protected override void Configure(ContainerBuilder builder)
    {
        base.Configure(builder);
        // Each app that is configured gets a page of its own, and the field follows it. In Autofac
        // the last registration of a service wins, so this comes after those of the base.
        builder.RegisterInstance<IExternalBrowserSession>(page = new());
    }

    /// <summary>
    /// Loads the shop anew and waits for it, but hands back the purchase while it runs, so that the
    /// test can act in between. An unknown pack makes Single throw.
    /// </summary>
    Task<PurchaseFlowResult> Buy(string pack)
    {
        var shop = Answer(Services.Resolve<IShopResource>().GetShop()).Data!;
        return Services.Resolve<IPurchaseFlowService>().Purchase(shop.Sections.SelectMany(section => section.Bundles).Single(bundle => bundle.Id == pack));
    }

    /// <summary>
    /// Asks the server past the game, so it also works after a kill and does not depend on what the
    /// client believes.
    /// </summary>
    int Cash() => Outside(() => Elsewhere.BalanceAsync("cash"));

    /// <summary>
    /// Waits for the choice to appear, so it may be called before the sheet is open, and lets 0.6
    /// seconds pass before the tap.
    /// </summary>
    void Choose(string choice)
    {
        Until(() => Scene.FindObject(choice) is not null);
        Pass(0.6);
        TestInput.Tap(Scene.FindObject(choice)!.Get<Button>()!);
    }

    void Kill(string what, Task purchase)
    {
        // With the game gone nobody finishes the purchase, so it is not waited for. In the other
        // two cases the client lives on and has to bring it to an end.
        if (what == "game")
        {
            KillApp();
            return;
        }

        if (what == "back end")
        {
            Outside(async () =>
            {
                // What was ordered and paid must outlast the restart, as CheckPaid still counts on
                // it.
                await Server.RestartAsync();
                return true;
            });
        }

        if (page!.Address is not null)
            page.Leave();
        var question = Scene.FindFirst<QuestionPanelView>()!;
        // The question whether to cancel may come late or not at all, so each round says YES if it
        // is open, until the purchase has ended.
        Until(() =>
        {
            if (question.IsOpen && question.Object.AllInChildren<Button>().FirstOrDefault(button => button.Object.InChildren<Label>()?.Text == "YES") is { } yes)
                TestInput.Tap(yes);
            return purchase.IsCompleted;
        });
    }

    // More than once: an answer may be lost, and a payment may take its time.
    void ComeHome()
    {
        foreach (var tab in new[] { typeof(ArenaSubPanel), typeof(ShopSubPanel), typeof(ArenaSubPanel) })
        {
            // The shop in between makes the second visit to the arena a real change of tab. Two
            // seconds each leave time for requests and their repeats.
            Mediator.Raise(new OpenMenuScreen(PushMode.InFront, tab));
            Pass(2);
        }
    }

    /// <summary>The player comes home, sees what he has, and buys something else.</summary>
    void CheckPaid(int expected)
    {
        ComeHome();
        // Server and client must agree: the first shows what was credited, the second that the
        // player sees it.
        Assert.Equal((CashAtFirst + expected, CashAtFirst + expected), (Cash(), Services.Resolve<IPlayerModel>().Balance!.Cash));
        // The store hears of it, else it would give the money back one day.
        Until(() => Outside(HostedStore.GetUnfinishedAsync).Length == 0);

        // Shows that the broken purchase blocks no other, and by the exact 500 on top that it is
        // not credited a second time meanwhile.
        var next = Buy("cash-5");
        Until(() => page!.Address is not null);
        page!.Press(Server, "pay");
        Until(() => next.IsCompleted);
        Assert.Equal(CashAtFirst + expected + 500, Cash());
    }
}
