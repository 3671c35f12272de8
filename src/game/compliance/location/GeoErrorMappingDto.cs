using Newtonsoft.Json;

namespace Game.Compliance;

/// <summary>Which of the back end's codes stands for which error of the location SDK.</summary>
public sealed class GeoErrorMappingDto
{
    [JsonProperty("mappings")]
    public List<GeoErrorMappingItemDto>? AllItems { get; init; }
}

public sealed class GeoErrorMappingItemDto
{
    [JsonProperty("sdkCode", Required = Required.Always)]
    public int SdkCode { get; init; }

    [JsonProperty("businessErrorCode", Required = Required.Always)]
    public int BusinessErrorCode { get; init; }
}
