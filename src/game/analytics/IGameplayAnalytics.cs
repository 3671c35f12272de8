using Game.Games;

namespace Game.Analytics;

/// <summary>Tells what players do in a match. Never waits and never fails.</summary>
public interface IGameplayAnalytics
{
    void Track_MatchStart(GameModel? game);

    void Track_MatchMove(string command);

    void Track_MatchGrab();

    void Track_MatchBooster(string code);

    void Track_MatchLeave();
}

/// <summary>Tells nobody anything, as long as there are no trackers.</summary>
public sealed class SilentGameplayAnalytics : IGameplayAnalytics
{
    public void Track_MatchStart(GameModel? game)
    {
    }

    public void Track_MatchMove(string command)
    {
    }

    public void Track_MatchGrab()
    {
    }

    public void Track_MatchBooster(string code)
    {
    }

    public void Track_MatchLeave()
    {
    }
}
