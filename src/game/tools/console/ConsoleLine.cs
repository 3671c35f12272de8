namespace Game.Tools;

/// <summary>A line of the log as the console shows it.</summary>
public sealed record ConsoleLine(DateTime Time, LogType Type, string Message, string StackTrace)
{
    /// <summary>Two lines of the same text are the same trouble.</summary>
    public string Text { get; } = $"{Message}\n{StackTrace}";

    public bool IsError => Type is LogType.Error or LogType.Assert or LogType.Exception;
}
