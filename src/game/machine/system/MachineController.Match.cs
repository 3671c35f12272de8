namespace Game.Machines.MachineSystem;

// What happens in the match. News of earlier matches may still come over the same connection, so each is told by its match.
public sealed partial class MachineController
{
    const int NoGrabsRemaining = (int)ApplicationErrorType.MatchGrabsRemainingNotAvailable;
    const int OutOfMovesSeconds = 2, UsualStartSeconds = 1;

    // The last claw may take a while to come back.
    const int LongestSilenceSeconds = 22, LongestAnswerSeconds = 5;

    bool isTimeUp, isListening;

    // He has come back after the end, which the server may still put off.
    bool isLate;

    // A grab that is refused is asked for every second: the player reads why once.
    string? refusal;

    public string? CurrentMatchId { get; private set; }

    // As the server tells when a match ends.
    long Now => clock.GetUtcNow().ToUnixTimeMilliseconds();

    public void HandleRejoin(ActiveMatchModel match)
    {
        if (screen is null)
            return;
        TakeOver();
        (CurrentMatchId, isLate) = (match.MatchId, match.EndsAt > 0 && match.EndsAt <= Now);
        CountDown(match.EndsAt);
        ShowParticipants(match.Participants, isFirst: true);
        ShowParticipants(match.Participants, isFirst: false);
        UpdateRewardAmount(match.Reward?.CurrentValue ?? 0);
        // A claw that was dropped before the connection broke may still be in the air.
        if (isTimeUp || (commands is { IsDropping: true } && CurrentAvailableMoves >= grabsAtDrop))
            return;
        commands?.MarkRunning();
        UpdateInteractableUI(true);
    }

    void ListenToMatch()
    {
        (CurrentMatchId, refusal, isTimeUp, isLate, isListening, play) = (null, null, false, false, true, plays.Start());
        var events = matchmaking.Events;
        events.OnMatchStarted += OnMatchStarted;
        events.OnMatchUpdate += OnMatchUpdate;
        events.OnMatchTimesUp += OnMatchTimesUp;
        events.OnMatchEnded += OnMatchEnded;
        events.OnBoosterApplied += OnBoosterApplied;
        events.OnRoundEnd += OnRoundEnd;
        events.OnGatewayException += OnGatewayException;
        events.OnBusinessException += OnBusinessException;
        events.OnShowErrorMessage += Inform;
        events.OnMatchMachineUnavailable += OnMachineUnavailable;
        events.OnDisconnected += OnDisconnected;
        events.OnReconnected += OnReconnected;
    }

    void StopListeningToMatch()
    {
        (CurrentMatchId, isListening) = (null, false);
        // What the player has not answered by now is about nothing any more.
        plays.Stop();
        lateEnd.Stop();
        lateNews.Stop();
        var events = matchmaking.Events;
        events.OnMatchStarted -= OnMatchStarted;
        events.OnMatchUpdate -= OnMatchUpdate;
        events.OnMatchTimesUp -= OnMatchTimesUp;
        events.OnMatchEnded -= OnMatchEnded;
        events.OnBoosterApplied -= OnBoosterApplied;
        events.OnRoundEnd -= OnRoundEnd;
        events.OnGatewayException -= OnGatewayException;
        events.OnBusinessException -= OnBusinessException;
        events.OnShowErrorMessage -= Inform;
        events.OnMatchMachineUnavailable -= OnMachineUnavailable;
        events.OnDisconnected -= OnDisconnected;
        events.OnReconnected -= OnReconnected;
    }

    // Somebody who heard the same event earlier may have closed this screen meanwhile.
    bool IsCurrent(string name, string? matchId)
    {
        if (!isListening)
            return false;
        if (!string.IsNullOrEmpty(matchId) && matchId == CurrentMatchId)
            return true;
        Debug.LogError(CurrentMatchId is null
            ? $"Discarding {name} before match:start (matchId {matchId})"
            : $"Discarding stale {name} (matchId {matchId} != current {CurrentMatchId})");
        return false;
    }

    void OnMatchStarted(LobbyMetaDataModel match)
    {
        if (!isListening)
            return;
        if (CurrentMatchId is not null)
        {
            Debug.LogError($"Discarding duplicate match:start (current {CurrentMatchId}, incoming {match.MatchId})");
            return;
        }

        if (string.IsNullOrEmpty(match.MatchId))
        {
            Debug.LogError("Aborting session: match:start arrived without matchId");
            GiveUp(LocalizationService.Get(LocKeys.Shared.GenericError));
            return;
        }

        CurrentMatchId = match.MatchId;
        CountDown(match.EndsAt);
        ShowParticipants(match.Participants, isFirst: true);
        Mediator.Raise(new PlayerMatchStarted());
    }

