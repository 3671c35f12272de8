using Autofac;
using Engine;
using FenloLib.NavigationLayer;
using Game.Analytics;
using Game.Content;
using Game.Machines;
using Game.Profile;
using Game.Shop;
using Game.Tutorial;

namespace Game.MainMenu;

/// <summary>The home screen.</summary>
public static class HomeInstaller
{
    /// <param name="scene">The scene being loaded; the home screen will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        scene.Add(MenuRotator.Create().Object);
        scene.Add(PointsInfoPanel.Create().Object);

        // Each gives way to the real one when its feature is built.
        builder.Single<NoTutorials>();
        builder.Single<NoTrophyRoad>();
        builder.Single<NoDeposits>();
        builder.Single<NoOffersForGames>();
        builder.Single<ScreensToCome>();
        builder.Single<SilentTrophyRoadAnalytics>();
    }

    sealed class NoTutorials : ITutorialController
    {
        public bool IsTutorialWarmedUp(IdTutorial id) => false;

        public Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token) => Task.CompletedTask;

        public Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token) => Task.FromResult(false);
    }

    sealed class NoTrophyRoad : ITrophyRoadClaimStatus
    {
        public bool HasClaimableReward => false;

        public Task Refresh() => Task.CompletedTask;
    }

    /// <summary>Nobody pays yet, so nobody needs to be stopped.</summary>
    sealed class NoDeposits : IGuestDepositGate
    {
        public Task<bool> EnsureCanDepositAsync(CancellationToken token) => Task.FromResult(true);
    }

    /// <summary>Whoever cannot pay for a game is told so.</summary>
    sealed class NoOffersForGames : IOnStart, IDisposable
    {
        public void Start() => Mediator.Subscribe<OpenOutOfBalancePanel>(Tell);

        public void Dispose() => Mediator.UnSubscribe<OpenOutOfBalancePanel>(Tell);

        void Tell(OpenOutOfBalancePanel message) => Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Error.InsufficientFunds)));
    }

    /// <summary>No button is dead.</summary>
    sealed class ScreensToCome : IOnStart, IDisposable
    {
        public void Start()
        {
            Mediator.Subscribe<OpenProfile>(Tell);
            Mediator.Subscribe<OpenInventory>(Tell);
            Mediator.Subscribe<OpenSettings>(Tell);
            Mediator.Subscribe<OpenSupportPanel>(TellOfSupport);
        }

        public void Dispose()
        {
            Mediator.UnSubscribe<OpenProfile>(Tell);
            Mediator.UnSubscribe<OpenInventory>(Tell);
            Mediator.UnSubscribe<OpenSettings>(Tell);
            Mediator.UnSubscribe<OpenSupportPanel>(TellOfSupport);
        }

        void Tell<T>(T message) => Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Journey.MoreFeaturesSoon)));

        void TellOfSupport(OpenSupportPanel message) => Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Support.ComingSoon)));
    }

    sealed class SilentTrophyRoadAnalytics : ITrophyRoadAnalytics
    {
        public void Track_JourneyOpen()
        {
        }
    }
}
