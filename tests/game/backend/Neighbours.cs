namespace Game.Tests.Backend;

/// <summary>What the client of the back end asks of other parts of the app, answered at once.</summary>
internal sealed class Neighbours : IConnectionIssueView, IAccountSuspender, IMaintenanceServiceInternal, IGeoCheckService
{
    public event Action? TryAgainClicked;

    public event Action? CloseClicked;

    public IGenericPopup Popup => throw new NotSupportedException();

    public void SetContent(string title, string message) => (TryAgainClicked ?? CloseClicked)?.Invoke();

    public Task Suspend(ErrorsDetails? details) => Task.CompletedTask;

    public void Enable(MaintenanceModel model)
    {
    }

    public Task<GeoCheckResult> RunFullCheckCycleAsync(string? reasonCode, CancellationToken token) => Task.FromResult(GeoCheckResult.Passed());

    public Task InvalidateSessionAsync(GeoCheckInvalidationReason reason, CancellationToken token) => Task.CompletedTask;
}
