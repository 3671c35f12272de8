/*
 * Answers for the lobby's services from two fixed tables, one for cash games and one for gems.
 * GetAvailableGames turns the tables into DTOs through Games, which repeats or cuts them to Count.
 * The hero name of a row travels as the ImageUrl and comes back to GetSprite as the path of a
 * drawing. Answers come as completed tasks, so callers don't wait, and the members that have no
 * sample answer throw NotSupportedException.
 */
using Engine;
using Game.Backend;
using Game.Content;
using Game.Games;
using Game.Machines.MachineSystem.Networking;
using Game.MainMenu.Arena;
using Game.Match;
using Game.Profile;
using Game.Theme;

/// <summary>A catalogue with its pictures and a line of any quality, for pictures and tests; nothing is asked of a back end.</summary>
sealed class SampleGames : IEndpointResource, IRewardIconsService, IPingProvider, INetworkConnectionSettingsService, ISessionRejoinService
{
    /// <summary>
    /// Hero is the name of a drawing for Build.Art, not an address. Rows are used from the top, so
    /// a small Count shows the first ones only.
    /// </summary>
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

    /// <summary>How many games there are for each currency.</summary>
    public int Count { get; set; } = 4;

    /// <summary>Milliseconds.</summary>
    public int Ping { get; set; } = 20;

    public NetworkConnectionSettings Current => NetworkConnectionSettings.Default;

    /// <summary>
    /// Has to agree with ConsumeActiveMatch, which returns null: there is no match to go back to.
    /// </summary>
    public bool HasActiveMatch => false;

    public Task WaitForInitialMatchStateAsync(CancellationToken token) => Task.CompletedTask;

    public ActiveMatchModel? ConsumeActiveMatch() => null;

    /// <summary>
    /// The filter is ignored and both currencies are returned, cash first. The list is built anew
    /// on each call, so a changed Count or Ping counts from the next request on.
    /// </summary>
    public Task<Response<GamesModel>> GetAvailableGames(string filter, bool includeFilter, CancellationToken token) =>
        Task.FromResult(new Response<GamesModel>(new GamesModel(new GamesDto { Games = [.. Games("CASH", cash), .. Games("GEMS", gems)] })));

    /// <summary>
    /// Any game is accepted, with the same queue id whatever its cost.
    /// </summary>
    public Task<Response<EnterGameModel>> RequestToEnterGame(GameModel game, CancellationToken token) =>
        Task.FromResult(new Response<EnterGameModel>(new EnterGameModel(new EnterGameResponseDto { QueueId = "sample" })));

    /// <summary>
    /// Throws at the call itself rather than through the returned task, as do the other members
    /// without a sample answer, so a screen that starts to use one fails where it asks.
    /// </summary>
    public Task<Response<MatchHistoryModel>> GetMatchHistory(int page, int limit, CancellationToken token) => throw new NotSupportedException();

    public Task<Response<TransactionHistoryModel>> GetTransactionsHistory(int page, int limit, CancellationToken token) => throw new NotSupportedException();

    public Task<Response<SupportTicketModel>> CreateSupportTicket(SupportTicketRequestDto payload, CancellationToken token) => throw new NotSupportedException();

    public Task<int> GetPingAsync(int timeoutSeconds, CancellationToken token) => Task.FromResult(Ping);

    /// <summary>
    /// The path is used as the name of a drawing and the category is ignored. A null path is passed
    /// on unchecked.
    /// </summary>
    public Sprite? GetSprite(string? iconPath, FallbackCategory category) => Build.Art(iconPath!);

    public Task<Sprite?> GetSpriteAsync(string? iconPath, CancellationToken token, FallbackCategory category) => Task.FromResult(Build.Art(iconPath!));

    /// <summary>
    /// Every code but GEMS gets the cash drawing, boosters included.
    /// </summary>
    public Sprite? GetIconForReward(string code, string? popupBusinessName) => Build.Art(code == "GEMS" ? "gem" : "cash");

    public Sprite? GetSprite(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category) => throw new NotSupportedException();

    public Task<Sprite?> GetSpriteAsync(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category, CancellationToken token) => throw new NotSupportedException();

    public Task PreloadAsync(RemoteImageModel? image, FallbackCategory category, CancellationToken token) => throw new NotSupportedException();

    public Sprite? GetExperienceSprite() => throw new NotSupportedException();

    public Sprite? GetSpriteForRewardResultScreen(string code) => throw new NotSupportedException();

    public Task<Sprite?> GetIconForRewardAsync(string code, string? popupBusinessName, CancellationToken token) => throw new NotSupportedException();

    public Sprite? GetIconForCode(string? code, string? popupBusinessName, FallbackCategory category) => throw new NotSupportedException();

    public Task<Sprite?> GetIconForCodeAsync(string? code, string? popupBusinessName, FallbackCategory category, CancellationToken token) => throw new NotSupportedException();

    /// <summary>
    /// With Count = 6 and four samples, the rows 0, 1, 2, 3, 0, 1 are taken. The second Select
    /// numbers the results, so the ids run from "CASH 0" to "CASH 5" and stay unique although two
    /// names appear twice. A Count of 0 gives no games, and a negative one makes Enumerable.Range
    /// throw.
    /// </summary>
    IEnumerable<GameDto> Games(string currency, (string Name, string Hero, int Prize, int Cost, int Grabs, int Seconds, int Xp)[] samples) =>
        Enumerable.Range(0, Count).Select(i => samples[i % samples.Length]).Select((game, i) => new GameDto
        {
            GameConfigId = $"{currency} {i}",
            DisplayName = game.Name,
            ImageUrl = game.Hero,
            CurrencyType = currency,
            GameCost = game.Cost,
            GrabCount = game.Grabs,
            Timer = game.Seconds,
            Xp = game.Xp,
            Reward = new GameRewardDto { WinAmount = new GameWinAmountDto { Value = game.Prize } },
        });
}
