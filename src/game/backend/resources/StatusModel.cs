/*
 * Reads a status word as a yes or no: "ok" in any case gives true, another word false.
 */
namespace Game.Backend;

public sealed class StatusResponseDto
{
    public string? Status { get; init; }
}

/// <summary>The answer of calls that only say whether it worked.</summary>
public sealed class StatusModel
{
    public StatusModel(bool success) => IsOk = success;

    public StatusModel(StatusResponseDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("status response dto is null");
        else if (dto.Status is null)
            Debug.LogWarning("status response status is null");
        else
            IsOk = dto.Status.Equals("ok", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Stays false after a missing answer or word, which also logs a warning.
    /// </summary>
    public bool IsOk { get; }
}
