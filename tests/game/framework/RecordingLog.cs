namespace Game.Tests.Framework;

/// <summary>Takes the place of the engine's output, below the app's log, while a test runs.</summary>
internal sealed class RecordingLog : ILogHandler, IDisposable
{
    readonly ILogHandler before;

    public RecordingLog()
    {
        Debug.Reset();
        before = EngineLog.Handler;
        EngineLog.Handler = this;
    }

    public List<(LogType Type, string Message)> Lines { get; } = [];

    public void LogFormat(LogType type, object? context, string format, params object?[] arguments)
    {
        lock (Lines)
            Lines.Add((type, EngineLog.Format(format, arguments)));
    }

    public void LogException(Exception exception, object? context)
    {
        lock (Lines)
            Lines.Add((LogType.Exception, exception.Message));
    }

    public void Dispose()
    {
        Debug.Reset();
        EngineLog.Handler = before;
    }
}
