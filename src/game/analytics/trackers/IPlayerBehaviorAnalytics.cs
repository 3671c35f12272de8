namespace Game.Analytics;

/// <summary>Tells what players do around their account. Never waits and never fails.</summary>
public interface IPlayerBehaviorAnalytics
{
    void Track_LoginAsNew();

    /// <param name="screenName">Where the player was asked to sign in.</param>
    void Track_Login(LogInType provider, string screenName);

    void Track_SessionStart();

    /// <summary>The player has asked for it.</summary>
    void Track_Logout();

    void Track_ProfileNameChange();

    void Track_ProfileCosmeticChange();

    void Track_ProfileGoToShop();
}
