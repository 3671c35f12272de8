namespace Game.JentriControls;

/// <summary>"machine:control" as it is sent.</summary>
public sealed record MoveRequestDto(string Type, MovePayloadDto Payload);

public sealed record MovePayloadDto(string ControlKey);
