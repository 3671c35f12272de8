using Autofac;
using Engine;
using FenloLib.NavigationLayer;
using Game.Theme;
using Xunit;

namespace Game.Tests.Ui;

/// <summary>The whole home screen with a sample player and sample games; a test may put its own services in their place.</summary>
public abstract class HomeTest : UiTest
{
    protected HomeTest()
    {
        Preferences.Open(null);
        SampleHome home = null!;
        Scene.Define("Main", scene => scene.Add((home = new SceneObject("Home").Add<SampleHome>(made => (made.Games, made.Replace) = (Games, Configure))).Object));
        Assert.True(Scene.LoadAsync("Main").IsCompletedSuccessfully);
        Services = home.Container;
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
}
