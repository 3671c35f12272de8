/*
 * Carries the first nickname to the back end and reads the answer: only the status "Ok", in upper
 * or lower case, counts as accepted.
 */
namespace Game.Session;

public sealed record UsernameChangeRequestDto(string Nickname);

public sealed class UsernameChangeResponseDto
{
    public string? Status { get; init; }
}

/// <summary>Whether the back end took the first nickname.</summary>
public sealed class UniqueUsernameModel
{
    public UniqueUsernameModel(bool hasUniqueUsername) => HasUniqueUsername = hasUniqueUsername;

    public UniqueUsernameModel(UsernameChangeResponseDto? dto)
    {
        // A missing answer is logged and counts as refused.
        if (dto is null)
            Debug.LogWarning("UniqueUsernameModel: dto is null");
        HasUniqueUsername = "Ok".Equals(dto?.Status, StringComparison.OrdinalIgnoreCase);
    }

    public bool HasUniqueUsername { get; }
}
