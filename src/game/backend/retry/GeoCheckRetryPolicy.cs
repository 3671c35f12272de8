/*
 * Answers a failed precondition that carries the geo code by running the location check, then
 * sends again if it is passed or ends the call as handled if not.
 */
namespace Game.Backend;

/// <summary>Checks where the player is when the back end asks for it, and sends again.</summary>
public sealed class GeoCheckRetryPolicy(IGeoCheckService geoCheckService, int maxAttempts, ARetryPolicy? next = null)
    : BusinessErrorRetryPolicy((int)ApplicationErrorType.GeoComplianceUpdateGeo, next)
{
    const string CycleKey = nameof(GeoCheckRetryPolicy);

    protected override bool CanHandle(NetworkErrorType networkError) => networkError == NetworkErrorType.PreconditionFailed;

    protected override async Task<RetryDecision> ProcessBusinessCode(ErrorDto error, RestRetryContext context, CancellationToken token)
    {
        // The count lives in the context and so lasts for the call. With a maximum of 1, the first
        // refusal runs the check and the second ends with default data.
        if (context.GetPolicyAttempt(CycleKey) >= maxAttempts)
            return RetryDecision.ReturnDefault();

        context.IncrementPolicyAttempt(CycleKey);
        ErrorsDetailsUtils.TryGetReason(new ErrorsDetails(error), out var reason);
        var result = await geoCheckService.RunFullCheckCycleAsync(reason, token);
        return result.IsPassed ? RetryDecision.Retry() : RetryDecision.HandledError();
    }
}
