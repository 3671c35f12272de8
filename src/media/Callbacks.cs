using System.Collections.Concurrent;

namespace Media;

/// <summary>Native code holds a number instead of an object: a late callback then finds nothing, never freed memory.</summary>
static class Callbacks
{
    static readonly ConcurrentDictionary<nint, object> Targets = new();
    static long last;

    public static nint Add(object target)
    {
        var id = (nint)Interlocked.Increment(ref last);
        Targets[id] = target;
        return id;
    }

    public static void Remove(nint id) => Targets.TryRemove(id, out _);

    /// <summary>Runs the action on the target if it still stands. No exception may cross into native code.</summary>
    public static void Run<T>(nint id, Action<T> action) where T : class
    {
        if (!Targets.TryGetValue(id, out var target))
            return;
        try
        {
            action((T)target);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine("A video callback failed: " + e);
        }
    }
}
