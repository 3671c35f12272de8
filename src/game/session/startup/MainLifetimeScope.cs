using Autofac;

namespace Game.Session;

/// <summary>The services that live with the screens behind the splash.</summary>
public sealed class MainLifetimeScope : SceneScope
{
    /// <param name="scene">The scene being loaded; the screens will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        HomeInstaller.Install(builder, scene);
        SettingsInstaller.Install(builder, scene);
        ShopInstaller.InstallMain(builder, scene);
        LobbyInstaller.Install(builder, scene);
        ResultsInstaller.Install(builder, scene);
        ProfileInstaller.Install(builder, scene);
        WithdrawalInstaller.Install(builder, scene);
        WebInstaller.Install(builder, scene);
        KycInstaller.Install(builder, scene);
    }

    protected override void Configure(ContainerBuilder builder)
    {
        Install(builder, Loading);
        builder.RegisterBuildCallback(scope =>
        {
            PoolManager.Bind(InjectTree);
            scope.Resolve<MainSceneLoader>().MarkMainScopeBuilt(scope);
        });
    }
}
