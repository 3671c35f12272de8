using Practice.Rules;

namespace Practice.Control;

/// <summary>Set as a message and its minutes; the end is reckoned from the moment it was set.</summary>
public sealed record Maintenance(string Message, int Minutes)
{
    public DateTimeOffset? ExpectedEndAt { get; init; }

    public void Refuse() => throw new Refusal(2800, Message, new { Message, ExpectedEndAt });
}
