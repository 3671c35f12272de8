namespace Game.Tests.Ui;

/// <summary>An empty screen with a stack of its own.</summary>
public abstract class UiTest : IDisposable
{
    protected UiTest()
    {
        Loop.Reset();
        Mediator.Reset();
        Scene = Scene.Open("Test");
    }

    protected Scene Scene { get; }

    protected NavigationManager Stack { get; } = new();

    public virtual void Dispose()
    {
        Loop.Reset();
        Mediator.Reset();
        GC.SuppressFinalize(this);
    }

    /// <summary>Puts a popup into the scene and makes it ready, which hides it.</summary>
    protected T Add<T>(T popup, string? name = null)
        where T : GenericPopup
    {
        popup.Object.Name = name ?? popup.Name;
        popup.NavigationManager = Stack;
        Scene.Add(popup.Object);
        popup.Initialise();
        return popup;
    }

    protected static void Run(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += 0.05f)
            Loop.Step(0.05f, draws: passed + 0.05f >= seconds);
    }
}
