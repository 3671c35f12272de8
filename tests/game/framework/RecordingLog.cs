namespace Game.Tests.Framework;

/// <summary>Takes the place of the engine's output, below the app's log, while a test runs.</summary>
internal sealed class RecordingLog : ILogHandler, IDisposable
{
    readonly ILogHandler before;
    readonly List<(LogType Type, string Message)> lines = [];

    public RecordingLog()
    {
        Debug.Reset();
        before = EngineLog.Handler;
        EngineLog.Handler = Current = this;
    }

    /// <summary>That of the test that runs.</summary>
    public static RecordingLog? Current { get; private set; }

    /// <summary>What has been written so far, whoever goes on writing.</summary>
    public IReadOnlyList<(LogType Type, string Message)> Lines
    {
        get
        {
            lock (lines)
                return [.. lines];
        }
    }

    public void Clear()
    {
        lock (lines)
            lines.Clear();
    }

    public void LogFormat(LogType type, object? context, string format, params object?[] arguments)
    {
        lock (lines)
            lines.Add((type, EngineLog.Format(format, arguments)));
    }

    public void LogException(Exception exception, object? context)
    {
        lock (lines)
            lines.Add((LogType.Exception, exception.Message));
    }

    public void Dispose()
    {
        Debug.Reset();
        EngineLog.Handler = before;
        Current = null;
    }
}
