/*
 * Plays what follows a login while a match is still open: the reveal waits for that match for a
 * limited time, and the names of prizes are asked for again when the language changes, until
 * sign-out. The nested World plays the services that the interactor needs and counts the requests
 * for names.
 */
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Session;

public sealed class RevealTests : UiTest
{
    [Fact]
    public void A_match_that_does_not_open_holds_the_player_up_for_ten_seconds_only()
    {
        var arenaOpened = false;
        Mediator.Subscribe<OpenMenuScreen>(_ => arenaOpened = true);
        var world = new World();
        // The reveal has no use for the items resource, so null will do here; ActivateAsync below
        // needs all three.
        var revealing = new PostLoginActivationInteractor(world, world, null!).RevealGameScreenAsync();

        // After 9 seconds the menu is open and the reveal still waits; after 11 it has ended by
        // itself. Both checks keep a second away from the limit of ten, so a frame more or less
        // does not matter.
        Run(9);
        Assert.Equal((true, false), (arenaOpened, revealing.IsCompleted));
        Run(2);
        Assert.True(revealing.IsCompletedSuccessfully);
    }

    [Fact]
    public void The_names_of_prizes_follow_the_language_until_the_player_signs_out()
    {
        var world = new World();
        new PostLoginActivationInteractor(world, world, world).ActivateAsync().Forget();
        Assert.Equal(1, world.NamesAsked);
        // No frame runs between raising and counting, so the request has to go out while the
        // message is being handled.
        Mediator.Raise(new LocalizationChanged());
        Assert.Equal(2, world.NamesAsked);
        Mediator.Raise(new OpenLogOut());
        // The count stays at 2 because the sign-out before it has ended the listening.
        Mediator.Raise(new LocalizationChanged());
        Assert.Equal(2, world.NamesAsked);
    }

    /// <summary>A match waits to be gone on with, and nobody shows it.</summary>
    sealed class World : ISessionRejoinService, IMainSceneLoader, ITutorialController, IPlayerItemsResource
    {
        public int NamesAsked { get; private set; }

        public bool HasActiveMatch => true;

        public bool IsReady => true;

        public bool IsTutorialRunning => false;

        public IdTutorial? ActiveTutorialId => null;

        public Task WaitForInitialMatchStateAsync(CancellationToken token) => Task.CompletedTask;

        public ActiveMatchModel? ConsumeActiveMatch() => new(null);

        public Task WaitUntilReadyAsync(CancellationToken token) => Task.CompletedTask;

        /// <summary>
        /// World hands itself out for each interface it implements. For another type it builds a
        /// MissedResults, and the cast by way of object throws if T is not that type either.
        /// </summary>
        public T Resolve<T>()
            where T : class => this as T ?? (T)(object)new MissedResults(null!, null!, null!, null!, null!, null!, null!, default);

        public bool IsTutorialWarmedUp(IdTutorial id) => false;

        public Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token) => Task.CompletedTask;

        public Task BringToFront(Func<Task> afterwards) => afterwards();

        public void ForceStartTutorialNoWait(IdTutorial id, PushMode pushMode, CancellationToken token)
        {
        }

        public void StopTutorial()
        {
        }

        public Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token) => Task.FromResult(false);

        public Task<Response<PlayerItemsModel>> GetBalance(int page, int limit, CancellationToken token)
        {
            NamesAsked++;
            return Task.FromResult(new Response<PlayerItemsModel>(new PlayerItemsModel(null)));
        }

        public Task<Response<PlayerItemsModel>> GetAvatars(int page, int limit, CancellationToken token) => throw new NotSupportedException();

        public Task<Response<PlayerItemsModel>> GetBorders(int page, int limit, CancellationToken token) => throw new NotSupportedException();

        public Task<Response<PlayerItemsModel>> GetInventory(int page, int limit, CancellationToken token) => throw new NotSupportedException();
    }
}
