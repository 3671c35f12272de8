/*
 * Reports what a player does in a match, partly on direct calls and partly on messages that Start
 * subscribes to. Each report goes through Track, which runs the lambda at once, so ids, machine
 * and score are those of the moment of the call. Two values are remembered between calls: the
 * machine from the last queue assignment and the score from SetPlayerScore.
 */
namespace Game.Analytics;

public sealed class GameplayAnalytics(
    IPlayerManager playerManager, ILobbyService lobbyService, IAnalyticsHandlers handlers, IMatchmakingService matchmaking, CancellationToken ended)
    : Tracker(playerManager), IGameplayAnalytics, IOnStart, IDisposable
{
    // What the receivers know a match by.
    const string NoId = "no_id", None = "none";

    /// <summary>
    /// Stays 0 until SetPlayerScore is called and then keeps the last value, so set it before
    /// reporting an exit or a replay.
    /// </summary>
    int score;
    /// <summary>
    /// Null until a machine is assigned; moves and grabs reported before that carry null.
    /// </summary>
    string? machineId;

    GameplayAnalyticsHandler Handler => handlers.Gameplay;

    public void Start()
    {
        Mediator.Subscribe<OpenCreateLobby>(message => Track_MatchQueueStart(message.Model), ended);
        matchmaking.Events.OnQueueMachinesAssigned += HandleMachineAssigned;
    }

    /// <summary>
    /// Undoes the event subscription only; the mediator's was given the ended token.
    /// </summary>
    public void Dispose() => matchmaking.Events.OnQueueMachinesAssigned -= HandleMachineAssigned;

    /// <summary>
    /// A null game throws inside the lambda, where Track logs the event as lost instead of failing
    /// the caller.
    /// </summary>
    public void Track_MatchStart(GameModel? game) =>
        Track(() => Handler.MatchStartAsync(PlayerId, NoId, ArenaOf(game!), game!.Stake, Lower(game.CurrencyCode)));

    public void Track_MatchMove(string command) => Track(() => Handler.MatchMoveAsync(PlayerId, machineId, command, success: false));

    public void Track_MatchGrab() => Track(() => Handler.MatchGrabAsync(PlayerId, machineId));

    public void Track_MatchBooster(string code) => Track(() => Handler.MatchBoosterAsync(PlayerId, Lower(code), boosterNumber: 0));

    public void Track_MatchLeave() => Track(() =>
    {
        var game = lobbyService.GetGameModel()!;
        // Takes the score from the lobby, not from the field; a player not found there counts as
        // 0.
        return Handler.MatchLeaveAsync(PlayerId, NoId, ArenaOf(game), Lower(game.CurrencyCode), game.Stake, lobbyService.FindPlayer(PlayerId)?.CurrentScore ?? 0);
    });

    public void SetPlayerScore(int score) => this.score = score;

    public void Track_MatchExit(GameModel? game, bool hasWon) => TrackEnd(game, hasWon ? Handler.MatchWinExitAsync : Handler.MatchLoseExitAsync);

    public void Track_MatchPlayAgain(GameModel game, bool hasWon) => TrackEnd(game, hasWon ? Handler.MatchWinPlayAgainAsync : Handler.MatchLosePlayAgainAsync);

    void TrackEnd(GameModel? game, Func<string?, string, string, string, int, int, AnalyticsPublishMode, Task> send) =>
        Track(() => send(PlayerId, NoId, ArenaOf(game!), Lower(game!.CurrencyCode), game.Stake, score, default));

    void Track_MatchQueueStart(GameModel game) => Track(() => Handler.MatchQueueStartAsync(PlayerId, ArenaOf(game), game.Stake, Lower(game.CurrencyCode)));

    void HandleMachineAssigned(QueueMachinesAssignedModel machine) => machineId = machine.Stream.Name;

    static string ArenaOf(GameModel game) => game.ArenaType switch
    {
        ArenaType.Standard => "standard",
        ArenaType.Spinwheel => "spinwheel",
        _ => None,
    };

    /// <summary>
    /// "USD" becomes "usd" and null becomes "none"; the invariant culture keeps the result the same
    /// on every device language.
    /// </summary>
    static string Lower(string? code) => code?.ToLowerInvariant() ?? None;
}
