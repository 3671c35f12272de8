/*
 * Holds one logged line; CollectingLogger exports its FinalMessage, which puts the message below
 * its header.
 */
namespace FenloLib.CustomLogger;

/// <summary>A line that was logged.</summary>
public readonly record struct CollectorEntry(DateTime Time, LogLevel LogType, string LoggerName, string Message)
{
    public string FinalMessage => $"[{Time:HH:mm:ss}] [{LogType}] [{LoggerName}]\n{Message}";
}
