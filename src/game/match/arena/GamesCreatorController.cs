namespace Game.MainMenu.Arena;

/// <summary>Loads the games, keeps the cards in step with them, and lets the player in.</summary>
public sealed class GamesCreatorController(
    GamesCreatorView view,
    IEndpointResource endpoints,
    INetworkStatusController bars,
    IConnectionIssueController connectionIssues,
    IIconsService icons,
    IMatchmakingService matchmaking,
    MatchmakingSessionData match,
    IStreamConnectionFactory video,
    CancellationToken ended) : IOnStart
{
    const string ArenaLayoutPrefKey = "Arena.Layout";

    /// <summary>A spinner that only flashes up looks like a fault.</summary>
    const float LeastLoadingSeconds = 1.5f;

    readonly PlayerCall entry = new();
    readonly Latest loading = new(ended);
    IReadOnlyList<GameModel> availableGames = [];
    string currentGameRewardCode = ItemCodes.Cash;

    // Why the last load has failed.
    string? failure;

    IReadOnlyList<GameModel> GamesOfTab => [.. availableGames.Where(game => game.CurrencyCode == currentGameRewardCode)];

    public void Start()
    {
        bars.StartNetworkLoop(ended);
        view.SetGamesRewardSelected(currentGameRewardCode);
        var saved = (ArenaLayout)Preferences.GetInt(ArenaLayoutPrefKey, (int)ArenaLayout.Grid);
        SetLayout(Enum.IsDefined(saved) ? saved : ArenaLayout.Grid);

        view.GamesRewardCodeSelected += SelectGamesReward;
        view.LayoutSelected += SelectLayout;
        view.TryAgainClicked += Refresh;
        Mediator.Subscribe<ForceGamesRefresh>(_ => Refresh(), ended);
        Mediator.Subscribe<ReplayGame>(message => EnterGame(message.Model).Forget(), ended);
        Mediator.Subscribe<LocalizationChanged>(_ => FollowLanguage(), ended);
    }

    /// <summary>A newer load takes the place of one that is under way. Cards that are there stay until the answer comes.</summary>
    public async Task StartLoadingGames()
    {
        var token = loading.Start();
        ShowWhyEmpty();
        try
        {
            var request = ShortWait.For(limit => endpoints.GetAvailableGames(ItemCodes.Cash, includeFilter: false, limit), token);
            await Task.WhenAll(request, Wait.Seconds(LeastLoadingSeconds, token));
            token.ThrowIfCancellationRequested();
            var answer = await request;
            if (answer is { Success: true, Data.Games: var games })
            {
                (availableGames, failure) = (games, null);
                UpdateCards();
            }
            else
            {
                failure = answer.ErrorMessage;
                Debug.LogWarning($"The games could not be loaded: {failure}");
            }
        }
        finally
        {
            if (!token.IsCancellationRequested)
                StopLoadingGames();
        }
    }

    public void StopLoadingGames()
    {
        loading.Stop();
        ShowWhyEmpty();
    }

    void FollowLanguage()
    {
        foreach (var card in view.ActiveMachines)
            card.SetupDummy(card.Model);
        ShowWhyEmpty();
        // The back end names the games.
        if (loading.IsRunning || availableGames.Count > 0)
            Refresh();
    }

    void Refresh() => StartLoadingGames().Forget();

    void SelectGamesReward(string code)
    {
        currentGameRewardCode = code;
        view.SetGamesRewardSelected(code);
        RebuildCards();
    }

    void SelectLayout(ArenaLayout layout)
    {
        // The cards of one layout must not be arranged in the other: they would go back to their pool dead to touches.
        view.CleanActiveMachines();
        SetLayout(layout);
        RebuildCards();
    }

    void SetLayout(ArenaLayout layout)
    {
        view.SetLayout(layout);
        Preferences.Set(ArenaLayoutPrefKey, (int)layout);
        Preferences.Save();
    }

    void RebuildCards()
    {
        view.CleanActiveMachines();
        UpdateCards();
        ShowWhyEmpty();
    }

    void ShowWhyEmpty()
    {
        var isEmpty = view.ActiveMachines.Count == 0;
        view.SpinnerSetActive(isEmpty && loading.IsRunning);
        view.ShowWhyEmpty(isEmpty && !loading.IsRunning ? failure ?? LocalizationService.Get(LocKeys.Arena.NoAvailableGames) : null);
    }

    // A card whose game did not change keeps its picture.
    void UpdateCards()
    {
        var games = GamesOfTab;
        while (view.ActiveMachines.Count > games.Count)
            view.RemoveMachine(view.ActiveMachines[^1]);
        foreach (var (i, game) in games.Index())
        {
            if (i == view.ActiveMachines.Count)
                Configure(view.CreateMachine(), game);
            else if (!game.ContentEquals(view.ActiveMachines[i].Model))
                Configure(view.ActiveMachines[i], game);
            else
                // Entries by rules older than the catalogue are refused.
                view.ActiveMachines[i].Model.UpdatedAt = game.UpdatedAt;
        }

        view.Arrange();
    }

    void Configure(MachineDummyView card, GameModel game)
    {
        game.SetHeroSpriteDelegate(icons.GetSpriteAsync);
        card.SetupDummy(game);
        card.PlayAction = () => EnterGame(game).Forget();
    }

    async Task EnterGame(GameModel game)
    {
        if (game.IsSpinArena)
        {
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Arena.SpinUnavailable)));
            return;
        }

        // Nobody pays for a match that he could not see.
        if (!video.CanPlay)
        {
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Machine.VideoMissing)));
            return;
        }

        using var spinner = LoadingScreen.Show();
        var answer = await entry.Ask(
            async limit => await CanEnter(limit) ? await endpoints.RequestToEnterGame(game, limit) : Response<EnterGameModel>.Handled,
            ended,
            refusal => refusal.IsUnanswered || Explain(game, refusal));
        if (answer.IsUnanswered)
        {
            // It may have gone through all the same: then the lobby opens by itself.
            var failure = answer;
            answer = await entry.Ask(async limit => await matchmaking.IsInMatch(limit) ? Response<EnterGameModel>.Handled : failure, ended, _ => Explain(game, failure), isLastWord: true);
        }

        if (answer is { Success: true, Data.QueueId: { Length: > 0 } queueId })
            Mediator.Raise(new OpenCreateLobby(game, queueId, PushMode.InFront));
        else if (answer.Success)
            Explain(game, answer);
    }

    /// <summary>Whoever finds himself in a match meanwhile, or reads how his last one ended, is asked nothing more and enters no other.</summary>
    async Task<bool> CanEnter(CancellationToken token)
    {
        using var entering = CancellationTokenSource.CreateLinkedTokenSource(token);
        var hasResults = false;
        Mediator.Subscribe<OpenResultsScreen>(_ => hasResults = true, entering.Token);
        var isReady = IsReady();
        await Task.WhenAny(isReady, Wait.Until(() => hasResults || match.Phase != LobbyPhase.Idle, entering.Token));
        token.ThrowIfCancellationRequested();
        var isFree = isReady.IsCompleted && !hasResults;
        entering.Cancel();
        return isFree && await isReady;

        async Task<bool> IsReady() => await HasGoodConnection(entering.Token) && await HasLeftLastGame(entering.Token);
    }

    async Task<bool> HasGoodConnection(CancellationToken token)
    {
        while (!bars.CanPlay())
        {
            if (!await connectionIssues.ShowPoorConnectionAndWait(token))
                return false;
            await bars.RefreshAsync(token);
        }

        return true;
    }

    /// <summary>Whoever was a moment too late to leave is in that match: it opens by itself, and he pays for no other.</summary>
    async Task<bool> HasLeftLastGame(CancellationToken token)
    {
        await Wait.Until(() => !matchmaking.IsLeaving, token);
        while (matchmaking.IsInDoubt)
            await matchmaking.IsInMatch(token);
        return match.Phase == LobbyPhase.Idle;
    }

    static bool Explain(GameModel game, Response<EnterGameModel> answer)
    {
        if (Has(ApplicationErrorType.InsufficientFunds) || Has(ApplicationErrorType.InsufficientRealFunds))
        {
            Mediator.Raise(new OpenOutOfBalancePanel(PushMode.InFront, game));
            return true;
        }

        var isOutdated = Has(ApplicationErrorType.OutdatedGameRules);
        if (isOutdated)
            Mediator.Raise(default(ForceGamesRefresh));
        Mediator.Raise(new ShowInfoExternal((isOutdated ? answer.ErrorMessage : null) ?? LocalizationService.Get(LocKeys.Shared.EnterGameFailed)));
        return true;

        bool Has(ApplicationErrorType code) => answer.ErrorCodes.Contains((int)code);
    }
}
