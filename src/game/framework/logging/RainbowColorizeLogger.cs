namespace FenloLib.CustomLogger;

/// <summary>Gives every character of an Info line the next colour of the rainbow.</summary>
public sealed class RainbowColorizeLogger(ICustomLogger inner) : CustomLogger(inner)
{
    public static readonly IReadOnlyList<string> Colors = ["FF0000", "FF7F00", "FFFF00", "00FF00", "0000FF", "4B0082", "9400D3"];

    public override void Log(LogLevel level, string message, object? context = null)
    {
        if (level == LogLevel.Info && IsSeen(level))
            message = string.Concat(message.Select((unit, i) => $"<color=#{Colors[i % Colors.Count]}>{unit}</color>"));
        Inner.Log(level, message, context);
    }
}
