using System.Collections.Concurrent;

namespace FenloLib.CustomLogger;

/// <summary>The lowest level that each logger lets through; 0 for a name without an entry, which lets everything through.</summary>
public sealed class LogConfig
{
    readonly ConcurrentDictionary<string, LogLevel> levels = new();

    public void SetLevelForLogger(string name, LogLevel minimum) => levels[name] = minimum;

    public LogLevel GetLevelForLogger(string name) => levels.GetValueOrDefault(name);

    public void RemoveLevelForLogger(string name) => levels.TryRemove(name, out _);
}
