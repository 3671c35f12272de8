/*
 * Builds what the back end says about the shop, the deposit options for a game and the claimable
 * offers. Shop, DepositOptions and Offers store their data under a call through Answers, replacing
 * what that call brought before. Catalogue and Offer only build objects and store nothing, so a
 * test can make them and pass them on itself. For the catalogue, Pack makes a record, "with" adds
 * a discount or an end, and Section turns the records into the shape that is sent. Prices are
 * whole cents until Text writes them.
 */
using System.Globalization;

// What is for sale: the goods of the style guide's pictures.
sealed partial class SampleBackEnd
{
    /// <param name="boostersAt">The level that opens them.</param>
    public void Shop(int boostersAt = 0, bool hasOffers = true, string text = "") => Answers("GET /api/shop", Catalogue(boostersAt, hasOffers, text));

    /// <param name="text">Stands on every card.</param>
    public static object Catalogue(int boostersAt = 0, bool hasOffers = true, string text = "") => new
    {
        items = new[]
        {
            Section("Booster", boostersAt, text,
                Pack("extra-grab-3", "Extra grab", "extra-grab", 300, true, ("EXTRA_GRAB", 3)),
                Pack("double-grab-3", "Double grab", "double-grab", 349, true, ("NEXT_GRAB_MULTIPLIER", 3)),
                Pack("time-off-3", "Extra time", "time-off", 200, true, ("TIME_OFF", 3)),
                Pack("freeze-3", "Freeze", "freeze", 100, true, ("FREEZE", 3)),
                Pack("ink-splash-3", "Ink splash", "ink", 100, true, ("INK_SPLASH", 3))),
            Section("Deposit", 0, text,
                Pack("cash-5", "$5", "cash", 500, false, ("CASH", 500)),
                Pack("cash-10", "$10", "cash-2", 1000, false, ("CASH", 1000), ("BONUS_CASH", 200)),
                Pack("cash-25", "$25", "cash-3", 2500, false, ("CASH", 2500), ("BONUS_CASH", 500)),
                Pack("cash-50", "$50", "cash-4", 5000, false, ("CASH", 5000), ("BONUS_CASH", 1200)),
                Pack("cash-100", "$100", "cash-5", 10000, false, ("CASH", 10000), ("BONUS_CASH", 3000)),
                Pack("cash-10-store", "$10 in the store", "cash-2", 799, true, ("CASH", 1000)) with { Before = 1000, Less = 20 }),
            Section("Bundle", 0, text,
                Pack("booster-box", "Booster box", "backpack", 1000, true, ("EXTRA_GRAB", 3), ("NEXT_GRAB_MULTIPLIER", 3), ("TIME_OFF", 3), ("FREEZE", 3), ("INK_SPLASH", 3)),
                Pack("gem-chest", "Gem chest", "chest-gems", 2000, true, ("GEMS", 500000))),
            Section("Offer", 0, text, Pack("starter", "Starter", "chest-closed", 499, true, ("CASH", 500), ("GEMS", 10000), ("EXTRA_GRAB", 1)) with { Before = 999, Less = 50, Days = 3 }),
        }.Where((_, place) => hasOffers || place < 2),
    };

    /// <summary>What a player is offered who lacks the money for a game.</summary>
    /// <param name="recommended">The number of the pack, or none.</param>
    /// <param name="discounted">Likewise.</param>
    public void DepositOptions(string game, int count = 3, int? recommended = null, int? discounted = null) => Answers($"GET /api/games/{Uri.EscapeDataString(game)}/deposit-options", new
    {
        currencyType = "cash",
        options = new[] { ("cash-5", "$5", "", "cash", 500), ("cash-10", "$10", "+$2 bonus", "cash-2", 1000), ("cash-25", "$25", "+$5 bonus", "cash-3", 2500), ("cash-50", "$50", "+$12 bonus", "cash-4", 5000) }
            .Take(count).Select((pack, place) => new
            {
                productId = pack.Item1,
                title = pack.Item2,
                subtitle = pack.Item3,
                imageRef = pack.Item4,
                recommended = place == recommended,
                price = new { value = Text(pack.Item5), priceBeforeDiscount = place == discounted ? Text(pack.Item5 * 5 / 4) : null, discountPercent = place == discounted ? 20 : 0, currency = "$" },
                items = new[] { new { code = "CASH", quantity = pack.Item5 } },
            }),
    });

    /// <summary>What campaigns have for the player.</summary>
    public void Offers(params object[] offers) => Answers("GET /api/claimable-offers", new { offers });

