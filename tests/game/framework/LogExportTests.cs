/*
 * Fills CollectingLogger, which keeps the newest log lines, and saves them as a file below
 * Application.DataFolder. A RecordingLog under the app's loggers shows what got through to the
 * engine. Loop, Mediator and PhoneDialog are static, so Dispose resets them, and it releases the
 * TemporaryData last.
 */
using Game.Tests.Platform;
using Xunit;

namespace Game.Tests.Framework;

public sealed class LogExportTests : IDisposable
{
    readonly TemporaryData data = new();
    readonly RecordingLog output = new();

    public LogExportTests() => Loop.Reset();

    public void Dispose()
    {
        Mediator.Reset();
        PhoneDialog.Reset();
        output.Dispose();
        Loop.Reset();
        data.Dispose();
    }

    [Fact]
    public void The_newest_lines_of_every_level_are_kept_whatever_the_output_shows()
    {
        LoggerInitialiser.Init();
        // The level limits what goes out, not what the ring takes in: Debug lines are still
        // collected.
        CustomLoggerFactory.ChangeLogLevelForLogger(Debug.Name, LogLevel.Error);
        // Drops whatever was written during Init, so that the counts below hold the test's own
        // lines.
        output.Clear();
        for (var i = 1; i <= 1025; i++)
            Debug.Log(i);
        Parallel.For(0, 10, i => Debug.LogError($"error {i}"));
        Debug.LogException(new InvalidOperationException("broken"));

        var ring = LoggerInspector.GetDecorator<CollectingLogger>(CustomLoggerFactory.GetLogger(Debug.Name))!;
        // 1025 numbers, 10 errors and 1 exception make 1036 lines. A ring of 1024 loses the oldest
        // 12, so the first one left is 13.
        Assert.Equal(1024, ring.Entries.Count);
        Assert.Matches(@"^\[\d\d:\d\d:\d\d\] \[Debug\] \[Global\]\n13$", ring.Entries[0].FinalMessage);
        Assert.Equal(11, output.Lines.Count);
        // Splitting gives one piece more than there are tags, hence the minus 1. The built text
        // has 11 entries, as many as the output, and not the 1024 of the ring.
        Assert.Equal(11, ring.BuildLogText().Split("[Global]").Length - 1);
        Assert.StartsWith("<color=#FF0000>Error | Global | LogExportTests.", output.Lines[0].Message);
    }

    [Fact]
    public void Many_threads_can_log_at_once()
    {
        var logger = new CollectingLogger(new RootLogger("Global", output), 10);
        Parallel.For(0, 100_000, _ => logger.Info("a line"));
        Assert.Equal(10, logger.Entries.Count);
    }

    [Fact]
    public void A_report_that_cannot_be_made_costs_neither_the_line_nor_the_one_who_logs()
    {
        Debug.AddGlobalDecorator(inner => new CrashReportLogger(inner));
        // Nobody can tell whose report it is.
        Directory.CreateDirectory(Path.Combine(Application.DataFolder, "phone.json"));
        // phone.json is a folder now, so opening it as a file fails while the report is made. The
        // call must still return, and the line must still come out.
        Debug.LogException(new InvalidOperationException("broken"));
        Assert.Contains((LogType.Exception, "broken"), output.Lines);
    }

    [Fact]
    public void The_log_can_be_saved_as_a_file()
    {
        PhoneSettings.Change(phone => phone.DownloadFolder = Path.Combine(Application.DataFolder, "Downloads"));
        var logger = new CollectingLogger(new RootLogger("Global", output), 10);
        logger.Info("a line");
        // The task is kept rather than awaited, because it needs the tap on "Save" and further
        // turns of the loop to complete.
        var saving = logger.Save();
        PracticePhone.Tap("Save");
        Loop.StepUntil(() => saving.IsCompleted);

        var file = Assert.Single(Directory.GetFiles(Path.Combine(Application.DataFolder, "Downloads")));
        Assert.Matches(@"^Jentri\.Global\.[\d.]+-\d\d-\d\d-\d{4}--\d\d-\d\d-\d\d\.txt$", Path.GetFileName(file));
        Assert.EndsWith("a line\n", File.ReadAllText(file));
    }

    [Fact]
    public void The_spinner_goes_when_the_file_cannot_be_written()
    {
        var spinner = new List<string>();
        Mediator.Subscribe<OpenLoadingScreen>(_ => spinner.Add("open"));
        Mediator.Subscribe<CloseLoadingScreen>(_ => spinner.Add("close"));
        var folder = Application.DataFolder;
        // This folder does not exist, so the write fails after the spinner has opened.
        Application.DataFolder = Path.Combine(folder, "missing");
        var saving = new CollectingLogger(new RootLogger("Global", output), 10).Save();
        Loop.StepUntil(() => saving.IsCompleted);
        // Put back before the asserts, so that a failing one does not leave the wrong folder set.
        Application.DataFolder = folder;

        Assert.IsType<DirectoryNotFoundException>(saving.Exception!.InnerException);
        Assert.Equal(["open", "close"], spinner);
    }
}
