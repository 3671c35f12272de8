namespace Game.Match;

/// <summary>
/// Brings the player from his paid entry to the machine. Every way out of the lobby leaves the queue, which gives the
/// entry back, or ends in a match.
/// </summary>
public sealed partial class MatchmakingController(
    IMatchmakingView view,
    ILobbyService lobbyService,
    IMatchmakingService matchmaking,
    IPopupController popupController,
    IMaintenanceService maintenanceService,
    IEndpointResource endpoints,
    IPlayerManager playerManager,
    IMatchStage stage,
    LostMatchNotice lostMatch,
    MatchmakingJoinInteractor join,
    MatchmakingSessionData session,
    CancellationToken ended) : IOnStart, IDisposable
{
    // The server waits for the word that the player is ready.
    bool confirmReceived;

    // The results tell what has become of the money.
    bool hasEnded;

    // What the server says of an earlier connection may be older than the entry.
    bool hasReconnected;

    public event Action<PushMode>? OpenRequested;

    public event Action? CloseRequested;

    public void Start()
    {
        view.CloseClicked += LeaveLobby;
        maintenanceService.Enabled += OnMaintenanceEnabled;
        stage.Closed += OnMachineClosed;
        join.LobbyTimerElapsed += TryProceedToArena;
        Mediator.Subscribe<OpenCreateLobby>(OnOpenCreateLobby, ended);
        Mediator.Subscribe<RejoinActiveMatch>(OnRejoinActiveMatch, ended);
        Mediator.Subscribe<MatchStateReceived>(OnMatchStateReceived, ended);
        Mediator.Subscribe<UserLoggedOut>(OnLoggedOut, ended);
        // What was paid back meanwhile could not be seen.
        Mediator.Subscribe<CloseMaintenance>(_ => playerManager.RefreshBalanceModel().Forget(), ended);
    }

    /// <summary>A player who puts the app away gives up his place, unless it is paid.</summary>
    public void HandleApplicationPause(bool paused)
    {
        if (paused && session is { Phase: LobbyPhase.WaitingForOpponents, Charged: false })
            LeaveLobby();
    }

    public void Dispose()
    {
        CleanupSession();
        view.CloseClicked -= LeaveLobby;
        maintenanceService.Enabled -= OnMaintenanceEnabled;
        stage.Closed -= OnMachineClosed;
    }

    void OnOpenCreateLobby(OpenCreateLobby message)
    {
        if (string.IsNullOrEmpty(message.QueueId))
        {
            Debug.LogWarning("OpenCreateLobby received without QueueId");
            popupController.ShowInfo(LocalizationService.Get(LocKeys.Shared.EnterGameFailed), null, null).Forget();
            return;
        }

        StartSession(message.Model, isPaid: false);
        join.JoinLobby(message.Model, message.QueueId);
        session.Phase = LobbyPhase.WaitingForOpponents;
        ShowSearch();
        OpenRequested?.Invoke(message.PushMode);
        view.PlayOpenAudio();
        // He may have put the app away before the lobby was there.
        HandleApplicationPause(Application.IsPaused);
    }

    void ShowSearch()
    {
        view.UpdateTimerText(false, "");
        view.SetCloseButtonVisible(true);
        view.ResetView(lobbyService.GetSnapshot());
    }

    void StartSession(GameModel game, bool isPaid)
    {
        confirmReceived = hasEnded = hasReconnected = false;
        view.ShowGame(game);
        view.ShowConnectionLost(false);
        session.MatchId = null;
        session.Charged = session.IsChargeAssumed = isPaid;
        lostMatch.BeginMatch(isPaid);
        matchmaking.StartSession();
        SubscribeMatchmakingEvents();
    }

    void SubscribeMatchmakingEvents()
    {
        UnsubscribeMatchmakingEvents();
        var events = matchmaking.Events;
        events.OnQueueUpdate += OnQueueUpdate;
        events.OnMatchStarted += RememberMatch;
        events.OnMatchUpdate += RememberMatch;
        events.OnQueueMachinesAssigned += OnQueueMachinesAssigned;
        events.OnMatchConfirmReady += OnMatchConfirmReady;
        events.OnConnectionFailed += HandleConnectionFailed;
        events.OnQueueAborted += OnQueueAborted;
        events.OnMatchMachineUnavailable += OnMatchMachineUnavailable;
        events.OnMatchEnded += OnMatchEnded;
        events.OnDisconnected += OnDisconnected;
        events.OnReconnected += OnReconnected;
    }

    void UnsubscribeMatchmakingEvents()
    {
        var events = matchmaking.Events;
        events.OnQueueUpdate -= OnQueueUpdate;
        events.OnMatchStarted -= RememberMatch;
        events.OnMatchUpdate -= RememberMatch;
        events.OnQueueMachinesAssigned -= OnQueueMachinesAssigned;
        events.OnMatchConfirmReady -= OnMatchConfirmReady;
        events.OnConnectionFailed -= HandleConnectionFailed;
        events.OnQueueAborted -= OnQueueAborted;
        events.OnMatchMachineUnavailable -= OnMatchMachineUnavailable;
        events.OnMatchEnded -= OnMatchEnded;
        events.OnDisconnected -= OnDisconnected;
        events.OnReconnected -= OnReconnected;
    }

    void OnDisconnected() => view.ShowConnectionLost(true);

    void OnReconnected()
    {
        hasReconnected = true;
        view.ShowConnectionLost(false);
    }

    void OnLoggedOut(UserLoggedOut _)
    {
        if (session.Phase != LobbyPhase.Idle)
            LeaveLobby();
    }

    void LeaveLobby()
    {
        LookForRefund();
        CleanupSession();
        CloseRequested?.Invoke();
    }

    void CleanupSession()
    {
        var phase = session.Phase;
        session.Phase = LobbyPhase.Idle;
        UnsubscribeMatchmakingEvents();
        join.LeaveLobby();
        matchmaking.EndSession();
        (session.MatchId, session.Charged) = (null, false);
        if (phase is LobbyPhase.MachineAssigned or LobbyPhase.HandedOffToMachine)
            stage.ForceTeardown();
    }

    /// <summary>Only a queue that still looks for players says this: whoever has come back to it has not paid yet, and may leave.</summary>
    void OnQueueUpdate(QueueStateModel queue)
    {
        if (!session.IsChargeAssumed || session.Phase != LobbyPhase.WaitingForOpponents || join.IsForeignQueue(queue.QueueId))
            return;
        session.Charged = session.IsChargeAssumed = false;
        lostMatch.BeginMatch(isPaid: false);
        join.SearchOn(queue.QueueId);
        ShowSearch();
        HandleApplicationPause(Application.IsPaused);
    }

    void RememberMatch(LobbyMetaDataModel match)
    {
        if (!string.IsNullOrEmpty(match.MatchId))
            session.MatchId = match.MatchId;
    }

    void OnQueueMachinesAssigned(QueueMachinesAssignedModel machine)
    {
        if (session.Phase != LobbyPhase.WaitingForOpponents || join.IsForeignQueue(machine.QueueId))
            return;
        // Only who has paid gets a machine, whether or not the app was there to hear it.
        join.Complete();
        session.Phase = LobbyPhase.MachineAssigned;
        stage.OpenMachine(machine.Stream);
        TryProceedToArena();
    }

    void OnMatchConfirmReady(Func<Task> acknowledge)
    {
        confirmReceived = true;
        TryProceedToArena();
    }

    void TryProceedToArena()
    {
        if (!confirmReceived || !join.HasLobbyTimerElapsed || session.Phase != LobbyPhase.MachineAssigned)
            return;
        session.Phase = LobbyPhase.HandedOffToMachine;
        ShowArenaAndCloseLobby().Forget();
    }

    async Task ShowArenaAndCloseLobby()
    {
        await stage.ShowArena();
        CloseRequested?.Invoke();
    }

    void OnMachineClosed()
    {
        if (session.Phase != LobbyPhase.HandedOffToMachine)
            return;
        LookForRefund();
        CleanupSession();
    }

    /// <summary>A match that was called off gives the entry back; after any other the results show the balance.</summary>
    void LookForRefund()
    {
        if (session.Charged && !hasEnded)
            playerManager.RefreshBalanceModel().Forget();
    }

    void HandleConnectionFailed(string message)
    {
        if (session.Phase == LobbyPhase.HandedOffToMachine)
            return;
        var isPaid = session.Charged;
        LeaveLobby();
        if (message != "")
            popupController.ShowInfo(message, null, null).Forget();
        // The match may go on all the same; then the player goes back to it.
        if (isPaid)
            matchmaking.AskForMatchState();
    }

    void OnQueueAborted(QueueAbortedModel end)
    {
        if (end.QueueId is not null && join.IsForeignQueue(end.QueueId))
            return;
        Debug.LogWarning("[Matchmaking] queue aborted: " + end.Reason);
        LeaveLobby();
        if (end.PlaysElsewhere)
            popupController.ShowInfo(LocalizationService.Get(LocKeys.Match.PlaysElsewhere), null, null).Forget();
        else
            lostMatch.TellAsync(LocKeys.Match.CalledOff).Forget();
    }

    void OnMatchMachineUnavailable()
    {
        if (session.Phase == LobbyPhase.HandedOffToMachine)
            return;
        Debug.LogWarning("[Matchmaking] match:machine:unavailable — prompting support, closing.");
        LeaveLobby();
        lostMatch.TellAsync(LocKeys.Match.CalledOff).Forget();
    }

    void OnMatchEnded(MatchEndedModel match)
    {
        hasEnded = session.Phase == LobbyPhase.HandedOffToMachine;
        if (hasEnded)
            return;
        // Whoever was away when his match began has not heard its name.
        if (!session.Charged || (session.MatchId is { } id && id != match.MatchId))
        {
            Debug.LogWarning($"[Matchmaking] ignoring match:ended for {match.MatchId} (lobby match {session.MatchId})");
            return;
        }

        Debug.LogWarning($"[Matchmaking] match {match.MatchId} ended while waiting for a machine — showing results, closing lobby.");
        var game = lobbyService.GetGameModel()!;
        LeaveLobby();
        if (match.Standings.Any(standing => standing.PlayerId == session.LocalPlayer?.PlayerId))
            Mediator.Raise(new OpenResultsScreen(game, match.Standings, match.LevelProgression, PushMode.InFront));
    }

    void OnMaintenanceEnabled(MaintenanceModel maintenance)
    {
        if (session.Phase != LobbyPhase.WaitingForOpponents || session.Charged)
            return;
        Debug.LogWarning("[Matchmaking] maintenance enabled while queued — leaving queue, closing.");
        LeaveLobby();
    }
}
