using System.Net;

/// <summary>
/// The network as the app finds it: a back end that answers at once, with a player and a catalogue like those of the style
/// guide's pictures. A page or a test changes what it says.
/// </summary>
sealed partial class SampleBackEnd
{
    static readonly (string Name, string Hero, int Prize, int Cost, int Grabs, int Seconds, int Xp)[] cash =
    [
        ("Gold Rush", "hero-gold", 2500, 500, 5, 60, 120),
        ("Starfall", "hero-star", 1000, 200, 4, 45, 60),
        ("Deep Freeze", "hero-ice", 5000, 900, 4, 45, 60),
        ("Night Shift", "hero-gem", 10000, 1800, 6, 90, 200),
    ],
    gems =
    [
        ("Jewel Night", "hero-gem", 50000, 10000, 5, 60, 80),
        ("Ice Run", "hero-ice", 90000, 20000, 4, 45, 60),
        ("Warm Up", "hero-gold", 5000, 1000, 4, 45, 20),
        ("Falling Star", "hero-star", 15000, 3000, 5, 60, 40),
    ];

    /// <summary>The page with the terms of use.</summary>
    public const string Terms = "https://jentri.example/terms";

    readonly Dictionary<string, Func<CancellationToken, Task<(HttpStatusCode Status, object? Body)>>> answers = [];

    public SampleBackEnd()
    {
        Player();
        Level(12, 620, 1000);
        Balance(cash: 10050, bonusCash: 2500, gems: 248000);
        Games(4);
        Shop();
        Inventory(
            Item("EXTRA_GRAB", "Extra grab", "One grab more in this match", "extra-grab", 3),
            Item("NEXT_GRAB_MULTIPLIER", "Double grab", "Your next grab counts twice", "double-grab", 12),
            Item("TIME_OFF", "Extra time", "Ten seconds more for everyone", "time-off", 0),
            Item("FREEZE", "Freeze", "Covers the other screens with ice", "freeze", 2),
            Item("INK_SPLASH", "Ink splash", "Covers the other screens with ink", "ink", 1));
        History();
        Wardrobe();
        Identity("completed");
        Answers("GET /api/app-config/terms-privacy", new { termsUrl = Terms });
        Answers("GET /api/withdrawals/limits", new { minAmount = 1000, dailyMax = 50000, monthlyMax = 200000 });
        Road(12, 11);
        Offers();
        Answers("GET /api/app-config/startup", new { appVersion = new { minSupportedVersion = "0.0.0.0", minRecommendedVersion = "0.0.0.0" } });
        Answers("GET /api/level/reward-icons", new { items = Array.Empty<object>() });
        Answers("GET /api/geocomply/errors", new { mappings = Array.Empty<object>() });
        answers["GET /api/app-config/translations"] = _ => Answer(HttpStatusCode.OK, "Key,en\nsample,A text that stands nowhere");
    }

    /// <summary>What was asked, as "GET /api/profile", and the body that came with it.</summary>
    public List<(string Call, string Body)> Sent { get; } = [];

    /// <summary>What a call brings from now on.</summary>
    /// <param name="call">As "GET /api/profile"; with a piece of the query it goes before the same without one.</param>
    public void Answers(string call, object data) => answers[call] = _ => Answer(HttpStatusCode.OK, new { data });

    /// <summary>The back end says no, for a reason of its own.</summary>
    public void Refuses(string call, ApplicationErrorType reason, string message = "", object? details = null) =>
        answers[call] = _ => Answer(HttpStatusCode.UnprocessableEntity, new { errors = new[] { new { code = (int)reason, message, details } } });

    /// <summary>An answer that nobody can read, such as a status 503.</summary>
    public void Fails(string call, HttpStatusCode status = HttpStatusCode.ServiceUnavailable) => answers[call] = _ => Answer(status, "out of order");

    /// <summary>No answer until the source is completed with the data.</summary>
    public TaskCompletionSource<object> Hangs(string call)
    {
        var data = new TaskCompletionSource<object>();
        answers[call] = async token => (HttpStatusCode.OK, new { data = await data.Task.WaitAsync(token) });
        return data;
    }

    public void Player(string nickname = "PixelFox", string avatar = "avatar-fox", params string[] providers) => Answers("GET /api/profile", new
    {
        playerId = SampleApp.Own,
        nickname,
        cosmetics = new { avatar = new { code = avatar, path = avatar }, border = new { code = "border-default", path = "border-default" } },
        games = 48,
        wins = 21,
        rate = 0.44,
        providers = (providers.Length > 0 ? providers : ["google"]).Select(provider => new { provider }),
    });

    public void Level(int level, int xp, int xpToNext) => Answers("GET /api/player-level", new
    {
        currentLevel = level,
        currentXp = xp,
        xpToNextLevel = xpToNext,
        currentLevelMedal = $"medal-{(level + 2) / 3}",
        nextLevelMedal = $"medal-{Math.Min(10, (level + 3) / 3)}",
    });

