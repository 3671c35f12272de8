namespace Game.Profile;

public sealed class SupportTicketRequestDto
{
    /// <summary>The same for every try to send one form: the back end then writes one ticket.</summary>
    public string? RequestId { get; init; }

    public string? Type { get; init; }

    public string? Message { get; init; }

    public string? Email { get; init; }
}

public sealed class SupportTicketResponseDto
{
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
