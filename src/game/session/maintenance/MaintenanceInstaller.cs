using Autofac;

namespace Game.Session;

public static class MaintenanceInstaller
{
    /// <param name="scene">The scene being loaded; the screen that covers the others will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        builder.Single<MaintenanceService>();
        scene.Add(MaintenancePanel.Create().Object);
    }
}
