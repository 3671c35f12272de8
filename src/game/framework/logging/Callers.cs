using System.Diagnostics;
using System.Reflection;

namespace FenloLib.CustomLogger;

/// <summary>Who has written a line of the log.</summary>
static class Callers
{
    [ThreadStatic]
    static (string File, string Member)? named;

    /// <summary>Type and method, as they are named in the code.</summary>
    public static string Innermost => named is { } caller
        ? $"{Path.GetFileName(caller.File.AsSpan()).ToString().Split('.')[0]}.{caller.Member}"
        : Find().FirstOrDefault("Unknown.Unknown");

    /// <summary>Saves the search for it, which takes longer than everything else that happens to a line.</summary>
    public static Naming Name(string file, string member)
    {
        var before = named;
        named = (file, member);
        return new Naming(before);
    }

    /// <summary>The app's methods that led to the line, the innermost first.</summary>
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

    public readonly ref struct Naming((string, string)? before)
    {
        public void Dispose() => named = before;
    }
}
