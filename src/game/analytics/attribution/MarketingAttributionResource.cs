/*
 * Sends a device's attribution to the back end as a PATCH to one path. The two public methods only
 * choose between the full and the legacy body, and Update sends either.
 */
using Newtonsoft.Json;

namespace Game.Analytics;

public interface IMarketingAttributionResource
{
    Task<Response<StatusModel>> UpdateMarketingAttribution(DeviceAttributionModel attribution, CancellationToken token);

    /// <summary>With the few fields that older back ends know.</summary>
    Task<Response<StatusModel>> UpdateLegacyMarketingAttribution(DeviceAttributionModel attribution, CancellationToken token);
}

public sealed class MarketingAttributionResource(IRestServiceBuilder builder) : IMarketingAttributionResource
{
    readonly IJentriRestService rest = builder.AuthorisedRestService(delayed: true);

    public Task<Response<StatusModel>> UpdateMarketingAttribution(DeviceAttributionModel attribution, CancellationToken token) =>
        Update(MarketingAttributionRequestDto.From(attribution), token);

    public Task<Response<StatusModel>> UpdateLegacyMarketingAttribution(DeviceAttributionModel attribution, CancellationToken token) =>
        Update(new LegacyMarketingAttributionRequestDto(attribution.AttributionId, attribution.BundleId, attribution.AttributionAppId), token);

    /// <summary>
    /// The result keeps the outcome of the call: MarketingAttributionUpdater reads its Success and
    /// ErrorCodes to decide whether to try a smaller body.
    /// </summary>
    async Task<Response<StatusModel>> Update(object body, CancellationToken token)
    {
        var response = await rest.Patch<StatusResponseDto>("/api/player/marketing-attribution", body, token: token);
        return new(response, new StatusModel(response.Data));
    }
}

/// <summary>
/// Without the property: target the attribute would land on the constructor parameter, and the key
/// would be written under another name.
/// </summary>
public sealed record LegacyMarketingAttributionRequestDto([property: JsonProperty("appsflyerId")] string? AttributionId, string? BundleIdentifier, string? AppId);
