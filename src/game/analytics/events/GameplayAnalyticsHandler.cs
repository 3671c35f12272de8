/*
 * Gives events from the queue to the end of a match their names and keys. How a match ended and
 * what the player chose next are in the event name, not in a value, so there is one method for
 * each combination. Dispatch in the base class leaves out null values, adds the time and sends or
 * schedules.
 */
namespace Game.Analytics;

/// <summary>Queue, match and results.</summary>
public sealed class GameplayAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    /// <summary>
    /// Carries no match id, unlike the start event below.
    /// </summary>
    public Task MatchQueueStartAsync(string? playerId, string? arena, int stake, string? currency, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_QUEUE_START", mode, ("player_id", playerId), ("arena", arena), ("stake", stake), ("currency", currency));

    public Task MatchStartAsync(string? playerId, string? matchId, string? arena, int stake, string? currency, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_START", mode, ("player_id", playerId), ("match_id", matchId), ("arena", arena), ("stake", stake), ("currency", currency));

    /// <summary>
    /// The success flag arrives as 1 or 0.
    /// </summary>
    public Task MatchMoveAsync(string? playerId, string? machineId, string? actionType, bool success, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_MOVE", mode, ("player_id", playerId), ("machine_id", machineId), ("action_type", actionType), ("success", success));

    public Task MatchGrabAsync(string? playerId, string? machineId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_GRAB", mode, ("player_id", playerId), ("machine_id", machineId));

    /// <summary>
    /// The number is an int and therefore always sent, even when the booster code is null and left
    /// out.
    /// </summary>
    public Task MatchBoosterAsync(string? playerId, string? boosterCode, int boosterNumber, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_BOOSTER", mode, ("player_id", playerId), ("booster_type", boosterCode), ("booster_number", boosterNumber));

    /// <summary>
    /// Currency comes before stake here, but after it in MatchStartAsync. Stake and score are both
    /// ints, so swapping them still compiles.
    /// </summary>
    public Task MatchWinExitAsync(string? playerId, string? matchId, string? arena, string? currency, int stake, int score, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_WIN_EXIT", mode, ("player_id", playerId), ("match_id", matchId), ("arena", arena), ("currency", currency), ("stake", stake), ("score", score));

    /// <summary>
    /// Same values as for the exit after a win; the event name alone tells them apart.
    /// </summary>
    public Task MatchWinPlayAgainAsync(string? playerId, string? matchId, string? arena, string? currency, int stake, int score, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_WIN_PLAYAGAIN", mode, ("player_id", playerId), ("match_id", matchId), ("arena", arena), ("currency", currency), ("stake", stake), ("score", score));

    public Task MatchLoseExitAsync(string? playerId, string? matchId, string? arena, string? currency, int stake, int score, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_LOSE_EXIT", mode, ("player_id", playerId), ("match_id", matchId), ("arena", arena), ("currency", currency), ("stake", stake), ("score", score));

    /// <summary>
    /// Keep the keys equal in the win, lose and leave events, so that their results can be
    /// compared.
    /// </summary>
    public Task MatchLosePlayAgainAsync(string? playerId, string? matchId, string? arena, string? currency, int stake, int score, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_LOSE_PLAYAGAIN", mode, ("player_id", playerId), ("match_id", matchId), ("arena", arena), ("currency", currency), ("stake", stake), ("score", score));

    /// <summary>
    /// The score is whatever the caller passes at the moment of leaving.
    /// </summary>
    public Task MatchLeaveAsync(string? playerId, string? matchId, string? arena, string? currency, int stake, int score, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_LEAVE", mode, ("player_id", playerId), ("match_id", matchId), ("arena", arena), ("currency", currency), ("stake", stake), ("score", score));
}
