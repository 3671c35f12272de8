/*
 * Starts the whole app as the scene "Main" for each test and hands its container to the derived
 * class. A derived class changes services through Configure and opens screens through Open, which
 * also runs the loop.
 */
using Autofac;
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests;

/// <summary>The whole app with a sample player; a test may put its own services in place of the usual ones.</summary>
public abstract class AppTest : UiTest
{
    protected AppTest()
    {
        Preferences.Open(null);
        SampleApp app = null!;
        // Configure may run during this constructor, so an override can use field initialisers but
        // nothing set in its own constructor body.
        Scene.Define("Main", scene => scene.Add((app = new SceneObject("App").Add<SampleApp>(made => (made.Replace, made.HasTools) = (Configure, HasTools))).Object));
        var loading = Scene.LoadAsync("Main");
        Assert.Null(loading.Exception);
        App = app;
    }

    private protected SampleApp App { get; }

    protected ILifetimeScope Services => App.Container;

    public override void Dispose()
    {
        base.Dispose();
        // Static, so it would otherwise reach the next test.
        Network.Replacement = null;
        GC.SuppressFinalize(this);
    }

    protected virtual bool HasTools => false;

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
