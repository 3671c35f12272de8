namespace Game.Analytics;

/// <summary>Tells what players do in a match. Never waits and never fails.</summary>
public interface IGameplayAnalytics
{
    void Track_MatchStart(GameModel? game);

    void Track_MatchMove(string command);

    void Track_MatchGrab();

    void Track_MatchBooster(string code);

    void Track_MatchLeave();

    /// <summary>Goes with what is told of the match from now on.</summary>
    void SetPlayerScore(int score);

    void Track_MatchExit(GameModel? game, bool hasWon);

    void Track_MatchPlayAgain(GameModel game, bool hasWon);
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

    public void SetPlayerScore(int score)
    {
    }

    public void Track_MatchExit(GameModel? game, bool hasWon)
    {
    }

    public void Track_MatchPlayAgain(GameModel game, bool hasWon)
    {
    }
}
