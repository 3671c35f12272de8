using System.Diagnostics;
using System.Reflection;
using Engine;

namespace FenloLib.CustomLogger;

/// <summary>The app's methods that led to a line of the log, the innermost first, as they are named in the code.</summary>
static class Callers
{
    public static IEnumerable<string> Find() =>
        new StackTrace().GetFrames().Select(frame => frame.GetMethod()).Where(IsOfTheApp).Select(method => NameOf(method!));

    // Neither the logging itself nor what the framework does to get from one method to the next.
    static bool IsOfTheApp(MethodBase? method) => method?.DeclaringType is { } type
        && type != typeof(EngineLog) && type != typeof(Debug) && type.Namespace != typeof(Callers).Namespace
        && type.Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) != true;

    static string NameOf(MethodBase method)
    {
        var type = method.DeclaringType!;
        var name = method.Name;
        if (name == "MoveNext" && IsGenerated(type.Name))
            name = type.Name;
        // The compiler names what it makes from a method "<Method>...", from a function in an async method "<<Method>...>...".
        while (IsGenerated(name))
            name = name[1..name.LastIndexOf('>')];
        while (IsGenerated(type.Name) && type.DeclaringType is { } outer)
            type = outer;
        return $"{type.Name}.{name}";
    }

    static bool IsGenerated(string name) => name.StartsWith('<');
}
