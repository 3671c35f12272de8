using System.Diagnostics;
using Engine;

namespace FenloLib.CustomLogger;

/// <summary>Puts level, logger, calling type and method in front of each line.</summary>
public sealed class StructuredLogger(ICustomLogger inner) : CustomLogger(inner)
{
    public override void Log(LogLevel level, string message, object? context = null)
    {
        if (Enabled)
        {
            var (type, method) = Resolve();
            message = $"{level} | {Name} | {type}.{method} | {message}";
        }
        Inner.Log(level, message, context);
    }

    static (string Type, string Method) Resolve()
    {
        foreach (var frame in new StackTrace().GetFrames())
        {
            var method = frame.GetMethod();
            var type = method?.DeclaringType;
            if (type is null || type == typeof(EngineLog) || type == typeof(global::Debug) || type.IsAssignableTo(typeof(ICustomLogger)))
                continue;
            var name = method!.Name;
            if (name == "MoveNext" && IsGenerated(type.Name))
                name = type.Name;
            // The compiler names what it makes from a method "<Method>...", from a function in an async method "<<Method>...>...".
            while (IsGenerated(name))
                name = name[1..name.LastIndexOf('>')];
            while (IsGenerated(type.Name) && type.DeclaringType is { } outer)
                type = outer;
            return (type.Name, name);
        }
        return ("Unknown", "Unknown");
    }

    static bool IsGenerated(string name) => name.StartsWith('<');
}
