using Newtonsoft.Json;

namespace Game.Backend;

/// <summary>One page of a long list. Pages are numbered from 1.</summary>
public sealed class PageResponseDto<T>
{
    [JsonProperty("items")]
    public List<T?>? Items { get; init; }

    [JsonProperty("total")]
    public int Total { get; init; }
}
