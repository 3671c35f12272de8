namespace FenloLib.CustomLogger;

/// <summary>Drops the lines below the minimum level of their logger; exceptions always pass.</summary>
public sealed class FilteredLogger(ICustomLogger inner, LogConfig config) : CustomLogger(inner)
{
    public override void Log(LogLevel level, string message, object? context = null)
    {
        if (!Enabled || level >= config.GetLevelForLogger(Name))
            Inner.Log(level, message, context);
    }
}
