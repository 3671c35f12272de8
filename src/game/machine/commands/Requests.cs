using Newtonsoft.Json;

namespace Game.JentriControls;

/// <summary>"machine:control" as it is sent.</summary>
public sealed record MoveRequestDto([property: JsonProperty("type")] string Type, [property: JsonProperty("payload")] MovePayloadDto Payload);

public sealed record MovePayloadDto([property: JsonProperty("controlKey")] string ControlKey);
