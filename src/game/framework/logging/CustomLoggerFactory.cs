using System.Collections.Concurrent;

namespace FenloLib.CustomLogger;

/// <summary>The loggers of the process by name, each registered as the outermost link of its chain.</summary>
public static class CustomLoggerFactory
{
    static readonly ConcurrentDictionary<string, ICustomLogger> Loggers = new();
    static readonly LogConfig Config = new();
    static ILogHandler? nativeHandler;

    public static IReadOnlyDictionary<string, ICustomLogger> ActiveLoggers => Loggers;

    /// <summary>Sets the handler that new root loggers write to; the first one stays.</summary>
    public static void SetNativeLogger(ILogHandler? handler) => nativeHandler ??= handler;

    /// <summary>Makes and registers a logger; the first decorator listed wraps the root, a level filter goes around the last.</summary>
    public static ICustomLogger CreateCustomLogger(string name, LogLevel minimum, params IEnumerable<Func<ICustomLogger, ICustomLogger>> decorators)
    {
        if (Loggers.ContainsKey(name))
            throw new InvalidOperationException($"Logger {name} already exists. Make one with different name or use GetLogger");
        Config.SetLevelForLogger(name, minimum);
        ICustomLogger logger = new RootLogger(name, nativeHandler);
        foreach (var decorate in decorators)
            logger = decorate(logger);
        return Loggers[name] = new FilteredLogger(logger, Config);
    }

    public static ICustomLogger GetLogger(string name) =>
        Loggers.TryGetValue(name, out var logger) ? logger : throw new NullReferenceException($"Logger {name} not found");

    public static ICustomLogger Decorate(string name, Func<ICustomLogger, ICustomLogger> decorator) =>
        Loggers[name] = decorator(GetLogger(name));

    public static void ChangeLogLevelForLogger(string name, LogLevel minimum) => Config.SetLevelForLogger(name, minimum);

    public static LogLevel GetLogLevelForLogger(string name) => Config.GetLevelForLogger(name);

    internal static void Reset()
    {
        foreach (var name in Loggers.Keys)
            Config.RemoveLevelForLogger(name);
        Loggers.Clear();
        nativeHandler = null;
    }
}
