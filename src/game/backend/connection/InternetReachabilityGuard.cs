/*
 * Lets a request pass unless the device reports no network. Then the settings decide: with the
 * check off it is only logged and sent all the same, with the check on it waits for the player's
 * answer in the shared dialog.
 */
namespace Game.Backend;

/// <summary>Holds requests behind a dialog while the device has no network, when the settings ask for it.</summary>
public sealed class InternetReachabilityGuard(
    IConnectionIssueController connectionIssueController,
    INetworkConnectionSettingsService settingsService,
    Func<Reachability>? reachability = null) : IRequestGuard
{
    /// <summary>
    /// Called anew for each evaluation, so a request that comes back sees the present state.
    /// </summary>
    readonly Func<Reachability> reachability = reachability ?? (() => Application.Reachability);

    public async Task<RequestGuardDecision> EvaluateAsync(HttpRequest request, CancellationToken token)
    {
        if (reachability() != Reachability.NotReachable)
            return RequestGuardDecision.Proceed;

        if (!settingsService.Current.ReachabilityCheckEnabled)
        {
            Debug.LogWarning($"[InternetReachabilityGuard] Reachability is NotReachable, reachability check is disabled. Sending {request.BuildUrl()}");
            return RequestGuardDecision.Proceed;
        }

        Debug.LogWarning($"[InternetReachabilityGuard] Reachability is NotReachable. Holding {request.BuildUrl()}");
        // The answer does not show that the network is back, hence Retry and not Proceed. A
        // cancelled token leaves here as an exception, not as Abort.
        return await connectionIssueController.ShowInternetReachabilityAndWait(token)
            ? RequestGuardDecision.Retry
            : RequestGuardDecision.Abort;
    }
}
