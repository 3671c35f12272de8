using System.Collections.Concurrent;

namespace Game.Tools;

/// <summary>The log on the screen. A small counter floats over the game, comes by itself with an error, and opens the list.</summary>
public sealed partial class DebugConsole : Component
{
    const int KeptLines = 300;

    static readonly ConcurrentQueue<ConsoleLine> arrivals = [];

    readonly HashSet<string> suppressedLogs = [];
    int logs, warnings, errors;

    /// <summary>Keeps every line from now on; they come on any thread.</summary>
    public static void Collect()
    {
        EngineLog.Received -= Receive;
        EngineLog.Received += Receive;
    }

    /// <summary>Errors like this one bring the console up, or no longer do.</summary>
    public void Suppress(ConsoleLine line, bool on) => _ = on ? suppressedLogs.Add(line.Text) : suppressedLogs.Remove(line.Text);

    public bool IsSuppressed(ConsoleLine line) => suppressedLogs.Contains(line.Text);

    protected override void OnCreate()
    {
        Collect();
        this.Listen<ShowConsole>(_ => ShowIfHidden());
    }

    protected override void OnFrame()
    {
        if (arrivals.IsEmpty)
            return;
        while (arrivals.TryDequeue(out var line))
        {
            _ = line.IsError ? errors++ : line.Type == LogType.Warning ? warnings++ : logs++;
            Add(line);
            if (line.IsError && !IsSuppressed(line) && AppDeclinationManager.AppDeclination.ActiveEnvironment is not (BackEndUrls.Stage or BackEndUrls.Production))
                ShowIfHidden();
        }

        ShowCounters();
    }

    static void Receive(string message, string stackTrace, LogType type) => arrivals.Enqueue(new(DateTime.Now, type, EngineLog.WithoutColors(message), stackTrace));

    void ShowIfHidden()
    {
        if (!window.IsActive)
            popup.Object.IsActive = true;
    }

    void ShowWindow(bool isOpen) => (window.IsActive, popup.Object.IsActive) = (isOpen, !isOpen);

    void ClearLogs()
    {
        foreach (var item in items.Transform.Children.ToArray())
            item.Object.Destroy();
        (logs, warnings, errors) = (0, 0, 0);
        ShowCounters();
    }

    void CopyAllLogs()
    {
        var texts = items.AllInChildren<DebugConsoleItem>().Reverse().Select(item => item.Line.Text.TrimEnd());
        if (string.Join('\n', texts) is { Length: > 0 } all)
            Application.Clipboard = all;
    }

    // More than the list keeps, but for the lines that the output leaves out as well.
    static void Save() => LoggerInspector.GetDecorator<CollectingLogger>(CustomLoggerFactory.GetLogger(Debug.Name))?.Save().Forget();
}
