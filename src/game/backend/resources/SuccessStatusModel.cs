/*
 * Carries the success flag of an answer; without a DTO it stays false and a warning is logged.
 */
namespace Game.Backend;

public sealed class SuccessStatusResponseDto
{
    public bool Success { get; init; }
}

public sealed class SuccessStatusModel
{
    public SuccessStatusModel(SuccessStatusResponseDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("SuccessStatusModel: Dto is null");
        else
            Success = dto.Success;
    }

    public bool Success { get; }
}
