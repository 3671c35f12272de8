namespace FenloLib.CustomLogger;

/// <summary>The end of every chain: writes to the engine's log.</summary>
public sealed class RootLogger(string name, ILogHandler? handler) : ICustomLogger
{
    public string Name { get; } = name;

    public bool Enabled { get; set; } = true;

    // Without a handler of its own it writes to the one in place at that moment.
    ILogHandler Handler => handler ?? EngineLog.Handler;

    public void Log(LogLevel level, string message, object? context = null) =>
        Handler.LogFormat(LogMapper.ToEngineLogType(level), context, "{0}", message);

    public void Exception(Exception exception, object? context = null) => Handler.LogException(exception, context);

    public void Debug(string message, object? context = null) => Log(LogLevel.Debug, message, context);

    public void Info(string message, object? context = null) => Log(LogLevel.Info, message, context);

    public void Warning(string message, object? context = null) => Log(LogLevel.Warning, message, context);

    public void Error(string message, object? context = null) => Log(LogLevel.Error, message, context);

    public void Critical(string message, object? context = null) => Log(LogLevel.Critical, message, context);
}
