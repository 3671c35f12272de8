/*
 * Wraps each message in a colour tag chosen by its level and hands it to the inner logger;
 * messages that would not be seen pass on without a tag.
 */
namespace FenloLib.CustomLogger;

/// <summary>Gives a line the colour of its level.</summary>
public sealed class ColorizeLogger(ICustomLogger inner) : CustomLogger(inner)
{
    public override void Log(LogLevel level, string message, object? context = null) =>
        Inner.Log(level, IsSeen(level) ? $"<color=#{GetColor(level)}>{message}</color>" : message, context);

    static string GetColor(LogLevel level) => level switch
    {
        LogLevel.Warning => "FFFF00",
        LogLevel.Error => "FF0000",
        LogLevel.Critical or LogLevel.Exception => "FF3333",
        _ => "FFFFFF",
    };
}
