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
