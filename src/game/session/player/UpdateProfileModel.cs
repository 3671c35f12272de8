using Newtonsoft.Json;

namespace Game.Session;

public sealed record UpdateProfileRequestDto(
    [property: JsonProperty("nickname")] string Nickname,
    [property: JsonProperty("avatarCode")] string AvatarCode,
    [property: JsonProperty("borderCode")] string BorderCode);

public sealed class UpdateProfileResponseDto
{
    [JsonProperty("status")]
    public string? Status { get; init; }
}

/// <summary>Whether the back end took an edited profile.</summary>
public sealed class UpdateProfileModel
{
    public UpdateProfileModel(bool hasUniqueUsername) => HasUniqueUsername = hasUniqueUsername;

    public UpdateProfileModel(UpdateProfileResponseDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("UpdateProfileModel: dto is null");
        HasUniqueUsername = "Ok".Equals(dto?.Status, StringComparison.OrdinalIgnoreCase);
    }

    public bool HasUniqueUsername { get; }
}
