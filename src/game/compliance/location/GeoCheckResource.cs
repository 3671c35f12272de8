/*
 * Sends the two calls about the player's whereabouts, one to validate the phone's signed answer
 * and one to drop the state kept for him. Both wrap the raw response in a StatusModel and leave it
 * to the caller to judge success.
 */
namespace Game.Compliance;

/// <summary>What the back end is told about the player's whereabouts. These calls are never refused for want of them.</summary>
public sealed class GeoCheckResource(IRestFactory factory, IMaintenanceServiceInternal maintenance)
{
    /// <summary>
    /// The maintenance policy is the outer one and wraps the retries for unauthorised answers.
    /// </summary>
    readonly IJentriRestService rest = factory.GetAuthorisedRestService(new MaintenancePolicy(maintenance, new UnauthorisedRetryPolicy(3)));

    /// <param name="geoResponse">As the phone has signed it.</param>
    public async Task<Response<StatusModel>> Validate(string geoResponse, CancellationToken token)
    {
        // The parameter's name becomes the name of the field in the body, so renaming it changes
        // the request.
        var response = await rest.Post<StatusResponseDto>("/api/geocomply/validations", new { geoResponse }, token: token);
        return new(response, new StatusModel(response.Data));
    }

    /// <summary>
    /// A reason without a name below throws before anything is sent, so a new one needs its line
    /// here.
    /// </summary>
    public async Task<Response<StatusModel>> Invalidate(GeoCheckInvalidationReason reason, CancellationToken token)
    {
        var query = new Dictionary<string, string?>
        {
            ["reason"] = reason switch
            {
                GeoCheckInvalidationReason.LogIn => "LOG_IN",
                GeoCheckInvalidationReason.IpChange => "IP_CHANGE",
                GeoCheckInvalidationReason.SuspiciousActivity => "SUSPICIOUS_ACTIVITY",
                _ => throw new ArgumentOutOfRangeException(nameof(reason), reason, null),
            },
        };
        var response = await rest.Delete<StatusResponseDto>("/api/geocomply/state", query: query, token: token);
        return new(response, new StatusModel(response.Data));
    }
}
