/*
 * Translates between the engine's log types and the app's levels, for lines entering and leaving
 * the chain.
 */
namespace FenloLib.CustomLogger;

public static class LogMapper
{
    /// <summary>
    /// Not the inverse of ToEngineLogType: an engine line of type Exception becomes Critical here
    /// and goes back out as Error.
    /// </summary>
    public static LogLevel FromEngineLogType(LogType type) => type switch
    {
        LogType.Error or LogType.Assert => LogLevel.Error,
        LogType.Warning => LogLevel.Warning,
        LogType.Log => LogLevel.Debug,
        LogType.Exception => LogLevel.Critical,
        _ => LogLevel.Info,
    };

    public static LogType ToEngineLogType(LogLevel level) => level switch
    {
        LogLevel.Warning => LogType.Warning,
        LogLevel.Error or LogLevel.Critical => LogType.Error,
        LogLevel.Exception => LogType.Exception,
        _ => LogType.Log,
    };
}
