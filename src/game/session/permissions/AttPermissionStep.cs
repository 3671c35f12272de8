/*
 * Reads the whole state of the step from the consent's status: NotApplicable rules it out, and
 * NotDetermined means that the question is still open.
 */
namespace Game.Session;

public sealed class AttPermissionStep(ITrackingConsent consent) : IStartupPermissionStep
{
    public StartupPermissionStepId Id => StartupPermissionStepId.Att;

    public bool IsApplicable => consent.Status != TrackingAuthorization.NotApplicable;

    public bool IsAnswered => consent.Status != TrackingAuthorization.NotDetermined;

    /// <summary>
    /// A status that is still undecided after the request becomes NotAnswered, which
    /// StartupPermissionsService records as Failed.
    /// </summary>
    public async Task<PermissionAnswer> RequestAsync(CancellationToken token) => await consent.RequestAsync(token) switch
    {
        TrackingAuthorization.Authorized => PermissionAnswer.Granted,
        TrackingAuthorization.Restricted or TrackingAuthorization.Denied => PermissionAnswer.Denied,
        _ => PermissionAnswer.NotAnswered,
    };
}
