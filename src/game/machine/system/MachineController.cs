/*
 * Runs a visit to the machine screen, passing the player's buttons to the claw and the news of
 * lobby and match to the views. Init binds the screen and starts listening, StartSession adds the
 * command line and the video, and StartGame asks for the first grab. To end a visit the controller
 * raises Close; the panel answers by calling EndVisit, which lets go of everything. Screen and
 * commands are null between visits, so late callbacks have to check them.
 */
namespace Game.Machines.MachineSystem;

public sealed partial class MachineController(
    IPopupController popupController,
    ILobbyService lobby,
    IBoostersManager boostersManager,
    IPlayerManager playerManager,
    IMatchmakingService matchmaking,
    LostMatchNotice lostMatch,
    ISocketService sockets,
    IGameplayAnalytics analytics,
    IRewardIconsService rewardIcons,
    TimeProvider clock,
    MachineStreamInteractor stream) : IMachineController, IOnStart, IDisposable
{
    const int LeaveMatchWaitSeconds = 2, MostRefusedDrops = 3;
    const string MotorSound = "claw_motor";

    /// <summary>
    /// Each gives out the token for one kind of wait. A visit lasts from Init to EndVisit, a play
    /// only while match events are heard; the other three guard single waits within a match.
    /// </summary>
    readonly Latest visits = new(), plays = new(), outOfMoves = new(), lateEnd = new(), lateNews = new();

    // Set during a visit.
    MachinePanel? screen;
    JentriCommandsController? commands;
    CancellationToken visit, play;
    /// <summary>
    /// areInputsWanted keeps what the game last asked for, while isCutOff, isUnheard and isBlind
    /// can each veto it. Kept apart, the wish can be applied again once a veto falls.
    /// </summary>
    bool areInputsWanted, isCutOff, isUnheard, isBlind, isInCharge, wasArmed;
    /// <summary>
    /// Grabs left when the claw was dropped. If a rejoin during a drop still finds 3 of 3, the claw
    /// may be in the air; 2 means that the grab has been counted.
    /// </summary>
    int grabsAtDrop, refusedDrops;

    public event Action<bool>? Close;

    public event Action? Closed;

    public RectTransform? RewardIconRect => screen?.Header.Info.RewardIconRect;

    string? PlayerId => playerManager.ModelReadonly.PlayerId;

    /// <summary>
    /// Zero also when the player is not in the lobby, which keeps the claw's buttons off.
    /// </summary>
    int CurrentAvailableMoves => lobby.FindPlayer(PlayerId)?.CurrentMoves ?? 0;

    /// <summary>
    /// Subscribed once for all visits; the lambda reads the visit's token when the picture is lost,
    /// not now.
    /// </summary>
    public void Start() => stream.StreamUnavailable += _ => LookForPictureAsync(visit).Forget();

    /// <summary>
    /// The panel subscribes to Close only after this returns, so the teardown below reaches the
    /// previous screen and not the new one.
    /// </summary>
    public void Init(MachinePanel machinePanel)
    {
        // The screen of the last match may still be on its way out.
        ForceTeardown();
        screen = machinePanel;
        isInCharge = isCutOff = isUnheard = isBlind = false;
        refusedDrops = 0;
        visit = visits.Start();

        BindControls(machinePanel.Controls);
        machinePanel.Header.Info.SettingsButton.Clicked = machinePanel.Settings.OnShow;
        machinePanel.Settings.OnLeave = () => LeaveAsync(visit).Forget();
        lobby.OnChanged += OnLobbyChanged;

        var currency = lobby.GetGameModel()?.CurrencyCode ?? ItemCodes.Cash;
        machinePanel.Header.Info.SetReward(0, rewardIcons.GetIconForReward(currency, machinePanel.BusinessName), currency);
        machinePanel.Header.Info.UpdateTimer(0);
        machinePanel.Controls.ShowBlocker(null);
        machinePanel.Controls.ChangeAmountOfGrabs(CurrentAvailableMoves);
        UpdateInteractableUI(false);
        ListenToMatch();
    }

    public void StartSession(MachineStreamModel streamModel)
    {
        // Given as a function, so the grabs are counted when asked for and not frozen at the start
        // of the session.
        commands = new JentriCommandsController(sockets.GetOrCreateShared(), () => CurrentAvailableMoves > 0);
        commands.OnCommandSent += OnCommandSent;
        commands.OnCommandResult += OnCommandResult;
        commands.OnSilence += isSilent =>
        {
            isUnheard = isSilent;
            ShowLine();
        };
        // News may have been lost with the line, so the match state is asked for as well.
        commands.OnLineLost += () =>
        {
            OnDisconnected();
            matchmaking.AskForMatchState();
        };
        // With the refusal forgotten, the same message may be shown again in a later round.
        commands.OnGrabOpened += () =>
        {
            refusal = null;
            UpdateInteractableUI(true);
        };
        lobby.IsGameActive = true;
        stream.Start(screen!.StreamView, streamModel, () => CurrentMatchId);
    }

    public void TakeOver() => isInCharge = true;

    public void StartGame()
    {
        // The match may have been lost while its prize was still being shown.
        if (screen is null)
            return;
        commands?.SendStart();
        // No match yet: after 1 second the player reads that others are awaited; after 22 the
        // server is asked, and 5 later the visit is given up if matchmaking is in doubt. A
        // rejoined match has its id already and skips this.
        if (CurrentMatchId is null)
        {
            LookForEndAsync(0).Forget();
            TellOfWaitingAsync().Forget();
        }

        analytics.Track_MatchStart(lobby.GetGameModel());
    }

    public void UpdateRewardAmount(int amount) => screen?.Header.Info.UpdateRewardAmount(amount);

    public void AvatarChangeRequest(string? playerId)
    {
        if (lobby.FindPlayer(playerId) is { } player)
            screen?.Controls.ShowPlayer(player, isLocal: playerId == PlayerId);
    }

    public void HandleFocusGained()
    {
        SetBlind(true);
        stream.Restart(seen: () => SetBlind(false));
    }

    /// <summary>
    /// The panel's handler calls EndVisit before its first await, so the visit is over when this
    /// returns.
    /// </summary>
    public void ForceTeardown() => Close?.Invoke(true);

    public void EndVisit()
    {
        if (screen is null)
            return;
        // The order matters: StopPlaying still needs commands and screen to halt the claw and
        // switch off the buttons. Both are cleared before Closed, so its listeners find no visit
        // running.
        StopListeningToMatch();
        StopPlaying();
        visits.Stop();
        outOfMoves.Stop();
        lobby.OnChanged -= OnLobbyChanged;
        stream.Stop();
        (commands, screen) = (null, null);
        Closed?.Invoke();
    }

    public void Dispose() => EndVisit();

    void BindControls(MachineControlsView controls)
    {
        Steer(controls.LeftButton, claw => claw.MoveLeft());
        Steer(controls.RightButton, claw => claw.MoveRight());
        Steer(controls.ForwardButton, claw => claw.MoveForward());
        Steer(controls.BackButton, claw => claw.MoveBack());
        controls.CatchButton.OnClickStateChanged = isPressed =>
        {
            if (isPressed)
                commands?.Catch();
        };
        controls.OnBoosterAcked = OnBoosterAcked;

        // The claw moves while the button is held. Buttons are bound before StartSession makes the
        // commands, hence the null check at each press.
        void Steer(JentriButton button, Action<IJentriCommands> move) => button.OnClickStateChanged = isPressed =>
        {
            if (commands is null)
                return;
            if (isPressed)
            {
                move(commands);
                GameAudioManager.PlayLoopClip(MotorSound);
            }
            else
            {
                commands.Stop();
                GameAudioManager.StopLoopClip(MotorSound);
            }
        };
    }

    /// <summary>
    /// A catch locks the controls and notes grabs and arming, so that a refusal can restore the lit
    /// button. Other commands are only counted as moves.
    /// </summary>
    void OnCommandSent(string command)
    {
        if (command != JentriCommandsController.CatchCommand)
        {
            analytics.Track_MatchMove(command);
            return;
        }

        (grabsAtDrop, wasArmed) = (CurrentAvailableMoves, screen?.Controls.IsArmed ?? false);
        UpdateInteractableUI(false);
        screen?.Controls.ElectrifyGrab(false);
        GameAudioManager.PlayClip("claw_drop");
        analytics.Track_MatchGrab();
    }

    void OnCommandResult(string command, bool isDone)
    {
        if (command != JentriCommandsController.CatchCommand || isTimeUp)
            return;
        // Counts refusals in a row: the 3rd, 6th and so on ask for the match state, and a drop
        // that is done starts again from 0.
        refusedDrops = isDone ? 0 : refusedDrops + 1;
        if (isDone)
        {
            // The controls stay locked until the next grab opens; this asks the server should that
            // news not come.
            LookForNewsAsync().Forget();
            return;
        }

        // The match may be over, and its end was lost.
        if (refusedDrops % MostRefusedDrops == 0)
            matchmaking.AskForMatchState();
        UpdateInteractableUI(true);
        screen?.Controls.ElectrifyGrab(wasArmed);
    }

    // Whoever was away has to see first where his claw is.
    void SetBlind(bool blind)
    {
        isBlind = blind;
        UpdateInteractableUI(areInputsWanted);
    }

    void UpdateInteractableUI(bool enabled)
    {
        areInputsWanted = enabled;
        // A grab before the start would be a free one.
        var canPlay = enabled && CurrentMatchId is not null && !isLate && !isCutOff && !isUnheard && !isBlind;
        // Boosters need no grab left, since one of them brings a new grab: with 0 grabs they work
        // while the claw's buttons are off.
        screen?.Controls.EnableBoosters(canPlay);
        screen?.Controls.EnableControls(canPlay && CurrentAvailableMoves > 0);
        // A button may still be held when it is switched off.
        if (!canPlay)
            GameAudioManager.StopLoopClip(MotorSound);
    }

    void OnLobbyChanged(GameLobby changed)
    {
        if (lobby.FindPlayer(PlayerId) is not { } player)
            return;
        screen?.Controls.ChangeAmountOfGrabs(player.CurrentMoves);
        // A new count may switch the claw's buttons on or off, but must not unlock them during a
        // drop.
        if (areInputsWanted)
            UpdateInteractableUI(true);
    }

    void OnBoosterAcked(string code)
    {
        analytics.Track_MatchBooster(code);
        if (code == ItemCodes.DoubleGrab)
        {
            screen?.Controls.ElectrifyGrab(true);
        }
        else if (code == ItemCodes.EnergyBooster)
        {
            // Otherwise the running wait would clear the blocker later, perhaps one shown for
            // another reason.
            outOfMoves.Stop();
            screen?.Controls.ShowBlocker(null);
            // Out of grabs, the machine had refused to open one.
            commands?.SendStart();
        }
    }

    /// <summary>
    /// The token belongs to the visit in which the button was pressed, so a late answer cannot
    /// close the next match.
    /// </summary>
    async Task LeaveAsync(CancellationToken ended)
    {
        screen?.Settings.CloseGenericPanel(false, 0.4f).Forget();
        var wantsToLeave = await popupController.AskYesOrNo(LocKeys.Machine.LeaveGameTitle, LocKeys.Machine.LeaveGameQuestion, yesIsLeft: true, play);
        if (!wantsToLeave || ended.IsCancellationRequested)
            return;
        analytics.Track_MatchLeave();
        // A timeout or failure still closes the screen. If the visit ends during the wait, the
        // cancellation is not caught here, and Close is not raised a second time.
        try
        {
            // On a dead line no answer can come, and the word goes out later.
            await matchmaking.LeaveMatch().WaitAsync(TimeSpan.FromSeconds(isCutOff ? 0 : LeaveMatchWaitSeconds), Clock.Game, ended);
        }
        catch (TimeoutException)
        {
            Debug.LogWarning("[MatchLeave] ack timed out; closing anyway");
        }
        catch (Exception failure) when (!ended.IsCancellationRequested)
        {
            Debug.LogWarning("[MatchLeave] failed; closing anyway: " + failure.Message);
        }

        playerManager.RefreshProfile().Forget();
        Close?.Invoke(false);
    }

    async Task LookForPictureAsync(CancellationToken ended)
    {
        await popupController.ShowInfoAndWait(LocalizationService.Get(LocKeys.Machine.StreamLost), null, null, play);
        // The message may outlast the visit, whose stream is then no longer wanted.
        if (!ended.IsCancellationRequested)
            stream.Restart();
    }

    void Inform(string message)
    {
        if (message.Length > 0)
            popupController.ShowInfo(message, null, null).Forget();
    }
}
