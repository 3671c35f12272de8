/*
 * Ranks log lines by rising severity, since FilteredLogger compares the numbers with >=.
 */
namespace FenloLib.CustomLogger;

public enum LogLevel
{
    Debug = 1,
    Info = 2,
    Warning = 3,
    Error = 4,
    Critical = 5,
    Exception = 6,
}
