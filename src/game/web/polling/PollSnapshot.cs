namespace Game.Web;

/// <summary>The answer of one poll. The value counts only when it is final.</summary>
public readonly record struct PollSnapshot<TTerminal>(bool IsTerminal, TTerminal Value, string? Message)
    where TTerminal : struct
{
    /// <summary>Not over yet: ask again.</summary>
    public static PollSnapshot<TTerminal> Continue() => default;

    public static PollSnapshot<TTerminal> Reached(TTerminal value, string? message) => new(true, value, message);
}
