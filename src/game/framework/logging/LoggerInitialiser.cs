namespace Game.GameLogger;

/// <summary>Sets the app's log up, and keeps its minimum level as remotely configured.</summary>
public static class LoggerInitialiser
{
    const string RcKey = "global_logger_level";
    const int KeptLines = 1024;

    /// <summary>The last one added is outermost: ring and crash reports get every line, the output only those that pass the level.</summary>
    public static void Init()
    {
        Debug.AddGlobalDecorator(inner => new StackTraceLogger(inner));
        Debug.AddGlobalDecorator(inner => new ColorizeLogger(inner));
        Debug.AddGlobalDecorator(inner => new RainbowColorizeLogger(inner));
        Debug.AddGlobalDecorator(inner => new CrashReportLogger(inner));
        Debug.AddGlobalDecorator(inner => new StructuredLogger(inner));
        Debug.AddGlobalDecorator(inner => new CollectingLogger(inner, KeptLines));
        Debug.LogInfo("Custom debug handler initialised");
    }

    public static void BeforeSceneLoad()
    {
        HostedRemoteConfig.Instance.OnConfigFetched -= CheckForUpdates;
        HostedRemoteConfig.Instance.OnConfigFetched += CheckForUpdates;
        // The app's own value holds at once: what is sent and answered is only for those who ask for it.
        if (HostedRemoteConfig.Instance[RcKey] is { } own && int.TryParse(own.Text, out var level))
            CustomLoggerFactory.ChangeLogLevelForLogger(Debug.Name, (LogLevel)level);
        CheckForUpdates();
    }

    static void CheckForUpdates() => CheckForUpdatesAsync().Forget();

    static async Task CheckForUpdatesAsync()
    {
        try
        {
            CustomLoggerFactory.ChangeLogLevelForLogger(Debug.Name, (LogLevel)await HostedRemoteConfig.Instance.GetLongAsync(RcKey));
        }
        catch (Exception failure)
        {
            Debug.LogWarningFormat("Failed to update global logger level from RC. {0}", failure);
        }
    }
}
