/*
 * Asks the back end for the stored checkpoints and boils them down to one verdict, without any
 * screens. A failed photo or identity check is looked for first, then what counts as verified, and
 * what remains is not verified.
 */
namespace Game.Compliance;

public sealed record KycCheckpointDto(string? Status);

/// <summary>Knows how far the check is, and has no screens to go on with it. Gives way to the real one when that is built.</summary>
public sealed class KycStateService(IRestServiceBuilder builder) : IKycService
{
    readonly IJentriRestService rest = builder.AuthorisedRestService(delayed: true);

    public event Action? OnComplete
    {
        add { }
        remove { }
    }

    public void Show() => Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Journey.MoreFeaturesSoon)));

    public async Task<KycVerificationState?> GetKycState(CancellationToken token)
    {
        var answer = await ShortWait.For(limit => rest.Get<Dictionary<string, KycCheckpointDto?>>("/api/kyc/checkpoints/state", token: limit), token);
        // Null means that no answer could be had, which is not the same as a player who is not
        // verified.
        if (answer is not { Success: true, Data: { } checkpoints })
            return null;
        var photo = StatusOf("identity_photo");
        if (photo == "failed" || StatusOf("identity_data") == "failed")
            return KycVerificationState.KycDataFailed;
        // A photo that was never wanted is no obstacle: with the other three completed, no photo
        // gives IsVerified, a "pending" one NotVerified.
        return photo is null or "expired" or "completed" && new[] { "date_of_birth", "phone_number", "identity_data" }.All(name => StatusOf(name) == "completed")
            ? KycVerificationState.IsVerified
            : KycVerificationState.NotVerified;

        string? StatusOf(string name) => checkpoints.GetValueOrDefault(name)?.Status;
    }
}
