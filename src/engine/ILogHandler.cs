namespace Engine;

/// <summary>Takes the lines written to the engine's log.</summary>
public interface ILogHandler
{
    void LogFormat(LogType type, object? context, string format, params object?[] arguments);

    void LogException(Exception exception, object? context);
}
