namespace Game.Match;

/// <summary>
/// Tells a player how a match ended of which no screen is left: he has started the app anew, or it had given the match up for
/// want of a connection.
/// </summary>
public sealed class MissedResults(
    IPlayerSocketService playerSocket, ISessionRejoinService rejoin, IMatchmakingService matchmaking, MatchmakingSessionData session,
    ILobbyService lobbyService, IPlayerManager playerManager, LostMatchNotice lostMatch, CancellationToken ended)
    : IOnStart, IDisposable
{
    Action? news;
    string? lastHeard;
    bool isHome;

    public void Start()
    {
        Mediator.Subscribe<UserLoggedIn>(_ => (news, isHome) = (null, false), ended);
        // Sooner than any match, whose screens go when they hear of its end.
        playerSocket.On(SocketEventNames.MatchEnded, OnMatchEnded);
        playerSocket.On(SocketEventNames.QueueAborted, OnCalledOff);
        playerSocket.On(SocketEventNames.MatchMachineUnavailable, OnCalledOff);
    }

    public void Dispose()
    {
        playerSocket.Off(SocketEventNames.MatchEnded, OnMatchEnded);
        playerSocket.Off(SocketEventNames.QueueAborted, OnCalledOff);
        playerSocket.Off(SocketEventNames.MatchMachineUnavailable, OnCalledOff);
    }

    /// <summary>The home screen is there, and what there is to tell has a place.</summary>
    public void Show()
    {
        isHome = true;
        news?.Invoke();
        news = null;
    }

    void OnMatchEnded(string? payload)
    {
        var end = new MatchEndedModel(Json.Read<MatchEndedDto>(payload));
        Hear(end.MatchId, () => ShowResults(end));
    }

    void OnCalledOff(string? payload)
    {
        var end = new QueueAbortedModel(Json.Read<QueueAbortedDto>(payload));
        if (!end.PlaysElsewhere)
            Hear(end.QueueId, () => lostMatch.TellAsync(LocKeys.Match.CalledOff).Forget());
    }

    void Hear(string? what, Action tell)
    {
        // The server repeats what may not have been heard.
        var isKnown = what is not null && what == lastHeard;
        lastHeard = what;
        // Who is at home, and known to be there, has played on another device.
        if (isKnown || session.Phase != LobbyPhase.Idle || matchmaking.IsLeaving || (isHome && !matchmaking.IsInDoubt))
            return;
        // There is nothing left to go back to.
        rejoin.ConsumeActiveMatch();
        if (isHome)
            tell();
        else
            news = tell;
    }

    void ShowResults(MatchEndedModel end)
    {
        // The game and the names of the others may have gone with the app.
        if (end.Standings.Any(standing => lobbyService.FindPlayer(standing.PlayerId) is null))
            lobbyService.CreateNewLobby(0, [.. end.Standings.Select(standing => new LobbyPlayer(PlayerOf(standing), 0, standing.Score))], new GameModel());
        Mediator.Raise(new OpenResultsScreen(lobbyService.GetGameModel()!, end.Standings, end.LevelProgression, PushMode.InFront));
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
