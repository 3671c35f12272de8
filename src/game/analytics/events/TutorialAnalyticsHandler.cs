/*
 * Gives names and fields to the events of the tutorials. Each method makes one Dispatch call with
 * a fixed event name and returns its task. The methods that start with Tutorial pass no ids, while
 * those for the first-time, cash and booster flows pass the session and the player.
 * TutorialFtueAnalytics supplies these two ids through handlers.Tutorial and leaves the mode at
 * its default. No progress is remembered here: nothing checks that a start came before a
 * completion, so the order of events is the order in which callers report them.
 */
namespace Game.Analytics;

/// <summary>The first minutes, and the tutorials of cash and boosters.</summary>
public sealed class TutorialAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    /// <summary>
    /// Passes no fields at all, just the event name and the mode.
    /// </summary>
    public Task TutorialStartedAsync(AnalyticsPublishMode mode = default) => Dispatch("EVENT_TUTORIAL_STARTED", mode);

    public Task TutorialCompletedAsync(string? duration, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_TUTORIAL_COMPLETED", mode, ("duration", duration));

    /// <summary>
    /// The step number goes under step_number, whereas FtueTapAsync uses the key step for its own.
    /// </summary>
    public Task TutorialSkippedAsync(int stepNumber, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_TUTORIAL_SKIPPED", mode, ("step_number", stepNumber));

    public Task TutorialReplayedAsync(AnalyticsPublishMode mode = default) => Dispatch("EVENT_TUTORIAL_REPLAYED", mode);

    /// <summary>
    /// The session comes before the player, here and in the other methods that take both. Both are
    /// strings, so swapped arguments would compile and send each id under the other's key.
    /// </summary>
    public Task FtueStartAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_FTUE_START", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task FtuePrizeClaimAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_FTUE_PRIZE_CLAIM", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task FtueCompleteAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_FTUE_COMPLETE", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task FtueSkipAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_FTUE_SKIP", mode, ("session_id", sessionId), ("player_id", playerId));

    /// <summary>
    /// The cash events carry the same two fields as their FTUE counterparts. The event name alone
    /// tells the flows apart, so a wrong name would count a step for the wrong tutorial.
    /// </summary>
    public Task CashFtueStartAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CASHFTUE_START", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task CashFtueCompleteAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CASHFTUE_COMPLETE", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task CashFtueTapAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CASHFTUE_TAP", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task CashFtuePrizeClaimAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CASHFTUE_PRIZE_CLAIM", mode, ("session_id", sessionId), ("player_id", playerId));

    /// <summary>
    /// The event name ends in SEESHOP, not in the method's own wording; look for that name when
    /// matching received events to this call.
    /// </summary>
    public Task BoosterFtueShopAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTERFTUE_SEESHOP", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task BoosterFtueTapAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTERFTUE_TAP", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task BoosterFtueGrabFreeAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTERFTUE_GRABFREE", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task BoosterFtueInventoryAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTERFTUE_INVENTORY", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task BoosterFtueCompleteAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_BOOSTERFTUE_COMPLETE", mode, ("session_id", sessionId), ("player_id", playerId));

    /// <summary>
    /// Has a third field that the cash and booster taps lack: the step, passed on as an int without
    /// a range check.
    /// </summary>
    public Task FtueTapAsync(string? sessionId, string? playerId, int step, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_FTUE_TAP", mode, ("session_id", sessionId), ("player_id", playerId), ("step", step));

    public Task FtueGrabAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_FTUE_GRAB", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task FtueSettingsAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_FTUE_SETTINGS", mode, ("session_id", sessionId), ("player_id", playerId));

    public Task FtueMoveAsync(string? sessionId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_FTUE_MOVE", mode, ("session_id", sessionId), ("player_id", playerId));
}
