namespace Game.Analytics;

/// <summary>Tells nobody anything, as long as there are no trackers.</summary>
public sealed class SilentPlayerBehaviorAnalytics : IPlayerBehaviorAnalytics
{
    public void Track_LoginAsNew()
    {
    }

    public void Track_Login(LogInType provider, string screenName)
    {
    }

    public void Track_SessionStart()
    {
    }
}
