using System.Text.RegularExpressions;

namespace Engine;

/// <summary>The engine's log: every line goes through a handler that the app may replace; the first one writes to standard output.</summary>
public static partial class EngineLog
{
    static readonly string StackMark = $"{Environment.NewLine}Stack trace:{Environment.NewLine}";
    static readonly bool[] StackWanted = [true, true, true, true, true];

    public static ILogHandler Handler { get; set; } = new ConsoleHandler();

    /// <summary>Message, stack trace and type of each line that reached the output, on the thread that wrote it.</summary>
    public static event Action<string, string, LogType>? Received;

    public static void CaptureStack(LogType type, bool on) => StackWanted[(int)type] = on;

    public static void Write(LogType type, string message, object? context = null) =>
        Handler.LogFormat(type, context, "{0}", message);

    public static void Write(Exception exception, object? context = null) => Handler.LogException(exception, context);

    /// <summary>Fills in a composite format; one that does not fit its arguments is answered as it stands, so that logging never fails.</summary>
    public static string Format(string format, params object?[] arguments)
    {
        try
        {
            return string.Format(format, arguments);
        }
        catch (FormatException)
        {
            return format;
        }
    }

    /// <summary>The marks that colour a line where it is shown by somebody who knows them.</summary>
    public static string WithoutColors(string message) => ColorTag.Replace(message, "");

    [GeneratedRegex("</?color[^>]*>")]
    static partial Regex ColorTag { get; }

    sealed class ConsoleHandler : ILogHandler
    {
        public void LogFormat(LogType type, object? context, string format, params object?[] arguments) =>
            Output(type, Format(format, arguments), StackWanted[(int)type] ? Environment.StackTrace : "", context);

        public void LogException(Exception exception, object? context) =>
            Output(LogType.Exception, Describe(exception),
                StackWanted[(int)LogType.Exception] ? exception.StackTrace ?? "" : "", context);

        // The last cause says what happened; those around it, where.
        static string Describe(Exception exception) =>
            $"{exception.GetType().Name}: {exception.Message}" + (exception.InnerException is { } cause ? $" <- {Describe(cause)}" : "");

        static void Output(LogType type, string message, string stack, object? context)
        {
            var place = context is null ? "" : $" [{context}]";
            var trace = stack.Length == 0 || type == LogType.Log ? "" : Environment.NewLine + stack;
            // Only of errors does a reader want to know how the app came to them; those who listen get it of every line.
            var end = type is LogType.Log or LogType.Warning ? message.IndexOf(StackMark, StringComparison.Ordinal) : -1;
            var shown = WithoutColors(end < 0 ? message : message[..end]);
            // Lines of the app begin with their own level.
            var level = type == LogType.Log || shown.StartsWith(type.ToString(), StringComparison.Ordinal) ? "" : $" {type}";
            Console.WriteLine($"{DateTime.Now:HH:mm:ss.fff}{level}{place} {shown}{trace}");
            try
            {
                Received?.Invoke(message, stack, type);
            }
            catch (Exception failure)
            {
                Console.WriteLine($"A listener of the log failed: {failure}");
            }
        }
    }
}
