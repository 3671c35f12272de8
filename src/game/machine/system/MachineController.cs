using Engine;
using FenloLib.AudioLayer;
using FenloLib.NavigationLayer.PopupManager.Abstraction;
using Game.Analytics;
using Game.Boosters;
using Game.Content;
using Game.Games;
using Game.Items;
using Game.JentriControls;
using Game.Matchmaking;
using Game.Session;
using Game.Sockets;
using Game.Ui;
using Game.Video;

namespace Game.Machines.MachineSystem;

public sealed partial class MachineController : IMachineController, IDisposable
{
    const int LeaveMatchWaitSeconds = 2;
    const string MotorSound = "claw_motor";

    readonly IPopupController popupController;
    readonly ILobbyService lobby;
    readonly IBoostersManager boostersManager;
    readonly IPlayerManager playerManager;
    readonly IMatchmakingService matchmaking;
    readonly ISocketService sockets;
    readonly ILocalizationService texts;
    readonly IGameplayAnalytics analytics;
    readonly IRewardIconsService rewardIcons;
    readonly TimeProvider clock;
    readonly MachineStreamInteractor stream;

    // Set during a visit.
    MachinePanel? screen;
    GameModel? game;
    JentriCommandsController? commands;
    CancellationTokenSource? visit, outOfMoves;
    bool areInputsWanted, isCutOff, isBlind, isInCharge;
    int grabsAtDrop;

    public MachineController(
        IPopupController popupController, ILobbyService lobby, IBoostersManager boostersManager, IPlayerManager playerManager, IMatchmakingService matchmaking,
        ISocketService sockets, ILocalizationService texts, IGameplayAnalytics analytics, IRewardIconsService rewardIcons, TimeProvider clock,
        IStreamConnectionFactory connections, IStreamFrameRateLimiter frameRateLimiter)
    {
        (this.popupController, this.lobby, this.boostersManager, this.playerManager) = (popupController, lobby, boostersManager, playerManager);
        (this.matchmaking, this.sockets, this.texts, this.analytics) = (matchmaking, sockets, texts, analytics);
        (this.rewardIcons, this.clock) = (rewardIcons, clock);
        stream = new MachineStreamInteractor(connections, frameRateLimiter);
        stream.StreamUnavailable += () => LookForPictureAsync(visit!.Token).Forget();
    }

    public event Action<bool>? Close;

    public event Action? Closed;

    public RectTransform? RewardIconRect => screen?.Header.Info.RewardIconRect;

    string? PlayerId => playerManager.ModelReadonly.PlayerId;

    int CurrentAvailableMoves => lobby.FindPlayer(PlayerId)?.CurrentMoves ?? 0;

    public void Init(MachinePanel machinePanel, GameModel gameModel)
    {
        // The screen of the last match may still be on its way out.
        ForceTeardown();
        (screen, game) = (machinePanel, gameModel);
        isInCharge = isCutOff = isBlind = false;
        var ended = CancellationTokenHelper.Reset(ref visit, machinePanel.Object.Destroyed).Token;

        BindControls(machinePanel.Controls);
        machinePanel.Header.Info.SettingsButton.Clicked = machinePanel.Settings.OnShow;
        machinePanel.Settings.OnLeave = () => LeaveAsync(ended).Forget();
        lobby.OnChanged += OnLobbyChanged;

        var currency = lobby.GetGameModel()?.CurrencyCode ?? gameModel.CurrencyCode ?? ItemCodes.Cash;
        machinePanel.Header.Info.SetReward(0, rewardIcons.GetIconForReward(currency, machinePanel.BusinessName), currency);
        machinePanel.Header.Info.UpdateTimer(0);
        machinePanel.Controls.ShowBlocker(null);
        machinePanel.Controls.ChangeAmountOfGrabs(CurrentAvailableMoves);
        UpdateInteractableUI(false);
        ListenToMatch();
    }

    public void StartSession(MachineStreamModel streamModel)
    {
        commands = new JentriCommandsController(sockets.GetOrCreateShared());
        commands.OnCommandSent += OnCommandSent;
        commands.OnCommandResult += OnCommandResult;
        commands.OnGrabOpened += () => UpdateInteractableUI(true);
        lobby.IsGameActive = true;
        stream.Start(screen!.StreamView, streamModel, () => CurrentMatchId);
    }

    public void TakeOver() => isInCharge = true;

    public void StartGame()
    {
        commands?.SendStart();
        analytics.Track_MatchStart(game);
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

    public void ForceTeardown() => Close?.Invoke(true);

    public void EndVisit()
    {
        if (screen is null)
            return;
        StopListeningToMatch();
        StopPlaying();
        CancellationTokenHelper.CancelAndDispose(ref visit);
        CancellationTokenHelper.CancelAndDispose(ref outOfMoves);
        lobby.OnChanged -= OnLobbyChanged;
        stream.Stop();
        (commands, screen, game) = (null, null, null);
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

    void OnCommandSent(string command)
    {
        if (command != JentriCommandsController.CatchCommand)
        {
            analytics.Track_MatchMove(command);
            return;
        }

        grabsAtDrop = CurrentAvailableMoves;
        UpdateInteractableUI(false);
        screen?.Controls.ElectrifyGrab(false);
        GameAudioManager.PlayClip("claw_drop");
        analytics.Track_MatchGrab();
    }

    void OnCommandResult(string command, bool isDone)
    {
        if (command == JentriCommandsController.CatchCommand && !isDone && !isTimeUp)
            UpdateInteractableUI(true);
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
        var canPlay = enabled && !isCutOff && !isBlind;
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
            CancellationTokenHelper.CancelAndDispose(ref outOfMoves);
            screen?.Controls.ShowBlocker(null);
            // Out of grabs, the machine had refused to open one.
            commands?.SendStart();
        }
    }

    async Task LeaveAsync(CancellationToken ended)
    {
        screen?.Settings.CloseGenericPanel(false, 0.4f).Forget();
        var wantsToLeave = await popupController.ShowQuestion(
            texts.Get(LocKeys.Machine.LeaveGameTitle), texts.Get(LocKeys.Machine.LeaveGameQuestion), "YES", "NO", highlightYes: false, yesIsLeft: true);
        if (!wantsToLeave || ended.IsCancellationRequested)
            return;
        analytics.Track_MatchLeave();
        try
        {
            await matchmaking.LeaveMatch().WaitAsync(TimeSpan.FromSeconds(LeaveMatchWaitSeconds), Clock.Game, ended);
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
        await popupController.ShowInfoAndWait(texts.Get(LocKeys.Machine.StreamLost), null, null);
        if (!ended.IsCancellationRequested)
            stream.Restart();
    }

    void Inform(string message)
    {
        if (message.Length > 0)
            popupController.ShowInfo(message, null, null).Forget();
    }
}
