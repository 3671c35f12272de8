using Engine;
using FenloLib.NavigationLayer;
using Game.Backend;
using Game.Content;
using Game.Games;
using Game.Items;

namespace Game.MainMenu.Arena;

/// <summary>Loads the games, keeps the cards in step with them, and lets the player in.</summary>
public sealed class GamesCreatorController : IDisposable
{
    const string ArenaLayoutPrefKey = "Arena.Layout";

    /// <summary>A spinner that only flashes up looks like a fault.</summary>
    const float LeastLoadingSeconds = 1.5f;

    readonly GamesCreatorView view;
    readonly IEndpointResource endpoints;
    readonly INetworkStatusController bars;
    readonly IConnectionIssueController connectionIssues;
    readonly IIconsService icons;
    readonly ILocalizationService localization;
    readonly CancellationToken destroyed;

    IReadOnlyList<GameModel> availableGames = [];
    string currentGameRewardCode = ItemCodes.Cash;
    CancellationTokenSource? loading;
    bool isEntering;

    public GamesCreatorController(
        GamesCreatorView view,
        IEndpointResource endpoints,
        INetworkStatusController bars,
        IConnectionIssueController connectionIssues,
        IIconsService icons,
        ILocalizationService localization,
        CancellationToken destroyed)
    {
        (this.view, this.endpoints, this.bars, this.connectionIssues, this.icons, this.localization, this.destroyed) =
            (view, endpoints, bars, connectionIssues, icons, localization, destroyed);

        view.SetGamesRewardSelected(currentGameRewardCode);
        var saved = (ArenaLayout)Preferences.GetInt(ArenaLayoutPrefKey, (int)ArenaLayout.Grid);
        SetLayout(Enum.IsDefined(saved) ? saved : ArenaLayout.Grid);

        view.GamesRewardCodeSelected += SelectGamesReward;
        view.LayoutSelected += SelectLayout;
        view.TryAgainClicked += Refresh;
        Mediator.Subscribe<ForceGamesRefresh>(OnForceGamesRefresh);
        Mediator.Subscribe<ReplayGame>(OnReplayGame);
        Mediator.Subscribe<LocalizationChanged>(OnLocalizationChanged);
    }

    IReadOnlyList<GameModel> GamesOfTab => [.. availableGames.Where(game => game.CurrencyCode == currentGameRewardCode)];

    /// <summary>A newer load takes the place of one that is under way. Cards that are there stay until the answer comes.</summary>
    public async Task StartLoadingGames()
    {
        loading?.Cancel();
        var own = loading = CancellationTokenSource.CreateLinkedTokenSource(destroyed);
        ShowWhyEmpty();
        try
        {
            var request = ShortWait.For(limit => endpoints.GetAvailableGames(ItemCodes.Cash, includeFilter: false, limit), own.Token);
            await Task.WhenAll(request, Wait.Seconds(LeastLoadingSeconds, own.Token));
            own.Token.ThrowIfCancellationRequested();
            var answer = await request;
            if (answer is { Success: true, Data.Games: var games })
            {
                availableGames = games;
                UpdateCards();
            }
            else
            {
                Debug.LogWarning($"The games could not be loaded: {answer.ErrorMessage}");
            }
        }
        finally
        {
            if (loading == own)
                StopLoadingGames();
        }
    }

    public void StopLoadingGames()
    {
        loading?.Cancel();
        loading = null;
        ShowWhyEmpty();
    }

    public void Dispose()
    {
        loading?.Cancel();
        Mediator.UnSubscribe<ForceGamesRefresh>(OnForceGamesRefresh);
        Mediator.UnSubscribe<ReplayGame>(OnReplayGame);
        Mediator.UnSubscribe<LocalizationChanged>(OnLocalizationChanged);
    }

    void OnForceGamesRefresh(ForceGamesRefresh message) => Refresh();

    void OnReplayGame(ReplayGame message) => EnterGame(message.Model).Forget();

    void OnLocalizationChanged(LocalizationChanged message)
    {
        foreach (var card in view.ActiveMachines)
            card.SetupDummy(card.Model);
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
        view.SpinnerSetActive(isEmpty && loading is not null);
        view.NoDataSetActive(isEmpty && loading is null);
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
        }

        view.Arrange();
    }

    void Configure(MachineDummyView card, GameModel game)
    {
        game.SetHeroSpriteDelegate(icons.GetSpriteAsync);
        card.SetupDummy(game);
        card.PlayAction = () => EnterGame(game).Forget();
    }

    /// <summary>One entry at a time: a second tap must not pay twice.</summary>
    async Task EnterGame(GameModel game)
    {
        if (isEntering)
            return;
        if (game.IsSpinArena)
        {
            Mediator.Raise(new ShowInfoExternal(localization.Get(LocKeys.Arena.SpinUnavailable)));
            return;
        }

        isEntering = true;
        try
        {
            if (await HasGoodConnection())
                await WithLoadingScreen(async () => Decide(game, await ShortWait.For(limit => endpoints.RequestToEnterGame(game, limit), destroyed)));
        }
        finally
        {
            isEntering = false;
        }
    }

    async Task<bool> HasGoodConnection()
    {
        var canPlay = bars.CanPlay();
        while (!canPlay)
        {
            if (!await connectionIssues.ShowPoorConnectionAndWait(destroyed))
                return false;
            await WithLoadingScreen(async () => canPlay = await bars.RefreshAsync(destroyed));
        }

        return true;
    }

    void Decide(GameModel game, Response<EnterGameModel> answer)
    {
        if (answer is { Success: true, Data.QueueId: { Length: > 0 } queueId })
        {
            Mediator.Raise(new OpenCreateLobby(game, queueId, PushMode.InFront));
        }
        else if (answer.HandledError)
        {
            Debug.LogWarning("Enter Game Failed because of HandledError");
        }
        else if (Has(ApplicationErrorType.InsufficientFunds) || Has(ApplicationErrorType.InsufficientRealFunds))
        {
            Mediator.Raise(new OpenOutOfBalancePanel(PushMode.InFront, game));
        }
        else if (Has(ApplicationErrorType.OutdatedGameRules))
        {
            Mediator.Raise(default(ForceGamesRefresh));
            Mediator.Raise(new ShowInfoExternal(answer.ErrorMessage ?? localization.Get(LocKeys.Shared.EnterGameFailed)));
        }
        else
        {
            Mediator.Raise(new ShowInfoExternal(localization.Get(LocKeys.Shared.EnterGameFailed)));
        }

        bool Has(ApplicationErrorType code) => answer.ErrorCodes.Contains((int)code);
    }

    static async Task WithLoadingScreen(Func<Task> work)
    {
        Mediator.Raise(new OpenLoadingScreen(now: false, timing: 0));
        try
        {
            await work();
        }
        finally
        {
            Mediator.Raise(new CloseLoadingScreen(now: false, timing: 0));
        }
    }
}
