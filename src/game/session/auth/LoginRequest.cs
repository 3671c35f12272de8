using Newtonsoft.Json;

namespace Game.Session;

/// <summary>Names the player to the back end by the identity service's word for him.</summary>
public sealed record LoginRequest(
    string Provider,
    string Token,
    string UserId,
    [property: JsonProperty("attribution", NullValueHandling = NullValueHandling.Ignore)] MarketingAttributionRequestDto? Attribution);
