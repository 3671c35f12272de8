/*
 * Keeps the player's place in a queue and takes the lobby from the first seat to the end of the
 * countdown. JoinLobby, SearchOn and RejoinLobby all begin in StartLobby, which resets the flags,
 * builds the roster and listens to the queue. Updates then seat players until Complete marks the
 * entry as paid and starts the reveal, which ends in LobbyTimerElapsed. The waiting tasks carry
 * the token lobbyEnded, and the session data is shared with MatchmakingController, which reads the
 * phase and charge set here.
 */
namespace Game.Match;

/// <summary>The queue's side of the lobby: takes a place, fills the seats, and reveals who sits there.</summary>
public sealed class MatchmakingJoinInteractor(
    IMatchmakingView view,
    ILobbyService lobbyService,
    IMatchmakingService matchmaking,
    LobbyRosterBuilder rosterBuilder,
    MatchmakingSessionData session,
    IPlayerManager playerManager) : IDisposable
{
    /// <summary>
    /// Agrees with Seats in MatchmakingView, which builds a section for seats 0 to 2.
    /// </summary>
    const int MaxPlayers = 3;
    const int RevealDelayMs = 3000;
    const int MinLobbyDisplaySeconds = 6;
    const int LongestSilenceSeconds = 20;

    readonly Latest lobby = new();
    CancellationToken lobbyEnded;
    /// <summary>
    /// The reveal waits for this slide; it starts out completed, so a lobby without one has nothing
    /// to wait for.
    /// </summary>
    Task newestSlide = Task.CompletedTask;
    /// <summary>
    /// Null while the queue is not known; IsForeignQueue then lets every queue's news through.
    /// </summary>
    string? activeQueueId;
    /// <summary>
    /// Once set, it stays so until the next StartLobby; the countdown is then held back until the
    /// phase moves on.
    /// </summary>
    bool lacksMachine;

    public event Action? LobbyTimerElapsed;

    /// <summary>The players have been seen for long enough.</summary>
    public bool HasLobbyTimerElapsed { get; private set; }

    public void SubscribeToEvents()
    {
        // SearchOn can start a lobby while the handlers are still attached; taking them off first
        // keeps each from running twice per event.
        UnsubscribeFromEvents();
        matchmaking.Events.OnQueueUpdate += OnQueueUpdate;
        matchmaking.Events.OnQueueReady += OnQueueReady;
        matchmaking.Events.OnQueueMachinesWaiting += OnQueueMachinesWaiting;
    }

    public void UnsubscribeFromEvents()
    {
        matchmaking.Events.OnQueueUpdate -= OnQueueUpdate;
        matchmaking.Events.OnQueueReady -= OnQueueReady;
        matchmaking.Events.OnQueueMachinesWaiting -= OnQueueMachinesWaiting;
    }

    public void JoinLobby(GameModel game, string queueId)
    {
        StartLobby(game, []);
        // StartLobby clears the id, so it is set afterwards, and before joining, so that news of
        // other queues is turned away from the start.
        activeQueueId = queueId;
        matchmaking.JoinQueue(queueId).Forget();
    }

    /// <summary>The lobby that the player has come back to has room; its queue says next who is there.</summary>
    public void SearchOn(string? queueId)
    {
        StartLobby(lobbyService.GetGameModel()!, []);
        activeQueueId = queueId;
    }

    /// <summary>A lobby whose queue the player had joined before; the others have been seen.</summary>
    public void RejoinLobby(GameModel game, IEnumerable<OpponentModel> opponents)
    {
        StartLobby(game, opponents);
        // Has to follow StartLobby, which sets it to false. No countdown runs here, so the arena
        // waits only for the machine and the confirmation.
        HasLobbyTimerElapsed = true;
        AskForMissingNews(lobbyEnded).Forget();
    }

    public void LeaveLobby()
    {
        UnsubscribeFromEvents();
        lobby.Stop();
        // A paid place is not given back. CleanupSession clears Charged only after this call, so
        // the value read here still holds.
        if (activeQueueId is { } queueId && !session.Charged)
            matchmaking.LeaveQueue(queueId).Forget();
        activeQueueId = null;
    }

    public bool IsForeignQueue(string? queueId)
    {
        // With "a" active, news of "b" is foreign and news of "a" is not.
        if (activeQueueId is null || activeQueueId == queueId)
            return false;
        Debug.Log($"[SocketIO] Ignoring queue event for '{queueId}', active queue is '{activeQueueId}'");
        return true;
    }

    /// <summary>Seats these players; nobody sees who they are before the reveal.</summary>
    public void ShowPlayers(IReadOnlyList<OpponentModel> players)
    {
        // Counted before SetPlayers replaces the roster. Going from 1 to 3 players slides in seats
        // 1 and 2; going from 3 to 2 hides seat 2.
        var before = lobbyService.GetSnapshot().Players.Count;
        var roster = rosterBuilder.BuildRoster(session.LocalPlayer!, lobbyService.GetGameModel()!.GrabCount, players);
        lobbyService.SetPlayers(roster);
        for (var seat = 1; seat < roster.Count; seat++)
            view.SetupAnonymousSection(seat, roster[seat].PlayerModel);
        for (var seat = before; seat < roster.Count; seat++)
            newestSlide = view.LoadSectionAnimationAsync(seat);
        for (var seat = roster.Count; seat < before; seat++)
            view.HideSection(seat);
    }

    /// <summary>The lobby is full and paid: there is no way back now.</summary>
    public void Complete()
    {
        // Cleared even if the entry is already charged, or a later queue update would make the
        // controller take the charge back.
        session.IsChargeAssumed = false;
        // Both a ready queue and an assigned machine lead here; the second call must not start
        // another countdown.
        if (session.Charged)
            return;
        session.Charged = true;
        view.SetCloseButtonVisible(false);
        view.EndSearch();
        playerManager.RefreshBalanceModel().Forget();
        HasLobbyTimerElapsed = false;
        WaitAndReveal(lobbyEnded).Forget();
        AskForMissingNews(lobbyEnded).Forget();
    }

    public void Dispose()
    {
        UnsubscribeFromEvents();
        lobby.Stop();
    }

    void StartLobby(GameModel game, IEnumerable<OpponentModel> opponents)
    {
        // The roster begins with the local player, and ShowPlayers needs LocalPlayer for each
        // later roster.
        var players = rosterBuilder.BuildRoster(playerManager.ModelReadonly, game.GrabCount, opponents);
        lobbyEnded = lobby.Start();
        newestSlide = Task.CompletedTask;
        HasLobbyTimerElapsed = lacksMachine = false;
        activeQueueId = null;
        session.LocalPlayer = players[0].PlayerModel;
        lobbyService.CreateNewLobby(0, players, game);
        SubscribeToEvents();
    }

    void OnQueueUpdate(QueueStateModel queue)
    {
        if (IsForeignQueue(queue.QueueId))
            return;
        if (queue.Players.Count > MaxPlayers)
            Debug.LogWarning($"Received queue:update with {queue.Players.Count} players, expected max {MaxPlayers}");
        ShowPlayers(queue.Players);
    }

    void OnQueueReady(QueueStateModel queue)
    {
        if (IsForeignQueue(queue.QueueId))
            return;
        // Only a longer list changes the seats, so a shorter one cannot empty a seat just before
        // the reveal.
        if (queue.Players.Count > lobbyService.GetSnapshot().Players.Count)
            ShowPlayers(queue.Players);
        Complete();
    }

    void OnQueueMachinesWaiting(QueueMachinesWaitingModel queue)
    {
        if (IsForeignQueue(queue.QueueId))
            return;
        lacksMachine = true;
        view.UpdateTimerText(true, LocalizationService.Get(LocKeys.Match.WaitingForMachine));
    }

    /// <summary>
    /// What the server said of the machine, or its question whether the player is ready, may have been lost; the match would
    /// begin without him.
    /// </summary>
    async Task AskForMissingNews(CancellationToken left)
    {
        while (true)
        {
            await Wait.RealSeconds(LongestSilenceSeconds, left);
            // Asks after 20 seconds, again after 40 and so on, until the player is handed to the
            // machine or the lobby is idle.
            if (session.Phase is not (LobbyPhase.WaitingForOpponents or LobbyPhase.MachineAssigned))
                return;
            matchmaking.AskForMatchState();
        }
    }

    async Task WaitAndReveal(CancellationToken left)
    {
        await newestSlide.WaitAsync(left);
        Debug.Log("[REVEALED]");
        await view.RevealAllSectionsAsync(RevealDelayMs, left);
        // The flag is read after the reveal, so word of a missing machine that comes during it
        // still counts. An assigned machine changes the phase and ends the wait.
        await Wait.Until(() => !lacksMachine || session.Phase != LobbyPhase.WaitingForOpponents, left);
        view.UpdateTimerText(true, LocalizationService.Get(LocKeys.Match.Starting));
        await view.CountDownAsync(MinLobbyDisplaySeconds, left);
        // Set before the event, because TryProceedToArena reads it there. If the confirmation is
        // still missing, its arrival tries again.
        HasLobbyTimerElapsed = true;
        LobbyTimerElapsed?.Invoke();
    }
}
