using Newtonsoft.Json;

namespace Game.Profile;

public sealed class SupportTicketRequestDto
{
    /// <summary>The same for every try to send one form: the back end then writes one ticket.</summary>
    [JsonProperty("requestId")]
    public string? RequestId { get; init; }

    [JsonProperty("type")]
    public string? Type { get; init; }

    [JsonProperty("message")]
    public string? Message { get; init; }

    [JsonProperty("email")]
    public string? Email { get; init; }
}

public sealed class SupportTicketResponseDto
{
    [JsonProperty("ticketId")]
    public string? TicketId { get; init; }
}

public sealed class SupportTicketModel
{
    public SupportTicketModel(SupportTicketResponseDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("SupportTicketModel: Dto is null");
        TicketId = dto?.TicketId ?? "";
    }

    public string TicketId { get; }
}
