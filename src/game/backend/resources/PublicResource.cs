/*
 * Fetches start-up settings, maintenance status, links, reward icons and geo error mappings for
 * callers who need not be signed in. Four calls go through restDefault; GetMaintenanceStatus alone
 * uses the authorised service. Apart from GetGeoErrorMappings, each awaits the response and pairs
 * it with a model built from Data, without checking first whether the call succeeded.
 */
namespace Game.Backend;

/// <summary>What can be asked before anyone has signed in.</summary>
public interface IPublicResource
{
    Task<Response<StartupConfigModel>> GetStartupConfig(CancellationToken token = default);

    Task<Response<MaintenanceModel>> GetMaintenanceStatus(CancellationToken token = default);

    Task<Response<GameLinksModel>> GetLinks(CancellationToken token = default);

    Task<Response<RewardIconsModel>> GetRewardIconPaths(CancellationToken token = default);

    Task<Response<GeoErrorMappingDto>> GetGeoErrorMappings(CancellationToken token = default);
}

public sealed class PublicResource : IPublicResource
{
    readonly IJentriRestService restDefault;
    readonly IJentriRestService restWithOptionalToken;

    public PublicResource(IRestFactory factory)
    {
        // One policy object serves both services, so a change to its numbers reaches all five
        // calls.
        var policy = new DelayedRetryPolicy(5, Delay.Constant(2000), new ThrowPolicy());
        restDefault = factory.GetJentriRestService(policy);
        restWithOptionalToken = factory.GetAuthorisedRestService(policy);
    }

    public async Task<Response<StartupConfigModel>> GetStartupConfig(CancellationToken token)
    {
        var response = await restDefault.Get<StartupConfigDto>("/api/app-config/startup", token: token);
        return new(response, new StartupConfigModel(response.Data));
    }

    public async Task<Response<MaintenanceModel>> GetMaintenanceStatus(CancellationToken token)
    {
        var response = await restWithOptionalToken.Get<MaintenanceStatusDto>("/api/maintenance", token: token);
        return new(response, new MaintenanceModel(response.Data));
    }

    public async Task<Response<GameLinksModel>> GetLinks(CancellationToken token)
    {
        var response = await restDefault.Get<TermsPrivacyDto>("/api/app-config/terms-privacy", token: token);
        return new(response, new GameLinksModel(response.Data));
    }

    public async Task<Response<RewardIconsModel>> GetRewardIconPaths(CancellationToken token)
    {
        // Sends neither page nor limit, unlike the lists in EndpointResource, so the back end
        // decides how many icons come.
        var response = await restDefault.Get<PageResponseDto<RewardIconDto>>("/api/level/reward-icons", token: token);
        return new(response, new RewardIconsModel(response.Data));
    }

    /// <summary>
    /// Hands on the DTO itself with no model around it; the task is returned as it is, so nothing
    /// here runs after the answer.
    /// </summary>
    public Task<Response<GeoErrorMappingDto>> GetGeoErrorMappings(CancellationToken token) =>
        restDefault.Get<GeoErrorMappingDto>("/api/geocomply/errors", token: token);
}
