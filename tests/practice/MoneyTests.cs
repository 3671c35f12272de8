/*
 * Drives a running test server through the HTTP API, its hosted payment pages and a few services
 * called directly, and checks what happens to cash, gems, offers and rewards. Each test starts its
 * own server, signs in, acts, then compares balances, statuses or a pair of HTTP status and error
 * code. Time is the server's own clock, which tests freeze, move or set back, so expiry and
 * repetition need no waiting. Most steps depend on the ones before them, since balances add up
 * within a test. The private helpers at the end read an order's status, read the first listed
 * transaction and press a button on a payment page.
 */
using System.Globalization;
using System.Text.Json;
using Practice.Games;
using Practice.Identity;
using Practice.Matches;
using Practice.Offers;
using Practice.Players;
using Xunit;

namespace Practice.Tests;

/// <summary>
/// Expected balances are fixed numbers that rest on what the test accounts start with: nina has
/// 2500 cash and robin 25000. Amounts are in cents, so an order of $10.00 adds 1000. Changing a
/// starting balance or a product breaks the sums in several tests at once.
/// </summary>
public class MoneyTests
{
    /// <summary>
    /// An order may be asked for twice and paid several times at once, yet it must credit the
    /// player a single time. nina's 2500 cash becomes 3500; a second credit would make it 4500.
    /// </summary>
    [Fact]
    public async Task An_order_is_credited_once_and_before_it_is_called_done()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, "google", "nina");
        var order = await app.CallAsync("POST", "/api/orders", new { productId = "cash-10" });
        // Comparing the raw JSON shows that asking again hands back the open order unchanged, not
        // a second one with another id or page.
        Assert.Equal(order.GetRawText(), (await app.CallAsync("POST", "/api/orders", new { productId = "cash-10" })).GetRawText());

        var page = order.GetProperty("widgetUrl").GetString()!;
        Assert.Contains("Pay $10.00", await server.Http.GetStringAsync(page));
        // Five presses race for the same order. PressAsync throws on an error status, so the four
        // late ones must be answered with success as well, without paying again.
        await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => PressAsync(server, page, "pay")));
        Assert.Equal("done", await StatusAsync(app, order));
        Assert.Equal((3500, 700), (await app.BalanceAsync("cash"), await app.BalanceAsync("bonus_cash")));
        // Once the order is done it can no longer be cancelled, which would otherwise leave the
        // player with the cash of a cancelled order.
        Assert.Equal((422, 1903), await app.RefusalAsync("POST", $"/api/orders/{order.GetProperty("orderId")}/cancel"));
        Assert.Equal("approved", await LastTransactionAsync(app));
    }

    /// <summary>
    /// Starts a player at int.MaxValue in gems, cash, bonus cash and xp, where adding anything
    /// would overflow an int. He must still get through a whole match and receive his level
    /// progression.
    /// </summary>
    [Fact]
    public async Task Nobody_is_too_rich_to_play()
    {
        await using var server = await TestServer.StartAsync(speed: 10);
        await using var player = await TestPlayer.StartAsync(server);
        var id = (await player.App.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        await server.SwitchAsync(new { players = new Dictionary<string, object> { [id] = new { gems = int.MaxValue, cash = int.MaxValue, bonusCash = int.MaxValue, xp = int.MaxValue } } });
        await player.EnterAsync();
        await player.HearAsync("match:started");
        // The match is ended only after its start was heard, so there is a running match for the
        // command to act on.
        await server.DoAsync(new { @do = "end-match", player = id });
        Assert.Equal(JsonValueKind.Object, (await player.HearAsync("match:ended")).GetProperty("levelProgression").ValueKind);
        // Cash and bonus cash are each held at Wallet.Most, so their total is twice that. Raising
        // Wallet.Most needs care, because this sum has to fit its type too.
        Assert.Equal((2 * Wallet.Most, Wallet.Most), (await player.App.BalanceAsync("total_cash"), await player.App.BalanceAsync("gems")));
    }

    /// <summary>
    /// Stops the server between the payment being authorized and the order being done. The
    /// restarted server has to finish the order from what it kept.
    /// </summary>
    [Fact]
    public async Task Whoever_has_paid_gets_his_things_though_the_server_stops()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, "google", "nina");
        var order = await app.CallAsync("POST", "/api/orders", new { productId = "gem-chest" });
        var page = order.GetProperty("widgetUrl").GetString()!;
        // A clock at speed 0 holds the order at authorized, so the restart is sure to fall in the
        // middle of the payment. The press is not awaited here because it would not come back
        // while time stands still.
        server.Clock.Speed = 0;
        var paying = PressAsync(server, page, "pay");
        await Poll.UntilAsync(() => StatusAsync(app, order), status => status == "authorized");
        // An hour goes by before the restart, so the order is also old when the server comes back,
        // and the paid goods must still arrive.
        server.Clock.Pass(TimeSpan.FromHours(1));
        await server.RestartAsync();
        // The restart may cut off the pending press. The continuation completes whether the press
        // succeeded or failed, so its exception does not fail the test.
        await paying.ContinueWith(_ => { });

        await app.SignInAsync("google", "nina");
        Assert.Equal("done", await StatusAsync(app, order));
        Assert.Equal(550000, await app.BalanceAsync("gems"));
    }

    /// <summary>
    /// In order: a product that cannot be bought, an offer's product without its offer, a free gift
    /// ordered together with its offer, an offer id that does not exist, and a guest. The guest
    /// asks for cash-10, which nina can buy, so that refusal hangs on the account alone.
    /// </summary>
    [Theory]
    [InlineData("google", "cash-7", null, 1901)]
    [InlineData("google", "weekend-pack", null, 1901)]
    [InlineData("google", "gift-1", "week-gift-1", 1901)]
    [InlineData("google", "weekend-pack", "nothing", 2600)]
    [InlineData("guest", "cash-10", null, 1905)]
    public async Task Some_orders_are_refused(string provider, string productId, string? offerId, int code)
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, provider, provider == "google" ? "nina" : null);
        Assert.Equal((422, code), await app.RefusalAsync("POST", "/api/orders", new { productId, offerId }));
    }

    /// <summary>
    /// Setting the clock back a week must leave the number of offers as it was, even where a
    /// reckoning of days since the start would turn negative.
    /// </summary>
    [Fact]
    public async Task A_clock_that_was_set_back_to_before_the_first_day_takes_no_offer_away()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        var offers = await CountAsync();
        server.Clock.Pass(TimeSpan.FromDays(-7));
        Assert.Equal(offers, await CountAsync());

        async Task<int> CountAsync() => (await app.CallAsync("GET", "/api/claimable-offers")).GetProperty("offers").GetArrayLength();
    }

    /// <summary>
    /// Offer ids and the stored birth date must not depend on the culture of the running thread.
    /// Both services are called directly so that they run under the culture set in this test.
    /// </summary>
    [Fact]
    public async Task Neither_an_offer_nor_a_birth_date_is_another_one_in_another_region()
    {
        await using var server = await TestServer.StartAsync();
        server.Clock.StartAtNoon();
        var app = await TestApp.SignedInAsync(server);
        var playerId = (await app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        var (offers, desk, birthDate) = (server.Get<OfferBook>(), server.Get<IdentityDesk>(), new DateOnly(1990, 5, 17));
        // ToList matters: a lazy query would build these ids only at the comparison, under the new
        // culture, and would then compare like with like.
        var before = offers.Of(playerId).Select(offer => offer.Id).ToList();
        desk.SetBirthDate(playerId, birthDate);
        desk.CheckData(playerId);

        // Thai culture counts years in the Buddhist calendar, 543 ahead, so a date formatted
        // without a fixed culture would read 2533 for 1990.
        CultureInfo.CurrentCulture = new("th-TH");
        Assert.Equal(before, offers.Of(playerId).Select(offer => offer.Id));
        // There is nothing to assert here: giving the same date again after the data was checked
        // must simply not throw, as a date that read differently could.
        desk.SetBirthDate(playerId, birthDate);
    }

    /// <summary>
    /// Follows one offer through late and repeated reports from the payment side. The pack adds 500
    /// cash to 2500, and the offer stays sold afterwards.
    /// </summary>
    [Fact]
    public async Task An_offer_is_sold_once_and_can_be_refunded_once()
    {
        await using var server = await TestServer.StartAsync();
        server.Clock.StartAtNoon();
        var app = await TestApp.SignedInAsync(server, "google", "nina");
        // The id starts with the product's name and has more behind it, so it is looked up in the
        // list. Single throws unless exactly one offer matches.
        var offerId = (await app.CallAsync("GET", "/api/claimable-offers")).GetProperty("offers").EnumerateArray()
            .Select(offer => offer.GetProperty("id").GetString()!).Single(id => id.StartsWith("weekend-pack"));
        var request = new { productId = "weekend-pack", offerId };
        var order = await app.CallAsync("POST", "/api/orders", request);
        var id = order.GetProperty("orderId").GetString();
        // Its page was seen and left: there is still nothing else to pay.
        await server.Http.GetStringAsync(order.GetProperty("widgetUrl").GetString());
        server.Clock.Pass(TimeSpan.FromMinutes(3));
        Assert.Equal(id, (await app.CallAsync("POST", "/api/orders", request)).GetProperty("orderId").GetString());
        // The order of the reports is the point. A failed order can still turn out paid (2500 to
        // 3000), but a later failure takes nothing back and a second done adds nothing.
        foreach (var (status, cash) in new[] { ("failed", 2500), ("done", 3000), ("failed", 3000), ("done", 3000) })
        {
            await server.DoAsync(new { @do = "order", id, status });
            Assert.Equal(cash, await app.BalanceAsync("cash"));
        }

        Assert.Equal((422, 2601), await app.RefusalAsync("POST", "/api/orders", request));
        foreach (var status in new[] { "refunded", "done", "refunded" })
            await server.DoAsync(new { @do = "order", id, status });
        // One refund takes 500 from 3000. A second deduction without a new credit would leave
        // 2000.
        Assert.Equal(2500, await app.BalanceAsync("cash"));
    }

    /// <summary>
    /// Closing a stake with the played match settles it, so the refund that follows must do
    /// nothing. If it still paid, the balance would rise above 49500.
    /// </summary>
    [Fact]
    public async Task A_stake_that_has_its_result_does_not_come_back()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        var playerId = (await app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        var (stakes, game) = (server.Get<Stakes>(), server.Get<GameCatalogue>().Get("gems-warmup"));
        stakes.Charge(playerId, "m-1", game);
        stakes.Close([new History.Played { MatchId = "m-1", PlayerId = playerId, GameId = game.Id }]);
        stakes.Refund(playerId, "m-1");
        Assert.Equal(49500, await app.BalanceAsync("gems"));
    }

    /// <summary>
    /// Sends the same purchase twice and the same receipt twice, with an hour and a restart in
    /// between. Only one credit of 1000 may come of it, 2500 to 3500.
    /// </summary>
    [Fact]
    public async Task A_store_purchase_is_credited_once_however_often_its_receipt_comes()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, "google", "nina");
        var order = await app.CallAsync("POST", "/api/orders", new { productId = "cash-10-store" });
        // The order id travels as the account token, which ties the purchase to its order. The
        // second post must not create another purchase, which Assert.Single checks below.
        for (var i = 0; i < 2; i++)
            await app.SendAsync("POST", "/hosted/store/purchases", new { productId = order.GetProperty("appleProductId").GetString(), accountToken = order.GetProperty("orderId").GetString() });

        // The app was closed before it could show the receipt, and comes back after the order has expired.
        server.Clock.Pass(TimeSpan.FromHours(1));
        await server.RestartAsync();
        await app.SignInAsync("google", "nina");
        // Null means that the list of transactions is empty: buying in the store credits nothing
        // until the app hands in the receipt.
        Assert.Null(await LastTransactionAsync(app));
        var purchase = Assert.Single((await app.SendAsync("GET", "/hosted/store/purchases")).Body.EnumerateArray());
        // The receipt is itself a JSON text inside a JSON string, so it is parsed again to reach
        // the payload that the app sends.
        var payload = JsonDocument.Parse(purchase.GetProperty("receipt").GetString()!).RootElement.GetProperty("Payload").GetString();
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal("done", (await app.CallAsync("POST", "/api/payments/apple/verify-receipt", new { jwsRepresentation = payload })).GetProperty("status").GetString());
        }

        Assert.Equal(3500, await app.BalanceAsync("cash"));
        await app.SendAsync("DELETE", $"/hosted/store/purchases/{purchase.GetProperty("transactionId")}");
        Assert.Equal(0, (await app.SendAsync("GET", "/hosted/store/purchases")).Body.GetArrayLength());
        // One added character makes the payload invalid (2100), while the untouched payload from
        // another player is refused with a different code (2102).
        Assert.Equal((422, 2100), await app.RefusalAsync("POST", "/api/payments/apple/verify-receipt", new { jwsRepresentation = payload + "x" }));
        Assert.Equal((422, 2102), await (await TestApp.SignedInAsync(server)).RefusalAsync("POST", "/api/payments/apple/verify-receipt", new { jwsRepresentation = payload }));
    }

    /// <summary>
    /// The purchase is made through the test server's command, not by the app, and then shows up in
    /// the app's list with a receipt to hand in as usual.
    /// </summary>
    [Fact]
    public async Task A_store_purchase_that_was_put_off_is_paid_from_outside()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, "google", "nina");
        var id = (await app.CallAsync("POST", "/api/orders", new { productId = "freeze-3" })).GetProperty("orderId").GetString();
        await server.DoAsync(new { @do = "store-order", id });
        var purchase = Assert.Single((await app.SendAsync("GET", "/hosted/store/purchases")).Body.EnumerateArray());
        var payload = JsonDocument.Parse(purchase.GetProperty("receipt").GetString()!).RootElement.GetProperty("Payload").GetString();
        Assert.Equal("done", (await app.CallAsync("POST", "/api/payments/apple/verify-receipt", new { jwsRepresentation = payload })).GetProperty("status").GetString());
        // Boosters are no deposit.
        Assert.Null(await LastTransactionAsync(app));
    }

    /// <summary>
    /// Cash leaves the balance when the withdrawal is asked for, not when it is confirmed.
    /// Rejecting or cancelling returns it, and only the first of the two counts.
    /// </summary>
    [Fact]
    public async Task A_withdrawal_takes_the_cash_at_once_and_gives_it_back_once()
    {
        await using var server = await TestServer.StartAsync();
        server.Clock.StartAtNoon();
        var app = await TestApp.SignedInAsync(server, "google", "robin");
        var withdrawal = await app.CallAsync("POST", "/api/withdrawals", new { amount = 20000 });
        Assert.Equal(withdrawal.GetRawText(), (await app.CallAsync("POST", "/api/withdrawals", new { amount = 20000 })).GetRawText());
        Assert.Equal(5000, await app.BalanceAsync("cash"));
        // The 5000 left would cover 3000, so the refusal comes from the withdrawal that is still
        // open. The same amount as before returns that one instead.
        Assert.Equal((422, 2202), await app.RefusalAsync("POST", "/api/withdrawals", new { amount = 3000 }));

        var page = withdrawal.GetProperty("widgetUrl").GetString()!;
        await PressAsync(server, page, "reject");
        await PressAsync(server, page, "cancel");
        // Had both the rejection and the cancellation paid back, this would be 45000.
        Assert.Equal(25000, await app.BalanceAsync("cash"));

        var changedMind = await app.CallAsync("POST", "/api/withdrawals", new { amount = 10000 });
        await PressAsync(server, changedMind.GetProperty("widgetUrl").GetString()!, "cancel");
        Assert.Equal("denied", await LastTransactionAsync(app));

        // This needs the cancelled 10000 to be back, since 15000 would not cover it. Confirming
        // then takes nothing more: 25000 less 20000 leaves 5000.
        var second = await app.CallAsync("POST", "/api/withdrawals", new { amount = 20000 });
        await PressAsync(server, second.GetProperty("widgetUrl").GetString()!, "confirm");
        Assert.Equal("done", (await app.CallAsync("GET", $"/api/withdrawals/{second.GetProperty("withdrawalId")}/status")).GetProperty("status").GetString());
        Assert.Equal((5000, 30000), (await app.BalanceAsync("cash"), (await app.CallAsync("GET", "/api/withdrawals/limits")).GetProperty("dailyRemaining").GetInt32()));
    }

    /// <summary>
    /// 25001 is one more than robin has. nina has 2500, so her 1000 is not refused for want of cash
    /// and gets a code of its own.
    /// </summary>
    [Theory]
    [InlineData("robin", 0, 2211)]
    [InlineData("robin", 999, 2204)]
    [InlineData("robin", 25001, 2205)]
    [InlineData("nina", 1000, 2414)]
    public async Task Some_withdrawals_are_refused(string account, int amount, int code)
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, "google", account);
        Assert.Equal((422, code), await app.RefusalAsync("POST", "/api/withdrawals", new { amount }));
    }

    /// <summary>
    /// Twenty spends of 1000 race for 2500 cash. Exactly two fit and 500 remain; if checking and
    /// deducting could be interleaved, more would pass.
    /// </summary>
    [Fact]
    public async Task Nobody_spends_more_than_he_has_however_fast_he_is()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        var playerId = (await app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString();
        var answers = await Task.WhenAll(Enumerable.Range(0, 20).Select(_ =>
            app.SendAsync("POST", "/api/test/spend-ledger", new { playerId, amount = 1000, code = "CASH" })));
        Assert.Equal(2, answers.Count(answer => answer.Status == 200));
        Assert.Equal(500, await app.BalanceAsync("cash"));
    }

    /// <summary>
    /// A claim repeated soon after is answered like the first and gives nothing more. Later the
    /// same claim is refused with the code kept in Later.
    /// </summary>
    [Fact]
    public async Task Rewards_are_given_once_though_their_claim_may_be_repeated()
    {
        await using var server = await TestServer.StartAsync();
        server.Clock.StartAtNoon();
        var app = await TestApp.SignedInAsync(server);
        var road = (await app.CallAsync("GET", "/api/level/trophy-road")).GetProperty("items");
        Assert.Equal(30, road.GetArrayLength());
        var level = road[0];
        Assert.Equal("active", level.GetProperty("rewardStatus").GetString());
        var claims = new (string Path, object Body, int Later)[]
        {
            ("/api/level/trophy-road/claim", new { playerCompletedLevelId = level.GetProperty("playerCompletedLevelId").GetString() }, 1501),
            ("/api/claimable-offers/week-gift-1/claim", new { itemId = (string?)null }, 2601),
        };
        // Claims go out at the start and again a minute on, and both rounds must succeed. With the
        // minute after each round and one more below, the last attempt comes three minutes after
        // the first.
        for (var i = 0; i < 2; i++)
        {
            foreach (var (path, body, _) in claims)
                await app.CallAsync("POST", path, body);
            server.Clock.Pass(TimeSpan.FromMinutes(1));
        }

        Assert.Equal(60000, await app.BalanceAsync("gems"));
        server.Clock.Pass(TimeSpan.FromMinutes(1));
        foreach (var (path, body, later) in claims)
            Assert.Equal((422, later), await app.RefusalAsync("POST", path, body));
        Assert.Equal(60000, await app.BalanceAsync("gems"));

        // Another choice is no repetition.
        await app.CallAsync("POST", "/api/claimable-offers/choose-one/claim", new { itemId = "choice-ink" });
        Assert.Equal((422, 2601), await app.RefusalAsync("POST", "/api/claimable-offers/choose-one/claim", new { itemId = "choice-freeze" }));
    }

    /// <summary>
    /// A missing choice and a choice the offer does not contain have separate codes. The last two
    /// get 2600, the code that an unknown offer gets when ordered.
    /// </summary>
    [Theory]
    [InlineData("choose-one", null, 2602)]
    [InlineData("choose-one", "gift-1", 2603)]
    [InlineData("week-gift-2", null, 2600)]
    [InlineData("grab-box", null, 2600)]
    public async Task Some_offers_cannot_be_taken(string offer, string? itemId, int code)
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        Assert.Equal((422, code), await app.RefusalAsync("POST", $"/api/claimable-offers/{offer}/claim", new { itemId }));
    }

    /// <summary>
    /// Starting may be repeated, but finishing may not, as that would pay again. The booster
    /// tutorial is refused at first and must still read not_started at the end.
    /// </summary>
    [Fact]
    public async Task A_tutorial_pays_once_and_never_starts_again()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        Assert.Equal((422, 1302), await app.RefusalAsync("POST", "/api/ftue", new { type = "booster", status = "started" }));
        await app.CallAsync("POST", "/api/ftue", new { type = "general", status = "started" });
        await app.CallAsync("POST", "/api/ftue", new { type = "general", status = "started" });
        await app.CallAsync("POST", "/api/ftue", new { type = "general", status = "finished" });
        Assert.Equal((422, 1302), await app.RefusalAsync("POST", "/api/ftue", new { type = "general", status = "finished" }));
        Assert.Equal((100000, 2), (await app.BalanceAsync("gems"), (await app.CallAsync("GET", "/api/player-level")).GetProperty("currentLevel").GetInt32()));
        // Compared as raw text, so the order of the three properties and the lack of spaces count
        // too.
        Assert.Equal("""{"general":"finished","cash":"not_started","booster":"not_started"}""", (await app.CallAsync("GET", "/api/profile")).GetProperty("ftue").GetRawText());
    }

    static async Task<string> StatusAsync(TestApp app, JsonElement order) =>
        (await app.CallAsync("GET", $"/api/orders/{order.GetProperty("orderId")}/status")).GetProperty("status").GetString()!;

    /// <summary>
    /// Gives the status in the first row of the list, or null when the player has no transactions.
    /// </summary>
    static async Task<string?> LastTransactionAsync(TestApp app) =>
        (await app.CallAsync("GET", "/api/profile/transactions")).GetProperty("items").EnumerateArray().Select(row => row.GetProperty("status").GetString()).FirstOrDefault();

    /// <summary>
    /// Posts the button as the form field named action. An error status throws, so a test that
    /// presses twice also checks that the second press is answered with success.
    /// </summary>
    static async Task PressAsync(TestServer server, string page, string action) =>
        (await server.Http.PostAsync(page, new FormUrlEncodedContent([new("action", action)]))).EnsureSuccessStatusCode();
}
