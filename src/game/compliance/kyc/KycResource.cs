/*
 * Sends the questions and answers of the identity check to the back end over two authorised REST
 * services. The quiet one serves GetKycState, which is polled; the other carries the calls that
 * the player's own steps cause and adds a policy for lost connections. Calls that answer a bare
 * status pass through Read, which keeps the model only if the status is ok. Birth dates go out
 * through Write, in one fixed form.
 */
using System.Globalization;

namespace Game.Compliance;

public sealed class KycResource(IRestFactory factory, IMaintenanceServiceInternal maintenance, IConnectionIssueController connection) : IKycResource
{
    const string Checkpoints = "/api/kyc/checkpoints/";

    // How far the check is gets asked again and again: a line that is down may not bring a dialog each time.
    readonly IJentriRestService quiet = factory.GetAuthorisedRestService(new MaintenancePolicy(maintenance, new UnauthorisedRetryPolicy(3)));

    /// <summary>
    /// Differs from the quiet service only in the outer ConnectionLostRetryPolicy, which is given
    /// the connection issue controller. A call that is repeated in the background does not belong
    /// here.
    /// </summary>
    readonly IJentriRestService rest = factory.GetAuthorisedRestService(
        new ConnectionLostRetryPolicy(connection, new MaintenancePolicy(maintenance, new UnauthorisedRetryPolicy(3))));

    public Task<Response<KycStateModel>> GetKycState(CancellationToken token) => quiet.Get<KycStateModel>(Checkpoints + "state", token: token);

    public Task<Response<StatusModel>> PutDob(DateOnly birthDate, CancellationToken token) =>
        Read(rest.Put<StatusResponseDto>(Checkpoints + "dob", new { dateOfBirth = Write(birthDate) }, token: token));

    public Task<Response<StatusModel>> PostPhoneNumber(string phoneNumber, CancellationToken token) =>
        Read(rest.Post<StatusResponseDto>(Checkpoints + "phone/otp", new { phoneNumber }, token: token));

    public Task<Response<StatusModel>> PostOtpCode(string phoneNumber, string code, CancellationToken token) =>
        Read(rest.Post<StatusResponseDto>(Checkpoints + "phone/verify", new { phoneNumber, code }, token: token));

    public Task<Response<PersonalData>> EnrichIdentityData(string phoneNumber, CancellationToken token) =>
        rest.Post<PersonalData>(Checkpoints + "identity/data/enrich", new { phoneNumber }, token: token);

    /// <summary>
    /// Sends the whole set at once. PersonalData holds neither a middle name nor a country, so the
    /// first goes out as null and the second as US for every player.
    /// </summary>
    public Task<Response<StatusModel>> PostPersonalData(PersonalData data, DateOnly birthDate, CancellationToken token) => Read(rest.Put<StatusResponseDto>(Checkpoints + "identity/data/verify", new
    {
        data.FirstName,
        MiddleName = (string?)null,
        DateOfBirth = Write(birthDate),
        data.LastName,
        data.SsnLast4,
        data.Address,
        data.City,
        data.State,
        data.Zip,
        Country = "US",
    }, token: token));

    /// <summary>
    /// An empty link is turned into null, so that callers have one case to test: KycService takes
    /// null to mean that there is no page to open.
    /// </summary>
    public async Task<Response<string>> InitIdentityPhoto(CancellationToken token)
    {
        var answer = await rest.Post<IdentityPhotoInitResponseDto>(Checkpoints + "identity/photo/init", token: token);
        return new(answer, string.IsNullOrEmpty(answer.Data?.ProviderLink) ? null : answer.Data.ProviderLink);
    }

    /// <summary>
    /// The invariant culture keeps the Gregorian year and plain digits. Under a device culture with
    /// the Buddhist calendar the same format would write a year 543 higher.
    /// </summary>
    static string Write(DateOnly date) => date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    // Whatever is not "ok" has not happened.
    static async Task<Response<StatusModel>> Read(Task<Response<StatusResponseDto>> call)
    {
        // The errors of the call are carried over with the answer, so KycErrorMapper can still
        // read them when the model is null.
        var answer = await call;
        return new(answer, new StatusModel(answer.Data) is { IsOk: true } ok ? ok : null);
    }

    sealed record IdentityPhotoInitResponseDto(string? ProviderLink);
}

/// <summary>Who the player is, as far as it is known.</summary>
/// <param name="Zip">Five or nine digits.</param>
public sealed record PersonalData(string? FirstName, string? LastName, string? SsnLast4, string? Address, string? City, string? State, string? Zip)
{
    /// <summary>Nobody prints it by mistake.</summary>
    public override string ToString() => nameof(PersonalData);
}
