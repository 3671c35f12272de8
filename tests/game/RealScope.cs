using Autofac;

namespace Game.Tests;

/// <summary>The services and screens of the app, without its start; a test may put its own in place of the usual ones.</summary>
sealed class RealScope : SceneScope
{
    public Action<ContainerBuilder>? Replace { get; set; }

    /// <summary>Loads them as the scene "Main".</summary>
    public static RealScope Load(Action<ContainerBuilder> replace)
    {
        RealScope scope = null!;
        Scene.Define("Main", scene => scene.Add((scope = new SceneObject("Scope").Add<RealScope>(made => made.Replace = replace)).Object));
        Scene.LoadAsync("Main").Forget();
        return scope;
    }

    protected override void Configure(ContainerBuilder builder)
    {
        ActiveHostedAuthentication.BeforeSceneLoad();
        GameLifetimeScope.Install(builder, Loading);
        MainLifetimeScope.Install(builder, Loading);
        Replace?.Invoke(builder);
        builder.RegisterBuildCallback(_ => PoolManager.Bind(InjectTree));
    }
}
