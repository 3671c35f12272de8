using System.Text.Json;

namespace Practice.Control;

/// <summary>Something that goes wrong on purpose: on a call ("GET /api/games", "*" for one segment) or on a socket event.</summary>
public sealed record Fault(string On)
{
    int happened;

    public int Times { get; init; }
    public string? Player { get; init; }
    public int? Status { get; init; }
    public int? Code { get; init; }
    public JsonElement? Details { get; init; }
    public int DelayMs { get; init; }
    public bool Hang { get; init; }
    public bool Drop { get; init; }
    public string? Body { get; init; }

    public bool Concerns(string what, Func<string?> player) => Matches(what) && (Player is null || Player == player());

    /// <summary>False once it has happened as often as it should.</summary>
    public bool Happens() => Times == 0 || Interlocked.Increment(ref happened) <= Times;

    bool Matches(string what)
    {
        var pattern = On.Split('/');
        var parts = what.Split('/');
        return pattern.Length == parts.Length && pattern.Zip(parts).All(pair => pair.First == "*" || pair.First == pair.Second);
    }
}
