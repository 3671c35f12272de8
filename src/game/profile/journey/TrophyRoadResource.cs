/*
 * Reads the trophy road from the back end and claims its rewards. TrophyRoadController uses both
 * calls, TrophyRoadClaimStatus only the first.
 */
namespace Game.Profile;

public interface ITrophyRoadResource
{
    Task<Response<TrophyRoadTiersModel>> GetTrophyRoad(CancellationToken token = default);

    /// <param name="claimId">The level's id of completion.</param>
    Task<Response<SuccessStatusModel>> ClaimTrophyRoadTier(string claimId, CancellationToken token = default);
}

public sealed class TrophyRoadResource(IRestServiceBuilder builder) : ITrophyRoadResource
{
    readonly IJentriRestService rest = builder.AuthorisedRestService(delayed: true);

    /// <summary>
    /// The token's default stands on the interface only, so a caller that holds the class itself
    /// must pass one.
    /// </summary>
    public async Task<Response<TrophyRoadTiersModel>> GetTrophyRoad(CancellationToken token)
    {
        var response = await rest.Get<PageResponseDto<TrophyRoadTierDto>>("/api/level/trophy-road", token: token);
        return new(response, new TrophyRoadTiersModel(response.Data));
    }

    public async Task<Response<SuccessStatusModel>> ClaimTrophyRoadTier(string claimId, CancellationToken token)
    {
        // The body's field takes its name from this anonymous property, so renaming it changes the
        // request.
        var response = await rest.Post<SuccessStatusResponseDto>("/api/level/trophy-road/claim", new { playerCompletedLevelId = claimId }, token: token);
        var status = new SuccessStatusModel(response.Data);
        // A reply whose body does not report success carries no data.
        return new(response, status.Success ? status : null);
    }
}
