using Autofac;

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
        ItemsInstaller.InstallScreens(scene);
        TutorialInstaller.Install(builder, scene);
    }
}
