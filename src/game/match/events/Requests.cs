namespace Game.Match;

// What the app sends.

public sealed record QueuePayloadDto(string QueueId);

public sealed record BoosterUsePayloadDto(string Code);

/// <summary>The back end's answer to most of what the app sends. Only an error text makes it a refusal.</summary>
public sealed record MachineOkResponseDto(bool Ok, string? Error)
{
    public bool HasError => !string.IsNullOrEmpty(Error);
}
