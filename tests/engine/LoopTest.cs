using System.Numerics;

namespace Engine.Tests;

/// <summary>Starts each test with an empty scene at 540 x 1080 and both clocks at nothing.</summary>
public abstract class LoopTest : IDisposable
{
    readonly RecordingHandler log = new();
    readonly ILogHandler former = EngineLog.Handler;

    protected LoopTest()
    {
        Loop.Reset();
        EngineLog.Handler = log;
        Scene = Scene.Open("Test");
    }

    protected Scene Scene { get; }

    /// <summary>Exceptions that the engine caught and logged.</summary>
    protected List<Exception> Failures => log.Exceptions;

    public void Dispose()
    {
        EngineLog.Handler = former;
        Loop.Reset();
        GC.SuppressFinalize(this);
    }

    protected SceneObject NewCanvas(int order = 0)
    {
        var canvas = new SceneObject($"Canvas {order}");
        canvas.Add<Canvas>(c => c.Order = order);
        Scene.Add(canvas);
        return canvas;
    }

    /// <summary>A rectangle with its lower left corner at a place of the parent, in units.</summary>
    protected static Box NewBox(SceneObject parent, float x, float y, float width, float height, string name = "Box")
    {
        var item = new SceneObject(name, parent);
        item.Transform.AnchorMin = item.Transform.AnchorMax = item.Transform.Pivot = Vector2.Zero;
        item.Transform.AnchoredPosition = new Vector2(x, y);
        item.Transform.SizeDelta = new Vector2(width, height);
        return item.Add<Box>();
    }

    sealed class RecordingHandler : ILogHandler
    {
        public List<Exception> Exceptions { get; } = [];

        public void LogFormat(LogType type, object? context, string format, params object?[] arguments)
        {
        }

        public void LogException(Exception exception, object? context) => Exceptions.Add(exception);
    }
}
