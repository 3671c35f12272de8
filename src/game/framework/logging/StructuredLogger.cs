namespace FenloLib.CustomLogger;

/// <summary>Puts level, logger, calling type and method in front of each line.</summary>
public sealed class StructuredLogger(ICustomLogger inner) : CustomLogger(inner)
{
    public override void Log(LogLevel level, string message, object? context = null)
    {
        if (Enabled)
            message = $"{level} | {Name} | {Callers.Innermost} | {message}";
        Inner.Log(level, message, context);
    }
}
