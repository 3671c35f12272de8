namespace Game.Match;

/// <summary>Tells a player who comes back how the match ended that he had left running, or that it began without him.</summary>
public sealed class MissedResults(
    IPlayerSocketService playerSocket, ISessionRejoinService rejoin, ILobbyService lobbyService, IPlayerManager playerManager, LostMatchNotice lostMatch, CancellationToken ended)
    : IOnStart, IDisposable
{
    MatchEndedModel? missed;

    // Between the sign-in and the first screen nobody else listens.
    bool isListening, isCalledOff;

    public void Start()
    {
        Mediator.Subscribe<UserLoggedIn>(_ => (missed, isListening, isCalledOff) = (null, true, false), ended);
        playerSocket.On(SocketEventNames.MatchEnded, OnMatchEnded);
        playerSocket.On(SocketEventNames.QueueAborted, OnQueueAborted);
    }

    public void Dispose()
    {
        playerSocket.Off(SocketEventNames.MatchEnded, OnMatchEnded);
        playerSocket.Off(SocketEventNames.QueueAborted, OnQueueAborted);
    }

    /// <summary>Over the home screen, if there is something to tell.</summary>
    public void Show()
    {
        isListening = false;
        if (isCalledOff)
            lostMatch.TellAsync(LocKeys.Match.CalledOff).Forget();
        isCalledOff = false;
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
        if (!isListening)
            return;
        missed = new MatchEndedModel(Json.Read<MatchEndedDto>(payload));
        // There is nothing left to go back to.
        rejoin.ConsumeActiveMatch();
    }

    void OnQueueAborted(string? payload)
    {
        if (!isListening)
            return;
        isCalledOff = true;
        rejoin.ConsumeActiveMatch();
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
