/*
 * Handles two messages: a request to rejoin a match, and a match state from the back end. A state
 * is compared with the session's phase and match, then ignored, used to update the open screens,
 * or answered by leaving the lobby and rejoining from the snapshot. Rejoining opens the machine if
 * there is a stream, otherwise the lobby, and looks up the full game in the background.
 */
namespace Game.Match;

/// <summary>Brings the screens back to where the back end says that the player is.</summary>
public sealed partial class MatchmakingController
{
    void OnRejoinActiveMatch(RejoinActiveMatch message)
    {
        try
        {
            Rejoin(message.ActiveMatch);
        }
        finally
        {
            // The splash waits for it, whatever comes of the match.
            message.Shown.TrySetResult();
        }
    }

    void OnMatchStateReceived(MatchStateReceived message)
    {
        // A match may have been paid, lost or called off while nobody could say so.
        playerManager.RefreshBalanceModel().Forget();
        // The balance is refreshed even for a player who is leaving; only the match itself is
        // ignored.
        if (matchmaking.IsLeaving)
        {
            Debug.Log("[MatchState] the player has left; ignoring");
            return;
        }

        // Has to be read before the next line clears the doubt. An idle player in doubt still
        // follows a valid match.
        var isAtHome = session.Phase == LobbyPhase.Idle && !matchmaking.IsInDoubt;
        matchmaking.IsInDoubt = false;
        if (isAtHome)
            Debug.Log("[MatchState] nobody here waits for a match; if there is one, the player is in it on another device");
        else if (message.Match is { Valid: true, MatchId: not "" } match)
            Follow(match);
        else if (message.ReconnectRequired)
            Debug.LogWarning("[MatchState] reconnect_required with invalid snapshot; ignoring");
        else if (session.Phase != LobbyPhase.Idle && hasReconnected)
            LoseMatch();
    }

    void Follow(ActiveMatchModel match)
    {
        // A session without a match id yet accepts any match as its own.
        var isKnown = session.MatchId is not { } id || id == match.MatchId;
        switch (session.Phase)
        {
            case LobbyPhase.WaitingForOpponents when isKnown && !match.HasMachine:
                // What the queue said meanwhile is lost; what it says from now on is heard.
                if (!session.Charged)
                    join.ShowPlayers(match.Opponents);
                break;
            // A snapshot without a machine changes nothing here, so the screen that is open stays.
            case LobbyPhase.MachineAssigned or LobbyPhase.HandedOffToMachine when isKnown:
                if (!match.HasMachine)
                    break;
                // Read before the phase is overwritten, because only a lobby that is still in
                // front has to close.
                var isInLobby = session.Phase == LobbyPhase.MachineAssigned;
                session.Phase = LobbyPhase.HandedOffToMachine;
                stage.HandleRejoin(match);
                if (isInLobby)
                    CloseRequested?.Invoke();
                break;
            // Reached when idle, when the match is another one, or when a machine has come while
            // the lobby was waiting. In that last case the lobby is left and built anew, this time
            // with the machine.
            default:
                if (session.Phase != LobbyPhase.Idle)
                    LeaveLobby();
                Rejoin(match);
                break;
        }
    }

    /// <summary>The match was called off while nobody could say so.</summary>
    void LoseMatch()
    {
        LeaveLobby();
        lostMatch.TellAsync(LocKeys.Network.ConnectionTimedOut).Forget();
    }

    void Rejoin(ActiveMatchModel match)
    {
        var game = new GameModel { CurrencyCode = match.Reward!.CurrencyCode, RewardValue = match.Reward.CurrentValue };
        StartSession(game, isPaid: true);
        join.RejoinLobby(game, match.Opponents);
        // Skips anyone who is not in the lobby, so it has to follow the call that takes the
        // opponents.
        lobbyService.ApplyParticipants(match.Participants);
        // FindGame compares this id after its wait, so it must be set before that call.
        session.MatchId = match.MatchId;
        matchmaking.RejoinMatch().Forget();
        if (match.Stream is { } stream)
        {
            session.Phase = LobbyPhase.HandedOffToMachine;
            // The machine must be open before HandleRejoin can bring it up to date.
            stage.OpenMachine(stream);
            stage.HandleRejoin(match);
        }
        else
        {
            // The same phase covers waiting for a machine, so a later state that has one goes to
            // the default branch of Follow.
            session.Phase = LobbyPhase.WaitingForOpponents;
            var lobby = lobbyService.GetSnapshot();
            view.ResetView(lobby);
            for (var seat = 1; seat < lobby.Players.Count; seat++)
                view.LoadSectionAnimationAsync(seat).Forget();
            view.EndSearch();
            view.SetCloseButtonVisible(false);
            view.UpdateTimerText(true, LocalizationService.Get(LocKeys.Match.WaitingForMachine));
            OpenRequested?.Invoke(PushMode.InFront);
            view.PlayRejoinAudio();
        }

        FindGame(match).Forget();
    }

    /// <summary>The snapshot says little of the game; the catalogue has the rest, sooner or later.</summary>
    async Task FindGame(ActiveMatchModel match)
    {
        var games = await endpoints.GetAvailableGames(match.Reward!.CurrencyCode, true, CancellationToken.None);
        // The player may have moved to another match during the request; its game must not be
        // overwritten with this one.
        if (session.MatchId != match.MatchId || !games.Success)
            return;
        if (games.Data!.Games.Find(game => game.GameConfigId == match.GameConfigId) is { } found)
        {
            lobbyService.SetGameModel(found);
            view.ShowGame(found);
        }
        else
        {
            Debug.LogWarning($"[SessionRejoin] entered game '{match.GameConfigId}' not in available games; PLAY AGAIN cost unavailable");
        }
    }
}
