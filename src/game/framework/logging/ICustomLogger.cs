/*
 * Lets a whole chain be used like a single logger: a link does its own part in Log and hands the
 * line to the logger inside it, down to RootLogger.
 */
namespace FenloLib.CustomLogger;

/// <summary>One link of a chain of loggers.</summary>
public interface ICustomLogger
{
    string Name { get; }

    /// <summary>
    /// False doesn't stop lines: a FilteredLogger switched off lets all levels through.
    /// </summary>
    bool Enabled { get; set; }

    void Log(LogLevel level, string message, object? context = null);

    void Exception(Exception exception, object? context = null);

    void Debug(string message, object? context = null);

    void Info(string message, object? context = null);

    void Warning(string message, object? context = null);

    void Error(string message, object? context = null);

    void Critical(string message, object? context = null);
}
