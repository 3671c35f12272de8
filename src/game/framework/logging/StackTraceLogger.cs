using System.Diagnostics;
using System.Text;
using Engine;

namespace FenloLib.CustomLogger;

/// <summary>Adds to each line the calls that led to it, without those of the logging itself.</summary>
public sealed class StackTraceLogger(ICustomLogger inner) : CustomLogger(inner)
{
    public override void Log(LogLevel level, string message, object? context = null) =>
        Inner.Log(level, Enabled ? WithStackTrace(message) : message, context);

    static string WithStackTrace(string message)
    {
        var text = new StringBuilder(message, message.Length + 256).AppendLine().AppendLine("Stack trace:");
        foreach (var frame in new StackTrace(1).GetFrames())
        {
            var method = frame.GetMethod();
            if (method?.DeclaringType is { } type && type != typeof(global::Debug) && type != typeof(EngineLog)
                && type.Namespace != typeof(StackTraceLogger).Namespace)
                text.AppendLine($"  at {type.Name}.{method.Name}");
        }
        return text.ToString();
    }
}
