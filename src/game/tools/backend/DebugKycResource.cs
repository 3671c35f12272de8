/*
 * While IsOn is set, answers the identity check from memory; birth date, phone number and, while
 * it is off, everything else go to the real resource. Personal data, enrichment, one-time code and
 * photo state each have their own counter, and the count picks the answer, so repeating a call
 * moves the script on. Answer wraps the chosen data or errors in a task that is already complete.
 */
namespace Game.Tools;

/// <summary>
/// Lets a script answer the identity check, from the moment a tester wants it until the game ends. It refuses first and agrees
/// later, without any network. Birth date and phone number it takes for known: the player is asked for his photos at once.
/// </summary>
public sealed class DebugKycResource(KycResource real) : IKycResource
{
    /// <summary>
    /// These rise only while IsOn is set and are never reset, so switching off and on again
    /// continues the script where it stopped.
    /// </summary>
    int postPersonalDataCalls, enrichCalls, postOtpCodeCalls, photoStatePolls;

    public bool IsOn { get; set; }

    /// <summary>
    /// The first call asks for video verification, the second rejects three fields at once, and the
    /// third and later ones are accepted.
    /// </summary>
    public Task<Response<StatusModel>> PostPersonalData(PersonalData data, DateOnly birthDate, CancellationToken token) =>
        !IsOn ? real.PostPersonalData(data, birthDate, token) : Answer(new StatusModel(true), ++postPersonalDataCalls switch
        {
            1 => [(1812, "need video verification")],
            2 => [(1803, "name"), (1804, "last name"), (1805, "ssn")],
            _ => [],
        });

    public Task<Response<PersonalData>> EnrichIdentityData(string phoneNumber, CancellationToken token) =>
        !IsOn ? real.EnrichIdentityData(phoneNumber, token) : Answer(
            new PersonalData("John", "Doe", null, "Wall Street", "New York", "NY", "10005"), ++enrichCalls == 1 ? [(400, "Personal data not found")] : []);

    public Task<Response<KycStateModel>> GetKycState(CancellationToken token)
    {
        if (!IsOn)
            return real.GetKycState(token);
        photoStatePolls++;
        var known = new KycCheckpoint("completed", null);
        // Polls 1 to 5 give created, in_progress, then complete three times, but the photo stays
        // pending until the fifth: polls 3 and 4 show a finished provider with an unfinished
        // check.
        var provider = new KycProviderReference(photoStatePolls switch { 1 => "created", 2 => "in_progress", _ => "complete" });
        return Answer(new KycStateModel
        {
            DateOfBirth = known,
            PhoneNumber = known,
            Identity = known,
            IdentityPhoto = new(photoStatePolls < 5 ? "pending" : "completed", new(null, provider)),
        });
    }

    public Task<Response<string>> InitIdentityPhoto(CancellationToken token) =>
        IsOn ? Answer(AppDeclinationManager.AppDeclination.ActiveUrl + "/?token=mock-scan-access-key") : real.InitIdentityPhoto(token);

    public Task<Response<StatusModel>> PutDob(DateOnly birthDate, CancellationToken token) => real.PutDob(birthDate, token);

    public Task<Response<StatusModel>> PostPhoneNumber(string phoneNumber, CancellationToken token) => real.PostPhoneNumber(phoneNumber, token);

    public Task<Response<StatusModel>> PostOtpCode(string phoneNumber, string code, CancellationToken token) =>
        !IsOn ? real.PostOtpCode(phoneNumber, code, token) : Answer(new StatusModel(true), ++postOtpCodeCalls == 1 ? [(1811, "Invalid OTP code")] : []);

    /// <summary>
    /// Any error leaves Data at its default, so a refusal never carries the data passed in.
    /// </summary>
    static Task<Response<T>> Answer<T>(T data, params (int Code, string Message)[] errors) => Task.FromResult(new Response<T>(new ResponseDto<T>
    {
        Data = errors.Length == 0 ? data : default,
        Errors = [.. errors.Select(error => new ErrorDto { BusinessCode = error.Code, Message = error.Message })],
    }));
}
