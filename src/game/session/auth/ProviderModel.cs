using Newtonsoft.Json;

namespace Game.Session;

/// <summary>Another way to sign in that the player adds to the account.</summary>
public sealed record ProviderRequestDto(
    string Provider,
    string Token,
    string UserId);

/// <summary>The back end wants this key with a capital.</summary>
public sealed record DeleteProviderRequest([property: JsonProperty("Provider")] string Provider);

public sealed class ProviderResponseDto
{
    public string? Status { get; init; }
}

/// <summary>Whether a way to sign in was added or taken away.</summary>
public sealed class ProviderModel
{
    public ProviderModel(bool providerSuccess) => ProviderSuccess = providerSuccess;

    public ProviderModel(ProviderResponseDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("ProviderModel: dto is null");
        ProviderSuccess = "Ok".Equals(dto?.Status, StringComparison.OrdinalIgnoreCase);
    }

    public bool ProviderSuccess { get; }
}