    void OnMatchUpdate(LobbyMetaDataModel match)
    {
        if (isListening && CurrentMatchId is null)
        {
            Debug.LogWarning($"Recovering missed match:start from match:update (matchId {match.MatchId})");
            OnMatchStarted(match);
        }
        else if (IsCurrent("match:update", match.MatchId))
        {
            CountDown(match.EndsAt);
            if (isLate && match.EndsAt > Now)
            {
                isLate = false;
                ShowLine();
            }

            ShowParticipants(match.Participants, isFirst: false);
        }
    }

    void OnRoundEnd(RoundEndModel round)
    {
        if (!IsCurrent("round-end", round.MatchId))
            return;
        // The news of the last grab may have been lost, and none is asked for after it.
        lobby.ApplyParticipants([round.View]);
        screen!.Header.HandleRoundEnd(round);
        if (round.View.PlayerId is { } player && player != PlayerId)
            return;
        if (!round.IsWin)
            GameAudioManager.PlayClip("ball_lost");
        if (round.View.PlayerId is not null)
            screen.Controls.UpdateBoostersFromMatch(round.View.Boosters);
        if (isTimeUp)
            return;
        commands?.RestartRound();
        if (CurrentAvailableMoves <= 0)
            ShowOutOfMovesAsync().Forget();
    }

    void OnMatchTimesUp(MatchTimesUpModel end)
    {
        if (!IsCurrent("match:times:up", end.MatchId))
            return;
        isTimeUp = true;
        lateNews.Stop();
        LookForEndAsync(0).Forget();
        outOfMoves.Stop();
        StopPlaying();
        screen!.Header.Info.UpdateTimer(0);
        screen.Controls.ShowBlocker(LocKeys.Machine.TimeSUp);
    }

    void OnMatchEnded(MatchEndedModel end)
    {
        // One that ends before it starts is still the player's, if he is among those who played.
        var isCurrent = CurrentMatchId is null
            ? isListening && isInCharge && end.Standings.Any(player => player.PlayerId == PlayerId)
            : IsCurrent("match:end", end.MatchId);
        if (isCurrent)
            ShowResults(end);
    }

    void ShowResults(MatchEndedModel end)
    {
        StopListeningToMatch();
        StopPlaying();
        screen!.Settings.CloseGenericPanel(false, 0.4f).Forget();
        // They stand there when the machine uncovers them.
        Mediator.Raise(new OpenResultsScreen(lobby.GetGameModel()!, end.Standings, end.LevelProgression, PushMode.InFront));
        Close?.Invoke(false);
    }

    void StopPlaying()
    {
        commands?.Halt();
        lobby.IsGameActive = false;
        UpdateInteractableUI(false);
    }

    void OnBoosterApplied(BoosterAppliedModel booster)
    {
        if (!IsCurrent("booster:applied", booster.MatchId))
            return;
        screen!.Header.ShowBoosterApplied(booster);
        if (ItemCodeParser.TryFromRawCode(booster.Code, out var code) && booster.PlayerId is { } user)
            boostersManager.Apply(code, user);
        else
            Debug.LogWarning("[Booster] Unknown booster code: " + booster.Code);
    }

    void OnGatewayException(GatewayExceptionModel failure)
    {
        if (isListening && isInCharge)
            GiveUp(failure.FirstMessage);
    }

    /// <summary>The match may go on all the same; then the player goes back to it.</summary>
    void GiveUp(string message)
    {
        Inform(message);
        Close?.Invoke(false);
        matchmaking.AskForMatchState();
    }

    void OnBusinessException(GatewayExceptionModel failure)
    {
        if (!isListening || !isInCharge || failure.Errors.Any(error => error.Code == (int)ApplicationErrorType.Maintenance))
            return;
        // Every round is followed by the next start, also after the last grab.
        if (failure.Errors.Count > 0 && failure.Errors[0].Code == NoGrabsRemaining && (isTimeUp || CurrentAvailableMoves <= 0))
            Debug.Log($"[Machine] suppressed business:exception {NoGrabsRemaining}: {failure.FirstMessage}");
        else if (failure.FirstMessage is { Length: > 0 } message && (message != refusal || commands is { IsReady: true }))
            popupController.ShowInfoAndWait(refusal = message, null, null, play).Forget();
    }