    /// <param name="price">In cents; 0 is a gift.</param>
    /// <param name="day">Of a week of gifts.</param>
    public static object Offer(string id, string title, string art, int price = 0, double hours = 56, string colors = "pink", int? day = null, bool popsUp = false, string status = "Available", int priority = 0, string? offeredAt = null, params (string Code, int Quantity)[] items) => new
    {
        id,
        status,
        offeredAt,
        availableFrom = DateTimeOffset.UtcNow.AddDays(-1).ToString("o"),
        availableUntil = DateTimeOffset.UtcNow.AddHours(hours).ToString("o"),
        items = new[]
        {
            new
            {
                // Offer, item and product all carry the one id. A price of 0 makes a gift, with no
                // earlier price and no discount. Otherwise the earlier price is 9/5 of the price:
                // 500 gives 900, and 400 off 900 is about 44 percent, the fixed number sent along.
                // Multiplying comes first because 9 / 5 in whole numbers would be 1; the remainder
                // is cut, so 499 gives 898.
                id,
                product = new
                {
                    id,
                    price = new { value = Text(price), priceBeforeDiscount = price == 0 ? null : Text(price * 9 / 5), discountPercent = price == 0 ? 0 : 44, currency = "$" },
                    items = items.Select(item => new { code = item.Code, quantity = item.Quantity }),
                },
            },
        },
        presentation = new
        {
            campaignId = day is null ? id : "week",
            priority,
            showInShop = true,
            showAsPopup = true,
            popupOnFirstDailyOpen = popsUp,
            daySlot = day,
            totalSlots = day is null ? null : (int?)7,
            colorScheme = colors,
            visual = new
            {
                texts = new { popupText1 = title, popupText2 = "Come back tomorrow for more", offerText1 = title, offerText2 = price == 0 ? "One gift a day" : "Only this week" },
                assets = new Dictionary<string, string> { ["TOP_HEADER"] = price == 0 ? "offer-gift" : "offer-pack", ["SHOP_MASCOT"] = price == 0 ? "mascot-gift" : "offer-pack", ["BUBBLE"] = art },
            },
        },
    };

    /// <summary>
    /// An openAt of 0 sends no lock at all; any other number goes out as the level that opens the
    /// section. The packs' order in the call becomes rowOrder, counted from 0. Order matters among
    /// the sections too: without offers, Catalogue keeps just the first two places, so a section
    /// put in front of "Deposit" would push it out.
    /// </summary>
    static object Section(string type, int openAt, string text, params SamplePack[] packs) => new
    {
        sectionType = type,
        @lock = openAt == 0 ? null : new { unlocksAtLevel = openAt },
        // Made once: an end that moves would be news with every answer.
        items = packs.Select((pack, place) => new
        {
            id = pack.Id,
            title = pack.Title,
            description = text,
            rowOrder = place,
            iap = pack.IsInStore,
            imageRef = pack.Art,
            endDate = pack.Days == 0 ? null : DateTimeOffset.UtcNow.AddDays(pack.Days).AddMinutes(-5).ToString("o"),
            price = new { value = Text(pack.Price), priceBeforeDiscount = pack.Before == 0 ? null : Text(pack.Before), discountPercent = pack.Less, currency = "$" },
            items = pack.Items.Select(item => new { code = item.Code, quantity = item.Quantity }),
        }).ToArray(),
    };

    /// <summary>
    /// Leaves Before, Less and Days at 0, which Section reads as no discount and no end; a caller
    /// that wants them adds them using "with", which copies the record.
    /// </summary>
    static SamplePack Pack(string id, string title, string art, int price, bool isInStore, params (string, int)[] items) => new(id, title, art, price, isInStore, items);

    /// <summary>
    /// Cents stay cents: 499 becomes "499", with no decimal point and no currency sign. The
    /// invariant culture keeps the text independent of the machine's settings.
    /// </summary>
    static string Text(int cents) => cents.ToString(CultureInfo.InvariantCulture);

    sealed record SamplePack(string Id, string Title, string Art, int Price, bool IsInStore, (string Code, int Quantity)[] Items)
    {
        /// <summary>
        /// The price before the discount, in cents; at 0 Section sends null in its place.
        /// </summary>
        public int Before { get; init; }
        /// <summary>
        /// The discount in percent, sent as it stands and not worked out from the prices, so it
        /// must be changed together with them: from 1000 down to 799 is about 20, from 999 down to
        /// 499 about 50.
        /// </summary>
        public int Less { get; init; }
        /// <summary>
        /// Days until the pack ends, counted from when the catalogue is built, less five minutes: 3
        /// gives 2 days, 23 hours and 55 minutes. At 0 the pack has no end date.
        /// </summary>
        public int Days { get; init; }
    }
}
