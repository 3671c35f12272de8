using Game.Compliance;

namespace Game.Backend;

/// <summary>Checks where the player is when the back end asks for it, and sends again.</summary>
public sealed class GeoCheckRetryPolicy(IGeoCheckService geoCheckService, int maxAttempts, ARetryPolicy? next = null)
    : BusinessErrorRetryPolicy((int)ApplicationErrorType.GeoComplianceUpdateGeo, next)
{
    const string CycleKey = nameof(GeoCheckRetryPolicy);

    readonly GeoCheckSyncContext syncContext = new();

    protected override bool CanHandle(NetworkErrorType networkError) => networkError == NetworkErrorType.PreconditionFailed;

    protected override async Task<RetryDecision> ProcessBusinessCode(ErrorDto error, RestRetryContext context, CancellationToken token)
    {
        if (context.GetPolicyAttempt(CycleKey) >= maxAttempts)
            return RetryDecision.ReturnDefault();

        context.IncrementPolicyAttempt(CycleKey);
        ErrorsDetailsUtils.TryGetReason(new ErrorsDetails(error), out var reason);
        var outcome = await syncContext.RunOnceOrWait(
            async workToken => await geoCheckService.RunFullCheckCycleAsync(reason, workToken), token);
        return outcome.Success ? RetryDecision.Retry() : RetryDecision.HandledError();
    }

    sealed class GeoCheckSyncContext : ASyncContext<GeoCheckResult>
    {
        protected override bool IsSuccess(GeoCheckResult? result) => result is { IsPassed: true };
    }
}
