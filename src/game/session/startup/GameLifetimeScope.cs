using Autofac;
using Engine;
using Game.Analytics;
using Game.Backend;
using Game.Compliance;
using Game.Content;
using Game.Machines;
using Game.Match;
using Game.Platform;
using Game.Profile;
using Game.Shop;
using Game.Ui;

namespace Game.Session;

/// <summary>Every service of the whole run. Start hooks run in the order of registration.</summary>
public sealed class GameLifetimeScope : SceneScope
{
    protected override void Configure(ContainerBuilder builder)
    {
        UiInstaller.Install(builder, Loading);
        builder.Single<MainSceneLoader>();
        AuthInstaller.Install(builder);
        MatchInstaller.Install(builder);
        MachineInstaller.Install(builder);
        builder.Single<GameLinksModel>();
        builder.Single<LinksPopulator>();
        ContentInstaller.Install(builder);
        PlayerInstaller.Install(builder);
        NetworkInstaller.Install(builder);
        var connectionIssue = ConnectionIssuePopup.Create();
        Loading.Add(connectionIssue.Object);
        builder.Ready(connectionIssue);
        builder.Single<NoGeoCheck>();
        HostedServicesInstaller.Install(builder);
        TimeServiceInstaller.Install(builder);
        AttributionInstaller.Install(builder);
        builder.Single<PriceFormatSettingsService>();
        builder.Single<SilentPlayerBehaviorAnalytics>();
        StartupPermissionsInstaller.Install(builder);
        builder.RegisterType<VersioningService>().As<IVersioningService>().UsingConstructor(typeof(IPublicResource)).SingleInstance();
        builder.Single<SoftUpdatePromptStorage>();
        MaintenanceInstaller.Install(builder, Loading);
    }
}
