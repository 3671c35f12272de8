using Autofac;
using Engine;
using FenloLib.NavigationLayer;
using Game.Backend;
using Game.Content;
using Game.MainMenu;
using Game.Theme;
using Game.Ui;
using Toolkit.PoolManagerFolder;
using Xunit;

namespace Game.Tests.Ui;

/// <summary>The whole home screen with a sample player and sample games; a test may put its own services in their place.</summary>
public abstract class HomeTest : UiTest
{
    protected HomeTest()
    {
        Preferences.Open(null);
        Scope scope = null!;
        Scene.Define("Main", scene => scene.Add((scope = new SceneObject("Scope").Add<Scope>(made => made.Test = this)).Object));
        Assert.True(Scene.LoadAsync("Main").IsCompletedSuccessfully);
        Services = scope.Container;
    }

    protected ILifetimeScope Services { get; }

    private protected SampleGames Games { get; } = new();

    protected static Deck Deck => Scene.FindFirst<Deck>()!;

    protected virtual void Configure(ContainerBuilder builder)
    {
    }

    protected static void Open<T>()
    {
        Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(T)));
        Run(0.6f);
    }

    sealed class Scope : SceneScope
    {
        public HomeTest Test { get; set; } = null!;

        protected override void Configure(ContainerBuilder builder)
        {
            UiInstaller.Install(builder, Loading);
            HomeInstaller.Install(builder, Loading);
            builder.Single<SamplePlayer>();
            builder.Single<NetworkStatusModel>();
            builder.Single<LocalizationService>();
            builder.Single<ConnectionIssueController>();
            var connectionIssue = ConnectionIssuePopup.Create();
            Loading.Add(connectionIssue.Object);
            builder.Ready(connectionIssue);
            builder.Ready(Test.Games);
            builder.RegisterBuildCallback(_ => PoolManager.Bind(InjectTree));
            Test.Configure(builder);
        }
    }
}
