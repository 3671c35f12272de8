namespace Game.Platform;

/// <summary>Reports exceptions, with the last log lines and some keys about the app's state. Usable from any thread and before the services are up.</summary>
public sealed class HostedCrashReports
{
    const int KeptLines = 64;
    static readonly TimeSpan LastWords = TimeSpan.FromSeconds(1);

    readonly Lock gate = new();
    readonly Queue<string> lines = new(KeptLines);
    readonly Dictionary<string, string> keys = [];
    readonly HostedQueue<Report> queue = new(SendAsync);

    static HostedCrashReports() =>
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => Instance.SendLast(crash.ExceptionObject as Exception);

    public static HostedCrashReports Instance { get; internal set; } = new();

    public void AddLine(string line)
    {
        lock (gate)
        {
            if (lines.Count == KeptLines)
                lines.Dequeue();
            lines.Enqueue(line);
        }
    }

    public void LogException(Exception exception) => Send(exception);

    public void SetCustomKey(string key, string value)
    {
        lock (gate)
            keys[key] = value;
        Send(null);
    }

    internal void Initialize() => queue.Start();

    /// <summary>Sends what must be said before the program ends, and waits a moment for it.</summary>
    internal void SendLast(Exception? exception)
    {
        try
        {
            Task.Run(() => SendAsync([Create(exception)])).Wait(LastWords);
        }
        catch (AggregateException)
        {
            // Nobody is left to be told.
        }
    }

    static async Task SendAsync(IReadOnlyList<Report> reports)
    {
        foreach (var report in reports)
            await HostedConnection.CallAsync(HttpMethod.Post, "crash", report);
    }

    void Send(Exception? exception)
    {
        var report = Create(exception);
        Loop.Post(() => queue.Add(report));
    }

    Report Create(Exception? exception)
    {
        var installation = Installation.Id;
        lock (gate)
            return new Report(installation, exception is null ? [] : [.. lines], exception?.ToString(), new(keys));
    }

    sealed record Report(Guid UserId, string[] Lines, string? Exception, Dictionary<string, string> Keys);
}
