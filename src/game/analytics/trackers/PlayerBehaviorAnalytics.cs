/*
 * Reports sign-in, session and profile actions to the player behaviour handler. Opening the
 * settings, the profile or its editor is learned from mediator messages, so those three need Start
 * to have run; the rest are direct calls. Track keeps failures away from both.
 */
namespace Game.Analytics;

public sealed class PlayerBehaviorAnalytics(IPlayerManager playerManager, IAnalyticsHandlers handlers, CancellationToken ended)
    : Tracker(playerManager), IPlayerBehaviorAnalytics, IOnStart
{
    // Before the sign-in there is no player; the receivers know that by this word.
    const string Platform = "Android", Nobody = "null";

    PlayerBehaviorAnalyticsHandler Handler => handlers.PlayerBehavior;

    public void Start()
    {
        // The ids are read when a message arrives, not when Start runs, so a player who signs in
        // later is reported correctly.
        Mediator.Subscribe<OpenSettings>(_ => Track(() => Handler.SettingsOpenAsync(PlayerId, SessionId)), ended);
        Mediator.Subscribe<OpenProfile>(_ => Track(() => Handler.ProfileOpenAsync(PlayerId, SessionId)), ended);
        Mediator.Subscribe<OpenEditProfile>(_ => Track(() => Handler.ProfileEditAsync(PlayerId, SessionId)), ended);
    }

    public void Track_LoginAsNew() => Track(() => Handler.LoginAsNewAsync(Platform, Nobody, SessionId));

    /// <summary>
    /// The player id is the word "null", as there is no player yet, but the session id is real.
    /// Providers without a case of their own are sent as "none".
    /// </summary>
    public void Track_Login(LogInType provider, string screenName) => Track(() => Handler.LoginAsync(Platform, Nobody, SessionId, provider switch
    {
        LogInType.Google => "google",
        LogInType.Apple => "apple",
        LogInType.Facebook => "facebook",
        _ => "none",
    }, screenName));

    public void Track_SessionStart() => Track(() => Handler.SessionStartAsync(SessionId, Platform, PlayerId));

    public void Track_Logout() => Track(() => Handler.LogoutAsync(PlayerId, SessionId));

    public void Track_ProfileNameChange() => Track(() => Handler.ProfileNameChangeAsync(PlayerId));

    /// <summary>
    /// A missing profile, avatar or border gives a null code, and the event is still sent.
    /// </summary>
    public void Track_ProfileCosmeticChange() => Track(() => Handler.ProfileCosmeticChangeAsync(PlayerId, Player.Profile?.Avatar?.Code, Player.Profile?.Border?.Code));

    public void Track_ProfileGoToShop() => Track(() => Handler.ProfileGoToShopAsync(PlayerId, SessionId));
}
