// What the player has done, and how he may look.
sealed partial class SampleBackEnd
{
    /// <summary>Past matches and payments; the newest are of 21 December 2026.</summary>
    public void History()
    {
        Matches(1);
        // Listed from newest to oldest by hand: Page keeps the order it is given and sorts
        // nothing.
        Answers("GET /api/profile/transactions", Page(
            Payment("withdrawal", 0, 2500, "pending"),
            Payment("deposit", 1, 499),
            Payment("withdrawal", 3, 4000, "approved"),
            Payment("withdrawal", 6, 123456, "denied"),
            Payment("deposit", 7, 1000),
            Payment("withdrawal", 10, 3000, "failed"),
            Payment("deposit", 12, 9999),
            Payment("deposit", 19, 499),
            Payment("withdrawal", 23, 2000, "approved"),
            Payment("deposit", 31, 499)));

        // The id is just the number of days, so two payments on the same day would share one; keep
        // the days distinct when adding to the list.
        static object Payment(string type, int daysAgo, int amount, string status = "approved") =>
            new { transaction_id = $"{daysAgo}", transaction_type = type, created_at = DateTimeOffset.FromUnixTimeMilliseconds(Day(daysAgo)), amount, currency = "USD", status };
    }

    /// <param name="times">The same ten, each time six days older; all come at once.</param>
    public void Matches(int times)
    {
        // Match returns a function that still waits for the days to add, so the ten templates
        // serve every round. With times = 2 there are 20 entries, and the second "Golden Claw"
        // lies 0 + 6 days back. The templates span days 0 to 5, so a step of 6 keeps the rounds
        // from overlapping and the whole list newest first.
        Answers("GET /api/games/history", Page([.. Enumerable.Range(0, times).SelectMany(time => new[]
        {
            Match("Golden Claw", 0, 1, 3, "cash", 100, ("CASH", 1200)),
            Match("High Table", 0, 3, 3, "cash", 200),
            Match("Gem Rush", 1, 2, 3, "gems", 60, ("GEMS", 5000)),
            Match("Quick Drop", 1, 3, 2, "cash", 0),
            Match("Lucky Wheel", 2, 1, 3, "cash", 80, ("CASH", 1000), ("FREEZE", 1)),
            Match("Crown", 3, 1, 2, "gems", 120, ("GEMS", 25000)),
            Match("Classic", 3, 2, 3, "cash", 60),
            Match("Warm-up", 4, 3, 3, "gems", 40),
            Match("Classic", 4, 1, 3, "cash", 60, ("CASH", 250)),
            Match("Gem Rush", 5, 2, 3, "gems", 60),
        }.Select(match => match(time * 6)))]));

        // An xp of 0 marks a match the player left: "Quick Drop" gets a playerLeftAt equal to its
        // playedAt, while the others get null. The position is sent as given in either case.
        static Func<int, object> Match(string name, int daysAgo, int position, int players, string currency, int xp, params (string Code, int Quantity)[] rewards) => earlier => new
        {
            displayName = name,
            playerLeftAt = xp == 0 ? Day(daysAgo + earlier) : (long?)null,
            position,
            playedAt = Day(daysAgo + earlier),
            currencyType = currency,
            experience = xp,
            playerCount = players,
            rewards = rewards.Select(reward => new { code = reward.Code, quantity = reward.Quantity }),
        };
    }

    /// <param name="status">Of all that is asked: "completed", "pending" or "failed".</param>
    public void Identity(string status) => Answers("GET /api/kyc/checkpoints/state", new
    {
        date_of_birth = new { status },
        phone_number = new { status },
        identity_data = new { status },
    });

    /// <summary>The last two of each kind are still locked.</summary>
    public void Wardrobe()
    {
        Offer("avatar", "ball", "cat", "bunny", "frog", "fox", "robot", "owl", "ninja");
        Offer("border", "default", "leaf", "ice", "candy", "gold", "royal");

        // The group in the key sets these answers apart from the one of Inventory, which has the
        // same path without a query. With eight avatars, places 0 to 5 are unlocked, and "owl" and
        // "ninja" are locked; a group of two names or fewer would be locked entirely.
        void Offer(string group, params string[] names) => Answers($"GET /api/player/items?group={group}", new
        {
            items = names.Select((name, i) => new
            {
                state = i < names.Length - 2 ? "unlocked" : "locked",
                item = new { code = $"{group}-{name}", group, iconPath = $"{group}-{name}" },
            }),
            total = names.Length,
        });
    }

    static object Page(params object[] items) => new { items, total = items.Length };

    /// <summary>
    /// Counts back from noon UTC of a fixed day, not from the clock, so the history looks the same
    /// whenever it is run.
    /// </summary>
    static long Day(int ago) => new DateTimeOffset(2026, 12, 21, 12, 0, 0, default).AddDays(-ago).ToUnixTimeMilliseconds();
}
