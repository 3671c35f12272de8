/*
 * Sends lines through the static Debug, EngineLog and CustomLoggerFactory and compares what
 * arrives at a RecordingLog, which stands in for the engine's handler. Tests wrap decorators
 * around the logger to see how each changes a line or, with Watcher, which levels pass.
 * RecordingLog calls Debug.Reset when it is made and when it is disposed, which keeps the
 * decorators of one test out of the next.
 */
using Xunit;

namespace Game.Tests.Framework;

public sealed class LoggingTests : IDisposable
{
    readonly RecordingLog output = new();

    public void Dispose() => output.Dispose();

    [Fact]
    public void Lines_of_the_app_and_of_the_engine_take_the_same_way_out()
    {
        var seen = new List<LogLevel>();
        Debug.AddGlobalDecorator(inner => new Watcher(inner, seen));

        Debug.Log(null);
        Debug.LogInfo("info");
        Debug.LogCritical("critical");
        Debug.LogWarningFormat("{0} of {1}", 1, 2);
        // A lone brace is no valid format. The text must come out as it stands instead of throwing
        // at the one who logs.
        Debug.LogErrorFormat("{0} {", 1);
        Debug.LogException(new InvalidOperationException("broken"));
        // The same holds for engine lines: {0} has no argument here and stays in the text.
        EngineLog.Write(LogType.Assert, "engine {0}");
        EngineLog.Write(LogType.Exception, "engine");

        Assert.Equal(
        [
            (LogType.Log, ""), (LogType.Log, "info"), (LogType.Error, "critical"), (LogType.Warning, "1 of 2"), (LogType.Error, "{0} {"),
            (LogType.Exception, "broken"), (LogType.Error, "engine {0}"), (LogType.Error, "engine"),
        ], output.Lines);
        // Seven levels for eight lines, since the exception "broken" does not pass through Log.
        // The engine's Assert arrives as Error and its Exception as Critical, and both leave as
        // LogType.Error.
        Assert.Equal([LogLevel.Debug, LogLevel.Info, LogLevel.Critical, LogLevel.Warning, LogLevel.Error, LogLevel.Error, LogLevel.Critical], seen);
    }

    [Fact]
    public void The_minimum_level_holds_back_lines_but_never_exceptions()
    {
        Debug.Init();
        // One above the highest level used here, so that even Critical is held back. The exception
        // gets out all the same.
        CustomLoggerFactory.ChangeLogLevelForLogger(Debug.Name, LogLevel.Exception + 1);
        Debug.LogCritical("dropped");
        Debug.LogException(new InvalidOperationException("kept"));
        CustomLoggerFactory.ChangeLogLevelForLogger(Debug.Name, LogLevel.Warning);
        Debug.LogInfo("dropped");
        Debug.LogWarning("kept too");

        Assert.Equal([(LogType.Exception, "kept"), (LogType.Warning, "kept too")], output.Lines);
    }

    [Fact]
    public void Colours_follow_the_level_and_Info_gets_a_rainbow()
    {
        // The decorator named last is the outermost and sees a line first. Info "ab" is therefore
        // coloured letter by letter and then enclosed in the white of its level, while a warning
        // passes the rainbow untouched and gets only its yellow.
        var logger = CustomLoggerFactory.CreateCustomLogger("colours", 0, inner => new ColorizeLogger(inner), inner => new RainbowColorizeLogger(inner));
        logger.Warning("ab");
        logger.Info("ab");

        Assert.Equal(
        [
            (LogType.Warning, "<color=#FFFF00>ab</color>"),
            (LogType.Log, "<color=#FFFFFF><color=#FF0000>a</color><color=#FF7F00>b</color></color>"),
        ], output.Lines);
    }

    [Fact]
    public void The_caller_is_named_as_it_stands_in_the_code()
    {
        Debug.AddGlobalDecorator(inner => new StructuredLogger(inner));
        Debug.LogInfo("plain");
        // On the stack a lambda and an async method bear other names than in the code. The logger
        // has to lead them back to the method they are written in.
        new Action(() => Debug.LogWarning("lambda"))();
        var asynchronous = Task.Run(Asynchronous);
        // The async line must be out before the lines are compared. Waiting without await keeps
        // this test an ordinary method.
        SpinWait.SpinUntil(() => asynchronous.IsCompleted);

        const string type = nameof(LoggingTests), method = nameof(The_caller_is_named_as_it_stands_in_the_code);
        Assert.Equal(
        [
            $"Info | Global | {type}.{method} | plain",
            $"Warning | Global | {type}.{method} | lambda",
            $"Debug | Global | {type}.{nameof(Asynchronous)} | async",
        ], output.Lines.Select(line => line.Message));
    }

    [Fact]
    public void A_stack_trace_begins_at_the_caller()
    {
        Debug.AddGlobalDecorator(inner => new StackTraceLogger(inner));
        Debug.LogInfo("x");

        var lines = output.Lines.Single().Message.Split(Environment.NewLine);
        // Only the first three lines are fixed, as the frames further down belong to the test
        // runner. The logger's own frames must not come before the caller.
        Assert.Equal(["x", "Stack trace:", $"  at {nameof(LoggingTests)}.{nameof(A_stack_trace_begins_at_the_caller)}"], lines[..3]);
    }

    [Fact]
    public void A_name_is_taken_once_and_unknown_names_are_refused()
    {
        var logger = CustomLoggerFactory.CreateCustomLogger("one", LogLevel.Error);
        // Asks for another level, so the last assert also shows that the refused call left the
        // Error of the first logger alone.
        var taken = Assert.Throws<InvalidOperationException>(() => CustomLoggerFactory.CreateCustomLogger("one", LogLevel.Debug));
        var unknown = Assert.Throws<NullReferenceException>(() => CustomLoggerFactory.GetLogger("two"));

        Assert.Equal("Logger one already exists. Make one with different name or use GetLogger", taken.Message);
        Assert.Equal("Logger two not found", unknown.Message);
        Assert.Same(logger, CustomLoggerFactory.GetLogger("one"));
        Assert.Equal(LogLevel.Error, CustomLoggerFactory.GetLogLevelForLogger("one"));
    }

    static async Task Asynchronous()
    {
        // After the yield the method goes on as a continuation, without the test method above it
        // on the stack.
        await Task.Yield();
        Debug.Log("async");
    }

    /// <summary>
    /// Overrides Log alone and notes the level before handing the line on, so the output stays the
    /// same with or without it.
    /// </summary>
    sealed class Watcher(ICustomLogger inner, List<LogLevel> seen) : CustomLogger(inner)
    {
        public override void Log(LogLevel level, string message, object? context = null)
        {
            seen.Add(level);
            base.Log(level, message, context);
        }
    }
}
