using Autofac;
using Engine;
using Game.MainMenu;
using Game.Match;
using Toolkit.PoolManagerFolder;

namespace Game.Session;

/// <summary>The services that live with the screens behind the splash.</summary>
public sealed class MainLifetimeScope : SceneScope
{
    protected override void Configure(ContainerBuilder builder)
    {
        HomeInstaller.Install(builder, Loading);
        LobbyInstaller.Install(Loading);
        ResultsInstaller.Install(builder, Loading);
        builder.RegisterBuildCallback(scope =>
        {
            PoolManager.Bind(InjectTree);
            scope.Resolve<MainSceneLoader>().MarkMainScopeBuilt(scope);
        });
    }
}
