namespace Game.Session;

public interface IPostLoginActivationInteractor
{
    /// <summary>Starts everything that needs a signed-in player.</summary>
    Task ActivateAsync();

    /// <summary>Brings up what the splash uncovers: the arena, or the match that goes on.</summary>
    Task RevealGameScreenAsync();
}

public sealed class PostLoginActivationInteractor(
    ISessionRejoinService sessionRejoinService, IMainSceneLoader mainSceneLoader, IPlayerItemsResource playerItemsResource) : IPostLoginActivationInteractor
{
    public async Task ActivateAsync()
    {
        await mainSceneLoader.WaitUntilReadyAsync();
        Mediator.Raise(new UserLoggedIn());
        AskForNames();
        Mediator.Subscribe<LocalizationChanged>(_ => AskForNames(), new UntilSignOut().Token);
        await sessionRejoinService.WaitForInitialMatchStateAsync();

        // The back end names the currencies that can be won, in the player's language.
        void AskForNames() => playerItemsResource.GetBalance(1, 100).Forget();
    }

    public async Task RevealGameScreenAsync()
    {
        await mainSceneLoader.WaitUntilReadyAsync();
        var tutorial = mainSceneLoader.Resolve<ITutorialController>();
        await Prewarm(IdTutorial.FTUETutorial, "the first tutorial");
        await Prewarm(IdTutorial.CashFTUE, "the cash tutorial");
        Mediator.Raise(new OpenMenuScreen(PushMode.Behind, typeof(ArenaSubPanel)));
        mainSceneLoader.Resolve<MissedResults>().Show();
        if (sessionRejoinService.ConsumeActiveMatch() is not { } match)
            return;
        var shown = new TaskCompletionSource();
        Mediator.Raise(new RejoinActiveMatch(match, shown));
        await shown.Task.IsOverWithin(StartupSequenceTiming.OptionalLimit, "the match that goes on");

        // What takes longer is for the next start.
        async Task Prewarm(IdTutorial id, string what)
        {
            using var waiting = new CancellationTokenSource();
            await tutorial.TryPrewarmTutorial(id, waiting.Token).OrAfter(StartupSequenceTiming.OptionalLimit, false, what);
            waiting.Cancel();
        }
    }
}
