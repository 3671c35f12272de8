using Autofac;
using Game.Machines;
using Game.MainMenu.Arena;
using Game.Tutorial;

namespace Game.MainMenu;

/// <summary>The home screen.</summary>
public static class HomeInstaller
{
    /// <param name="scene">The scene being loaded; the home screen will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        var home = MenuRotator.Create();
        scene.Add(home.Object);
        builder.Ready(home.Object.InChildren<GamesCreatorView>()!);
        builder.Ready(home.Object.InChildren<NetworkStatusView>()!);
        builder.Single<NetworkStatusController>();
        builder.Single<GamesCreatorController>();
        scene.Add(PointsInfoPanel.Create().Object);
        JourneyInstaller.InstallScreens(builder, scene);

        // Each gives way to the real one when its feature is built.
        builder.Single<NoTutorials>();
        builder.Single<ScreensToCome>();
        builder.Single<SilentTrophyRoadAnalytics>();
    }

    sealed class NoTutorials : ITutorialController
    {
        public bool IsTutorialWarmedUp(IdTutorial id) => false;

        public Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token) => Task.CompletedTask;

        public Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token) => Task.FromResult(false);
    }

    /// <summary>No button is dead.</summary>
    sealed class ScreensToCome(CancellationToken ended) : IOnStart
    {
        public void Start()
        {
            Tell<OpenInventory>(LocKeys.Journey.MoreFeaturesSoon, ended);
        }
    }

    static void Tell<T>(string key, CancellationToken ended)
        where T : ISystemEvent => Mediator.Subscribe<T>(_ => Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(key))), ended);

    sealed class SilentTrophyRoadAnalytics : ITrophyRoadAnalytics
    {
        public void Track_JourneyOpen()
        {
        }

        public void Track_TrophyRoadOpen()
        {
        }

        public void Track_TrophyRoadClaim(int level, string? reward)
        {
        }
    }
}
