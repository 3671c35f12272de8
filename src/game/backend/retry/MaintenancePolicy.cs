namespace Game.Backend;

/// <summary>A back end under maintenance refuses every call; the app then shows its maintenance screen.</summary>
public sealed class MaintenancePolicy(IMaintenanceServiceInternal maintenanceService, ARetryPolicy? next = null)
    : BusinessErrorRetryPolicy((int)ApplicationErrorType.Maintenance, next)
{
    protected override bool CanHandle(NetworkErrorType networkError) => true;

    protected override Task<RetryDecision> ProcessBusinessCode(ErrorDto error, RestRetryContext context, CancellationToken token)
    {
        maintenanceService.Enable(new MaintenanceModel(new ErrorsDetails(error)));
        return Task.FromResult(RetryDecision.HandledError());
    }
}
