/*
 * Gives events about sign-in, settings and profile their names and keys. Player and session ids
 * come from the caller with each call, as nothing is remembered here. Dispatch in the base class
 * leaves out a null id, adds the time and sends or schedules.
 */
namespace Game.Analytics;

/// <summary>Sign-in, settings and profile.</summary>
public sealed class PlayerBehaviorAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    /// <summary>
    /// A separate event name, not a flag, sets a new player's login apart from LoginAsync.
    /// </summary>
    public Task LoginAsNewAsync(string? platform, string? playerId, string? sessionId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_LOGIN_ASNEW", mode, ("platform", platform), ("player_id", playerId), ("session_id", sessionId));

    public Task LoginAsync(string? platform, string? playerId, string? sessionId, string? provider, string? entryScreen, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_LOGIN", mode, ("platform", platform), ("player_id", playerId), ("session_id", sessionId), ("provider", provider), ("entry_screen", entryScreen));

    /// <summary>
    /// The session id comes first here but last in LoginAsNewAsync. All three are strings, so a
    /// wrong order compiles and mixes up the values.
    /// </summary>
    public Task SessionStartAsync(string? sessionId, string? platform, string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SESSION_START", mode, ("session_id", sessionId), ("platform", platform), ("player_id", playerId));

    public Task LogoutAsync(string? playerId, string? sessionId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_LOGOUT", mode, ("player_id", playerId), ("session_id", sessionId));

    public Task SettingsOpenAsync(string? playerId, string? sessionId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_SETTINGS_OPEN", mode, ("player_id", playerId), ("session_id", sessionId));

    public Task ProfileOpenAsync(string? playerId, string? sessionId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_PROFILE_OPEN", mode, ("player_id", playerId), ("session_id", sessionId));

    public Task ProfileEditAsync(string? playerId, string? sessionId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_PROFILE_EDIT", mode, ("player_id", playerId), ("session_id", sessionId));

    /// <summary>
    /// Says that the name changed, but not the old or the new one, and carries no session id.
    /// </summary>
    public Task ProfileNameChangeAsync(string? playerId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_PROFILE_NAME_CHANGE", mode, ("player_id", playerId));

    /// <summary>
    /// A null item leaves out its key: with only a border given, the event has player_id, border
    /// and timestamp.
    /// </summary>
    public Task ProfileCosmeticChangeAsync(string? playerId, string? avatarItemId, string? borderItemId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_PROFILE_COSMETIC_CHANGE", mode, ("player_id", playerId), ("avatar", avatarItemId), ("border", borderItemId));

    public Task ProfileGoToShopAsync(string? playerId, string? sessionId, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_PROFILE_GOTOSHOP", mode, ("player_id", playerId), ("session_id", sessionId));
}
