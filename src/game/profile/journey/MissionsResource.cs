/*
 * Asks the back end for the missions journey through an authorised REST service. The model is
 * built from the reply's data whether or not the call succeeded, so the outcome is read from the
 * Response.
 */
namespace Game.Profile;

public interface IMissionsResource
{
    Task<Response<SuccessStatusModel>> GetJourneyData(CancellationToken token = default);
}

public sealed class MissionsResource(IRestServiceBuilder builder) : IMissionsResource
{
    readonly IJentriRestService rest = builder.AuthorisedRestService(delayed: true);

    public async Task<Response<SuccessStatusModel>> GetJourneyData(CancellationToken token)
    {
        var response = await rest.Get<SuccessStatusResponseDto>("/journeys/missions", token: token);
        return new(response, new SuccessStatusModel(response.Data));
    }
}
