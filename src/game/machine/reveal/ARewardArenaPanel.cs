namespace Game.GameFlow;

/// <summary>
/// Shows what the match is played for, and by whom. It is put behind the lobby and begins when it stands on top; when the
/// prize has flown to the machine's screen, the match may begin. It goes with its match.
/// </summary>
public abstract class ARewardArenaPanel : GenericPopup
{
    [Inject] readonly ILobbyService lobbyService = null!;
    [Inject] readonly IMatchmakingService matchmaking = null!;
    [Inject] readonly IMachineController machineController = null!;
    [Inject] readonly IRewardExplosion rewardExplosion = null!;
    [Inject] readonly IPlayerModel playerModel = null!;

    // The local player in the middle, then left, then right.
    RewardArenaAvatar[] players = [];
    readonly Latest reveal = new();
    bool isToBeRevealed;

    public override Floor Floor => Floor.Match;

    protected GameModel Game { get; private set; } = null!;

    protected string CurrencyCode => Game.CurrencyCode ?? ItemCodes.Cash;

    /// <summary>Ends when the screen stands, before its reveal.</summary>
    public Task OnShow(PushMode pushMode)
    {
        Game = lobbyService.GetGameModel()!;
        isToBeRevealed = true;
        ShowPlayers([.. lobbyService.GetSnapshot().Players.OrderByDescending(player => player.PlayerModel.PlayerId == playerModel.PlayerId)]);
        BuildReward();
        return NavigationManager.PushAsync(this, pushMode, instant: false);
    }

    public override void PlacedOnTop()
    {
        base.PlacedOnTop();
        // Popups that come and go above it place it on top again.
        if (!isToBeRevealed)
            return;
        isToBeRevealed = false;
        RevealAsync(reveal.Start()).Forget();
    }

    protected override void OnReady() => machineController.Closed += LeaveWithMatch;

    protected override void OnDestroy() => machineController.Closed -= LeaveWithMatch;

    protected static T New<T>()
        where T : ARewardArenaPanel, new()
    {
        var panel = New<T>(PopupKind.Cover);
        var place = panel.PanelCanvasGroup.Object;
        Build.Backdrop(place);
        panel.AddContent(place);
        Build.Text(place, "", TextStyles.Title).Says(LocKeys.Match.Prize).At(0, 96, 1000, 90, Alignment.UpperCenter);
        var row = Build.Row(place, 20).At(0, 248, 1080, 304, Alignment.UpperCenter);
        row.SizesChildren = Axes.None;
        var (left, middle, right) = (RewardArenaAvatar.Create(row.Object, false), RewardArenaAvatar.Create(row.Object, true), RewardArenaAvatar.Create(row.Object, false));
        panel.players = [middle, left, right];
        Build.Text(place, "", TextStyles.Heading).Says(LocKeys.Tutorial.MatchBeginsIn).At(0, 110, 1000, 70, Alignment.LowerCenter);
        return panel;
    }

    /// <summary>What holds the prize, below the players.</summary>
    protected abstract void AddContent(SceneObject place);

    /// <summary>Puts the prize of the game where nobody sees it yet.</summary>
    protected abstract void BuildReward();

    /// <summary>Ends when the prize has been seen for long enough; it flies on from the answer.</summary>
    protected abstract Task<RectTransform> AnimateAndShowReward();

    protected void HopPlayers(float height)
    {
        foreach (var (i, player) in players.Index())
            player.Hop(height, 0.05f * i);
    }

    /// <summary>Whatever fails on the way: the player has paid for this match, so it begins.</summary>
    async Task RevealAsync(CancellationToken over)
    {
        try
        {
            var prize = await AnimateAndShowReward();
            over.ThrowIfCancellationRequested();
            VibrationManager.Vibrate();
            GameAudioManager.ChangeMusic("music_match");
            var flight = MoveFromRewardToGame(prize);
            CloseAsync().Forget();
            await flight;
        }
        catch (Exception failure) when (IsAlive && !over.IsCancellationRequested)
        {
            Debug.LogException(failure);
            machineController.UpdateRewardAmount(Game.RewardValue);
            CloseAsync().Forget();
        }

        // The next match may be on its way by now.
        over.ThrowIfCancellationRequested();
        try
        {
            await matchmaking.AckMatchConfirmReady();
        }
        finally
        {
            machineController.StartGame();
        }
    }

    Task MoveFromRewardToGame(RectTransform prize)
    {
        machineController.UpdateRewardAmount(Game.RewardValue);
        return machineController.RewardIconRect is { } target
            ? rewardExplosion.TriggerExplosionToLocation(CurrencyCode, (uint)Game.RewardValue, prize, target)
            : Task.CompletedTask;
    }

    async Task CloseAsync()
    {
        await NavigationManager.CloseAsync(this, instant: false);
        PoolManager.Return(this);
    }

    void LeaveWithMatch()
    {
        reveal.Stop();
        if (IsOpen)
            LeaveForGoodAsync().Forget();
    }

    // Its animations still run, so that it cannot be shown again.
    async Task LeaveForGoodAsync()
    {
        await NavigationManager.CloseAsync(this, instant: false);
        Object.Destroy();
    }

    void ShowPlayers(IReadOnlyList<LobbyPlayer> lobby)
    {
        for (var i = 0; i < players.Length; i++)
        {
            players[i].Object.IsActive = i < lobby.Count;
            if (i < lobby.Count)
                players[i].Setup(lobby[i].PlayerModel, isLocalPlayer: i == 0, number: i);
        }
    }
}
