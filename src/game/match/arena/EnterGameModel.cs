using Newtonsoft.Json;

namespace Game.MainMenu.Arena;

public sealed class EnterGameRequestDto
{
    [JsonProperty("gameConfigId")]
    public string? GameConfigId { get; init; }

    [JsonProperty("stake")]
    public int Stake { get; init; }

    [JsonProperty("updatedAt")]
    public string? UpdatedAt { get; init; }
}

public sealed class EnterGameResponseDto
{
    [JsonProperty("queueId")]
    public string? QueueId { get; init; }
}

/// <summary>The place in a queue that an entry has bought.</summary>
public sealed class EnterGameModel
{
    public EnterGameModel(EnterGameResponseDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("enter game response dto is null");
        else if (dto.QueueId is null)
            Debug.LogWarning("enter game model queue id is null");
        QueueId = dto?.QueueId;
    }

    public string? QueueId { get; }
}
