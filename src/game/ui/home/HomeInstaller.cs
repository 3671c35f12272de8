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
        scene.Add(InventoryPanel.Create().Object);

        // Each gives way to the real one when its feature is built.
        builder.Single<NoTutorials>();
        builder.Single<SilentTrophyRoadAnalytics>();
    }

    sealed class NoTutorials : ITutorialController
    {
        public bool IsTutorialWarmedUp(IdTutorial id) => false;

        public Task RunTutorialAndWaitForEnd(IdTutorial id, PushMode pushMode, CancellationToken token) => Task.CompletedTask;

        public Task<bool> TryPrewarmTutorial(IdTutorial id, CancellationToken token) => Task.FromResult(false);
    }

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
