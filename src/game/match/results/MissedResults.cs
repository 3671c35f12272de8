namespace Game.Match;

/// <summary>Tells a player who comes back how the match ended that he had left running.</summary>
public sealed class MissedResults(IPlayerSocketService playerSocket, ILobbyService lobbyService, IPlayerManager playerManager, CancellationToken ended) : IOnStart, IDisposable
{
    MatchEndedModel? missed;

    // Between the sign-in and the first screen nobody else listens.
    bool isListening;

    public void Start()
    {
        Mediator.Subscribe<UserLoggedIn>(_ => (missed, isListening) = (null, true), ended);
        playerSocket.On(SocketEventNames.MatchEnded, OnMatchEnded);
    }

    public void Dispose() => playerSocket.Off(SocketEventNames.MatchEnded, OnMatchEnded);

    /// <summary>Over the home screen, if there is something to tell.</summary>
    public void Show()
    {
        isListening = false;
        if (missed is not { } end)
            return;
        missed = null;
        // The game and the names of the others went with the app.
        var game = new GameModel();
        lobbyService.CreateNewLobby(0, [.. end.Standings.Select(standing => new LobbyPlayer(PlayerOf(standing), 0, standing.Score))], game);
        Mediator.Raise(new OpenResultsScreen(game, end.Standings, end.LevelProgression, PushMode.InFront));
    }

    void OnMatchEnded(string? payload)
    {
        if (isListening)
            missed = new MatchEndedModel(Json.Read<MatchEndedDto>(payload));
    }

    IPlayerModel PlayerOf(ParticipantSummaryModel standing)
    {
        if (standing.PlayerId == playerManager.ModelReadonly.PlayerId)
            return playerManager.ModelReadonly;
        var stranger = new PlayerModel();
        stranger.SetProfileModel(new ProfileModel { PlayerId = standing.PlayerId });
        return stranger;
    }
}
