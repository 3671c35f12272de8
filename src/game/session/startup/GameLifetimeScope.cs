/*
 * Registers the services of the run with Autofac. Configure adds the scene loader, then everything
 * in Install, then the splash, and the tools only in test mode. Since start hooks follow the order
 * of registration, moving a call here can change how the game starts.
 */
using Autofac;

namespace Game.Session;

/// <summary>Every service of the whole run. Start hooks run in the order of registration.</summary>
public sealed class GameLifetimeScope : SceneScope
{
    /// <summary>Everything but the start itself.</summary>
    /// <param name="scene">The scene being loaded; what may cover every screen will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        UiInstaller.Install(builder, scene);
        AuthInstaller.Install(builder);
        MatchInstaller.Install(builder);
        MachineInstaller.Install(builder, scene);
        ItemsInstaller.Install(builder);
        builder.Single<GameLinksModel>();
        builder.Single<LinksPopulator>();
        ContentInstaller.Install(builder);
        PlayerInstaller.Install(builder);
        NetworkInstaller.Install(builder);
        // Built by hand while the container is still being put together, so it is placed in the
        // scene and registered as a finished object.
        var connectionIssue = ConnectionIssuePopup.Create();
        scene.Add(connectionIssue.Object);
        builder.Ready(connectionIssue);
        builder.Single<GeoCheckResource>();
        builder.Single<GeoCheckService>();
        builder.Single<KycResource>();
        JourneyInstaller.Install(builder);
        HostedServicesInstaller.Install(builder);
        builder.Single<HomeWidgetBridge>();
        builder.Single<HomeWidgetService>();
        TimeServiceInstaller.Install(builder);
        AttributionInstaller.Install(builder);
        AnalyticsInstaller.Install(builder);
        ShopInstaller.Install(builder);
        StartupPermissionsInstaller.Install(builder);
        // Autofac would otherwise pick the constructor with the most parameters it can resolve;
        // this pins the one that takes IPublicResource alone.
        builder.RegisterType<VersioningService>().As<IVersioningService>().UsingConstructor(typeof(IPublicResource)).SingleInstance();
        builder.Single<SoftUpdatePromptStorage>();
        MaintenanceInstaller.Install(builder, scene);
    }

    protected override void Configure(ContainerBuilder builder)
    {
        builder.Single<MainSceneLoader>();
        Install(builder, Loading);
        // After Install, so its start hooks come behind those of the services.
        SplashInstaller.Install(builder, Loading);
        if (FenloLibManager.IsTestMode)
            ToolsInstaller.Install(builder, Loading);
    }
}
