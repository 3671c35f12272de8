/*
 * Appends the call stack found by Callers to a line before handing it inwards; lines that IsSeen
 * rejects go on unchanged.
 */
namespace FenloLib.CustomLogger;

/// <summary>Adds to each line the calls that led to it.</summary>
public sealed class StackTraceLogger(ICustomLogger inner) : CustomLogger(inner)
{
    public const string Heading = "Stack trace:";

    public override void Log(LogLevel level, string message, object? context = null) =>
        Inner.Log(level, IsSeen(level) ? WithStackTrace(message) : message, context);

    /// <summary>
    /// The later Prepend ends up first: message, then Heading, then one line for each caller.
    /// </summary>
    static string WithStackTrace(string message) =>
        string.Join(Environment.NewLine, Callers.Find().Select(caller => "  at " + caller).Prepend(Heading).Prepend(message)) + Environment.NewLine;
}
