/*
 * Carries an edited nickname, avatar and border to the back end and reads the answer;
 * HasUniqueUsername is true only for the status "Ok", in upper or lower case.
 */
namespace Game.Session;

public sealed record UpdateProfileRequestDto(
    string Nickname,
    string AvatarCode,
    string BorderCode);

public sealed class UpdateProfileResponseDto
{
    public string? Status { get; init; }
}

/// <summary>Whether the back end took an edited profile.</summary>
public sealed class UpdateProfileModel
{
    public UpdateProfileModel(bool hasUniqueUsername) => HasUniqueUsername = hasUniqueUsername;

    public UpdateProfileModel(UpdateProfileResponseDto? dto)
    {
        // No answer gives false, as does any other status.
        if (dto is null)
            Debug.LogWarning("UpdateProfileModel: dto is null");
        HasUniqueUsername = "Ok".Equals(dto?.Status, StringComparison.OrdinalIgnoreCase);
    }

    public bool HasUniqueUsername { get; }
}