    /// <summary>In hundredths.</summary>
    public void Balance(int cash, int bonusCash, int gems) =>
        Answers("GET /api/profile/balances", new { cash, bonus_cash = bonusCash, total_cash = cash + bonusCash, gems });

    /// <summary>A trophy road of 30 levels; what is reached and not claimed yet waits for the player.</summary>
    public void Road(int reached, int claimed) => Answers("GET /api/level/trophy-road", new
    {
        items = Enumerable.Range(1, 30).Select(level => new
        {
            absoluteXp = 50 * level * (level - 1),
            level,
            rewardStatus = level <= claimed ? "claimed" : level <= reached ? "active" : "notAvailable",
            playerCompletedLevelId = level <= reached ? $"level-{level}" : null,
            rewards = RewardsOf(level).Select(reward => new { code = reward.Code, group = reward.Group, quantity = reward.Quantity }),
        }),
        total = 30,
    });

    /// <param name="count">For each currency.</param>
    public void Games(int count) => Answers("GET /api/games", new { games = Games("CASH", cash, count).Concat(Games("GEMS", gems, count)) });

    public void Inventory(params object[] items) => Answers("GET /api/player/items", new { items, total = items.Length });

    /// <param name="state">"unlocked", "locked" or "comingSoon".</param>
    public static object Item(string code, string? name, string description, string art, int quantity, string state = "unlocked") =>
        new { quantity, state, item = new { code, group = "booster", name, description, iconPath = art } };

    /// <summary>The app has each answer in the frame in which it is given: no other thread takes part, which could be late.</summary>
    public Task<HttpResponseMessage> AnswerAsync(HttpRequestMessage request, CancellationToken token)
    {
        var heard = new TaskCompletionSource<HttpResponseMessage>();
        FindAnswerAsync(request, token).ContinueWith(
            answer =>
            {
                // What waits for no particular thread goes on at once only where there is no frame loop.
                var loop = SynchronizationContext.Current;
                SynchronizationContext.SetSynchronizationContext(null);
                heard.SetFromTask(answer);
                SynchronizationContext.SetSynchronizationContext(loop);
            },
            CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return heard.Task;
    }

    async Task<HttpResponseMessage> FindAnswerAsync(HttpRequestMessage request, CancellationToken token)
    {
        var call = $"{request.Method} {request.RequestUri!.AbsolutePath}";
        Sent.Add((call, request.Content is null ? "" : await request.Content.ReadAsStringAsync(token)));
        var (status, body) = answers.TryGetValue(answers.Keys.FirstOrDefault(IsPart) ?? call, out var answer) ? await answer(token) : (HttpStatusCode.OK, "{}");
        var response = new HttpResponseMessage(status) { Content = new StringContent(body as string ?? Json.Write(body)) };
        response.Headers.Date = DateTimeOffset.UtcNow;
        return response;

        bool IsPart(string known) => known.StartsWith(call + "?", StringComparison.Ordinal) && request.RequestUri.Query.Contains(known[(call.Length + 1)..], StringComparison.Ordinal);
    }

    static Task<(HttpStatusCode Status, object? Body)> Answer(HttpStatusCode status, object? body) => Task.FromResult((status, body));

    static (string Code, string Group, int Quantity)[] RewardsOf(int level) => (level % 10, level % 3) switch
    {
        (5, _) => [("avatar-robot", "avatar", 1)],
        (0, _) => [(level == 30 ? "border-royal" : "border-candy", "border", 1)],
        (8, _) => [],
        (3, _) => [("TIME_OFF", "booster", 1), ("GEMS", "softCurrency", 5000)],
        (_, 0) => [("GEMS", "softCurrency", 5000)],
        (_, 1) => [("FREEZE", "booster", 1)],
        _ => [("BONUS_CASH", "hardCurrency", 100)],
    };

    static IEnumerable<object> Games(string currency, (string Name, string Hero, int Prize, int Cost, int Grabs, int Seconds, int Xp)[] samples, int count) =>
        Enumerable.Range(0, count).Select(i => (i, game: samples[i % samples.Length])).Select(one => new
        {
            gameConfigId = $"{currency} {one.i}",
            arenaType = "standard",
            displayName = one.game.Name,
            visualTier = "standard",
            timer = one.game.Seconds,
            grabCount = one.game.Grabs,
            gameType = "claw",
            stake = one.game.Cost,
            imageUrl = one.game.Hero,
            currencyType = currency,
            gameCost = one.game.Cost,
            countryCurrency = "USD",
            xp = one.game.Xp,
            reward = new { winAmount = new { maxValue = one.game.Prize, value = one.game.Prize, weight = 1 } },
        });
}
