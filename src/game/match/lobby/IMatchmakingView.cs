namespace Game.Match;

/// <summary>The lobby as its controllers see it: seat 0 is the local player's.</summary>
public interface IMatchmakingView
{
    event Action CloseClicked;

    /// <summary>What is played for. Nothing is said of a game that is not known yet.</summary>
    void ShowGame(GameModel game);

    void UpdateTimerText(bool shown, string text);

    /// <summary>Whatever else there is to say waits until the connection is back.</summary>
    void ShowConnectionLost(bool isLost);

    /// <summary>Shows these players; the seats of opponents start below the screen.</summary>
    void ResetView(GameLobby lobby);

    void SetupAnonymousSection(int seat, IPlayerModel player);

    void HideSection(int seat);

    /// <summary>Nobody else will come.</summary>
    void EndSearch();

    /// <summary>Shows who the opponents are, after a delay in milliseconds.</summary>
    Task RevealAllSectionsAsync(int delay, CancellationToken token);

    /// <summary>The last seconds before the match.</summary>
    Task CountDownAsync(int seconds, CancellationToken token);

    void SetCloseButtonVisible(bool visible);

    /// <summary>Ends when the seat has arrived, or was taken away meanwhile.</summary>
    Task LoadSectionAnimationAsync(int seat);

    void PlayOpenAudio();

    void PlayRejoinAudio();
}
