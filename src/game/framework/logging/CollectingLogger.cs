using System.Text;

namespace FenloLib.CustomLogger;

/// <summary>Keeps the newest lines of every level, to be exported as a text file.</summary>
public sealed class CollectingLogger(ICustomLogger inner, int maxEntries) : CustomLogger(inner)
{
    readonly Queue<CollectorEntry> ring = new(maxEntries);

    /// <summary>Oldest first.</summary>
    public IReadOnlyList<CollectorEntry> Entries
    {
        get
        {
            lock (ring)
                return [.. ring];
        }
    }

    public override void Log(LogLevel level, string message, object? context = null)
    {
        Add(level, message);
        Inner.Log(level, message, context);
    }

    public override void Exception(Exception exception, object? context = null)
    {
        Add(LogLevel.Exception, exception.Message);
        Inner.Exception(exception, context);
    }

    /// <summary>The kept lines that the logger's minimum level lets through at the moment.</summary>
    public string BuildLogText()
    {
        var minimum = CustomLoggerFactory.GetLogLevelForLogger(Name);
        var text = new StringBuilder();
        foreach (var entry in Entries.Where(entry => entry.LogType >= minimum))
            text.AppendLine(entry.FinalMessage);
        return text.ToString();
    }

    /// <summary>Writes the lines into a file of the app's data folder and answers its path.</summary>
    public async Task<string> SaveToFileAsync()
    {
        var app = AppDeclinationManager.AppDeclination.AppName;
        var path = Path.Combine(Application.DataFolder, FormattableString.Invariant($"{app}.{Name}.{AppVersion.Get()}-{DateTime.Now:dd-MM-yyyy--HH-mm-ss}.txt"));
        await File.WriteAllTextAsync(path, BuildLogText());
        return path;
    }

    /// <summary>Exports the lines and lets the player save or share the file.</summary>
    public async Task Save()
    {
        string path;
        using (LoadingScreen.Show())
            path = await SaveToFileAsync();
        await FileExporter.ExportAsync(path);
    }

    void Add(LogLevel level, string message)
    {
        if (!Enabled)
            return;
        lock (ring)
        {
            if (ring.Count == maxEntries)
                ring.Dequeue();
            ring.Enqueue(new CollectorEntry(DateTime.UtcNow, level, Name, message));
        }
    }
}
