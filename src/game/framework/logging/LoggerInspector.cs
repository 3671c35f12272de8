/*
 * Walks a chain inwards through CustomLogger.Inner to find a link by type, so that it can be
 * tested for or switched on and off.
 */
namespace FenloLib.CustomLogger;

/// <summary>Finds the links of a chain by their type, the outermost first.</summary>
public static class LoggerInspector
{
    public static T? GetDecorator<T>(ICustomLogger? logger) where T : class, ICustomLogger => logger switch
    {
        // Tested before descending, so a link that is itself a T wins over those inside it.
        // RootLogger has no Inner, so a search that reaches it without a match gives null.
        T found => found,
        CustomLogger link => GetDecorator<T>(link.Inner),
        _ => null,
    };

    public static bool IsDecoratedBy<T>(ICustomLogger logger) where T : class, ICustomLogger => GetDecorator<T>(logger) is not null;

    /// <summary>
    /// Affects the outermost T alone; a second one further in keeps its state.
    /// </summary>
    public static void EnableDecorator<T>(ICustomLogger logger) where T : class, ICustomLogger => Required<T>(logger).Enabled = true;

    public static void DisableDecorator<T>(ICustomLogger logger) where T : class, ICustomLogger => Required<T>(logger).Enabled = false;

    static T Required<T>(ICustomLogger logger) where T : class, ICustomLogger =>
        GetDecorator<T>(logger) ?? throw new InvalidOperationException($"{logger.Name} is not decorated by {typeof(T).Name}");
}