    void OnMachineUnavailable()
    {
        if (!isListening || !isInCharge)
            return;
        Debug.LogWarning("[Machine] match:machine:unavailable — prompting support, closing game.");
        lostMatch.TellAsync(LocKeys.Match.CalledOff).Forget();
        Close?.Invoke(false);
    }

    // Buttons that nobody hears say so.
    void OnDisconnected()
    {
        isCutOff = true;
        outOfMoves.Stop();
        ShowLine();
    }

    void OnReconnected()
    {
        isCutOff = false;
        ShowLine();
    }

    void ShowLine()
    {
        UpdateInteractableUI(areInputsWanted);
        var reason = isCutOff || isUnheard ? LocKeys.Network.ConnectionIssue : CurrentMatchId is null ? LocKeys.Match.SearchingForOpponents : isLate ? LocKeys.Machine.TimeSUp : null;
        if (!isTimeUp)
            screen?.Controls.ShowBlocker(reason, isWaiting: reason != LocKeys.Machine.TimeSUp);
    }

    /// <summary>The others may still be on their way; mostly they are there before anybody has to read so.</summary>
    async Task TellOfWaitingAsync()
    {
        await Wait.Seconds(UsualStartSeconds, play);
        if (CurrentMatchId is not null)
            return;
        screen!.Header.Info.UpdateTimer(lobby.GetGameModel()!.Timer);
        ShowLine();
    }

    async Task ShowOutOfMovesAsync()
    {
        var thisTime = outOfMoves.Start();
        screen!.Controls.ShowBlocker(LocKeys.Machine.OutOfMoves);
        // Boosters bring another grab, and take the words away.
        UpdateInteractableUI(true);
        await Wait.Seconds(OutOfMovesSeconds, thisTime);
        screen.Controls.ShowBlocker(null);
    }

    void CountDown(long endsAt)
    {
        var seconds = (DateTimeOffset.FromUnixTimeMilliseconds(endsAt) - clock.GetUtcNow()).TotalSeconds;
        screen!.Header.Info.CountDown(seconds);
        // Once the time is up, no news of points puts the end off.
        if (!isTimeUp)
            LookForEndAsync(Math.Max(0, seconds)).Forget();
    }

    /// <summary>The news that a match begins or ends may be lost, and the back end with it: nobody watches a clock that stands.</summary>
    async Task LookForEndAsync(double secondsLeft)
    {
        var stillMissing = lateEnd.Start();
        await Wait.RealSeconds(secondsLeft, stillMissing);
        do
        {
            await Wait.RealSeconds(LongestSilenceSeconds, stillMissing);
            matchmaking.AskForMatchState();
            await Wait.RealSeconds(LongestAnswerSeconds, stillMissing);
        }
        while (!matchmaking.IsInDoubt);
        GiveUp(LocalizationService.Get(LocKeys.Network.ConnectionTimedOut));
    }

    /// <summary>Nor does anybody stand before dead buttons because the news was lost that his claw is back, or that all have played.</summary>
    async Task LookForNewsAsync()
    {
        var stillMissing = lateNews.Start();
        while (true)
        {
            await Wait.RealSeconds(LongestSilenceSeconds, stillMissing);
            if (commands is not { IsDropping: true } && CurrentAvailableMoves > 0)
                return;
            matchmaking.AskForMatchState();
        }
    }

    void ShowParticipants(IReadOnlyList<ParticipantMetadataModel> participants, bool isFirst)
    {
        var own = participants.FirstOrDefault(participant => participant.PlayerId == PlayerId);
        if (isFirst && own is not null)
            lobby.KeepPlayers(participants);
        lobby.ApplyParticipants(participants);
        if (isFirst)
        {
            screen!.Header.InitMatchSnapshots(participants);
            if (own is not null)
                screen.Controls.CreateBoosters(own.Boosters);
        }
        else
        {
            screen!.Header.UpdateFromMatchData(participants);
            if (own is not null)
                screen.Controls.UpdateBoostersFromMatch(own.Boosters);
        }

        if (isFirst)
            ShowLine();
        else
            UpdateInteractableUI(areInputsWanted);
        // Whoever has no grabs left only hears how the others play.
        if (own is { GrabsRemaining: <= 0 } && !isTimeUp)
            LookForNewsAsync().Forget();
    }
}
