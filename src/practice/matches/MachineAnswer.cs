using System.Text.Json.Serialization;

namespace Practice.Matches;

/// <summary>What the app hears after a command. Only the error counts: without one the command went through.</summary>
public sealed record MachineAnswer(bool Ok, [property: JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] string? Error = null)
{
    public static readonly MachineAnswer Fine = new(true);

    public static MachineAnswer Refused(string error) => new(false, error);
}
