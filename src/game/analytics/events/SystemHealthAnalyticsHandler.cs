/*
 * Gives names and fields to the events for crashes, connection trouble and matches that lag or
 * drift apart. Each method makes one Dispatch call with a fixed event name and passes its
 * arguments on unconverted, nulls included. There is no state and no order of calls to keep.
 */
namespace Game.Analytics;

/// <summary>What goes wrong on the way.</summary>
public sealed class SystemHealthAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    public Task AppCrashAsync(string? errorCode, string? deviceType, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_APP_CRASH", mode, ("error_code", errorCode), ("device_type", deviceType));

    public Task NetworkErrorAsync(string? type, string? matchContext, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_NETWORK_ERROR", mode, ("type", type), ("match_context", matchContext));

    public Task VideoFeedLossAsync(string? matchId, string? duration, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_VIDEO_FEED_LOSS", mode, ("match_id", matchId), ("duration", duration));

    public Task MatchTimeoutAsync(string? matchId, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_TIMEOUT", mode, ("match_id", matchId), ("player_id", playerId));

    /// <summary>
    /// The key names no unit for the latency, so the caller has to use the one that the receivers
    /// expect.
    /// </summary>
    public Task InputLagAsync(double measuredLatency, string? device, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_INPUT_LAG", mode, ("measured_latency", measuredLatency), ("device", device));

    /// <summary>
    /// Nothing is averaged here: the caller gathers the samples and passes finished figures. The
    /// deviation goes under the shorter key stdev.
    /// </summary>
    public Task MatchLatencyAsync(double avgLatency, double stdDeviation, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_LATENCY", mode, ("avg_latency", avgLatency), ("stdev", stdDeviation));

    public Task MatchSyncIssueAsync(string? type, int affectedUsers, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_MATCH_SYNC_ISSUE", mode, ("type", type), ("affected_users", affectedUsers));

    /// <summary>
    /// Here the key delay_ms carries the unit, so the value must be whole milliseconds.
    /// </summary>
    public Task ControlIssueAsync(string? inputType, int delayMs, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CONTROL_ISSUE", mode, ("input_type", inputType), ("delay_ms", delayMs));

    public Task ClawResponseTimeAsync(string? inputId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_CLAW_RESPONSE_TIME", mode, ("input_id", inputId));
}
