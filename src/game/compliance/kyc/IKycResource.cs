namespace Game.Compliance;

/// <summary>What the back end is asked and told about who the player is. Each call is sent once.</summary>
public interface IKycResource
{
    Task<Response<StatusModel>> PostPersonalData(PersonalData data, DateOnly birthDate, CancellationToken token);

    Task<Response<PersonalData>> EnrichIdentityData(string phoneNumber, CancellationToken token);

    Task<Response<KycStateModel>> GetKycState(CancellationToken token);

    /// <summary>Answers the address of the page that takes the photos.</summary>
    Task<Response<string>> InitIdentityPhoto(CancellationToken token);

    Task<Response<StatusModel>> PutDob(DateOnly birthDate, CancellationToken token);

    /// <summary>Sends a code to the phone.</summary>
    Task<Response<StatusModel>> PostPhoneNumber(string phoneNumber, CancellationToken token);

    Task<Response<StatusModel>> PostOtpCode(string phoneNumber, string code, CancellationToken token);
}
