/*
 * Gives the app static log calls that all feed one chain of loggers, held in global. The first use
 * of Instance builds the facade, which installs itself as the engine's handler, so app calls and
 * engine lines meet in the same chain and leave it through the engine's former handler.
 * AddGlobalDecorator may swap the chain while other threads log; Gate orders building, decorating
 * and resetting. Reset gives the engine its former handler back.
 */
using System.Runtime.CompilerServices;

/// <summary>The app's log. It also takes the place of the engine's handler, so that the engine's own lines run through the same chain.</summary>
public sealed class Debug : ILogHandler
{
    public const string Name = "Global";

    static readonly Lock Gate = new();
    static Debug? instance;

    readonly ILogHandler nativeHandler;
    /// <summary>
    /// Log calls read this without taking Gate; volatile makes a chain swapped in by
    /// AddGlobalDecorator visible to them.
    /// </summary>
    volatile ICustomLogger global;

    Debug()
    {
        // The root logger must write to the engine's own handler, not back into this one.
        nativeHandler = EngineLog.Handler;
        CustomLoggerFactory.SetNativeLogger(nativeHandler);
        global = CustomLoggerFactory.CreateCustomLogger(Name, LogLevel.Debug);
        // Comes after global is set, because engine lines can arrive as soon as this is installed
        // and the handler methods use global.
        EngineLog.Handler = this;
        EngineLog.CaptureStack(LogType.Log, false);
        EngineLog.CaptureStack(LogType.Warning, false);
        EngineLog.CaptureStack(LogType.Error, false);
    }

    public static Debug Instance
    {
        get
        {
            if (instance is { } ready)
                return ready;
            // Two threads may both have found null above, so ??= checks again under the lock. A
            // second constructor run would take the first facade for the engine's own handler.
            lock (Gate)
                return instance ??= new Debug();
        }
    }

    public static void Init() => _ = Instance;

    /// <summary>Wraps the whole chain in one more link, which then receives every line first.</summary>
    public static void AddGlobalDecorator(Func<ICustomLogger, ICustomLogger> decorator)
    {
        ArgumentNullException.ThrowIfNull(decorator);
        var facade = Instance;
        // Decorating and storing happen as one step; otherwise, of two links added at once, the
        // later store could put back a chain without the other.
        lock (Gate)
            facade.global = CustomLoggerFactory.Decorate(Name, decorator);
    }

    public static void Log(object? message, object? context = null, [CallerFilePath] string file = "", [CallerMemberName] string member = "") =>
        Write(LogLevel.Debug, message, context, file, member);

    /// <summary>
    /// Goes to the chain directly, so unlike Write it passes on no caller file or member.
    /// </summary>
    public static void LogFormat(string format, params object?[] arguments) => Instance.global.Debug(EngineLog.Format(format, arguments));

    public static void LogInfo(object? message, object? context = null, [CallerFilePath] string file = "", [CallerMemberName] string member = "") =>
        Write(LogLevel.Info, message, context, file, member);

    public static void LogWarning(object? message, object? context = null, [CallerFilePath] string file = "", [CallerMemberName] string member = "") =>
        Write(LogLevel.Warning, message, context, file, member);

    public static void LogWarningFormat(string format, params object?[] arguments) => Instance.global.Warning(EngineLog.Format(format, arguments));

    public static void LogError(object? message, object? context = null, [CallerFilePath] string file = "", [CallerMemberName] string member = "") =>
        Write(LogLevel.Error, message, context, file, member);

    public static void LogErrorFormat(string format, params object?[] arguments) => Instance.global.Error(EngineLog.Format(format, arguments));

    public static void LogCritical(object? message, object? context = null, [CallerFilePath] string file = "", [CallerMemberName] string member = "") =>
        Write(LogLevel.Critical, message, context, file, member);

    public static void LogCriticalFormat(string format, params object?[] arguments) => Instance.global.Critical(EngineLog.Format(format, arguments));

    public static void LogException(Exception exception) => Instance.global.Exception(exception);

    void ILogHandler.LogFormat(LogType type, object? context, string format, params object?[] arguments) =>
        global.Log(LogMapper.FromEngineLogType(type), EngineLog.Format(format, arguments), context);

    void ILogHandler.LogException(Exception exception, object? context) => global.Exception(exception, context);

    internal static void Reset()
    {
        lock (Gate)
        {
            if (instance is null)
                return;
            EngineLog.Handler = instance.nativeHandler;
            CustomLoggerFactory.Reset();
            instance = null;
        }
    }

    static void Write(LogLevel level, object? message, object? context, string file, string member)
    {
        // The caller's name stays set until the whole chain has handled the line, as links look it
        // up through Callers while they run.
        using (Callers.Name(file, member))
            Instance.global.Log(level, message?.ToString() ?? "", context);
    }
}
