namespace FenloLib.CustomLogger;

/// <summary>A link that wraps another one; by itself it passes every line on unchanged.</summary>
public abstract class CustomLogger(ICustomLogger inner) : ICustomLogger
{
    public ICustomLogger Inner { get; } = inner;

    public virtual string Name => Inner.Name;

    public virtual bool Enabled { get; set; } = true;

    /// <summary>For links that only change how a line looks: nobody sees those that the minimum level holds back.</summary>
    protected bool IsSeen(LogLevel level) => Enabled && level >= CustomLoggerFactory.GetLogLevelForLogger(Name);

    public virtual void Log(LogLevel level, string message, object? context = null) => Inner.Log(level, message, context);

    public virtual void Exception(Exception exception, object? context = null) => Inner.Exception(exception, context);

    public virtual void Debug(string message, object? context = null) => Log(LogLevel.Debug, message, context);

    public virtual void Info(string message, object? context = null) => Log(LogLevel.Info, message, context);

    public virtual void Warning(string message, object? context = null) => Log(LogLevel.Warning, message, context);

    public virtual void Error(string message, object? context = null) => Log(LogLevel.Error, message, context);

    public virtual void Critical(string message, object? context = null) => Log(LogLevel.Critical, message, context);
}
