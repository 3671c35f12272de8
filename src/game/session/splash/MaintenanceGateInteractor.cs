namespace Game.Session;

public interface IMaintenanceGateInteractor
{
    Task WaitUntilAvailableAsync(CancellationToken token);
}

/// <summary>Holds the start up while the back end is in maintenance.</summary>
public sealed class MaintenanceGateInteractor(IMaintenanceService maintenanceService) : IMaintenanceGateInteractor
{
    public async Task WaitUntilAvailableAsync(CancellationToken token)
    {
        if (await maintenanceService.Refresh(token))
            await maintenanceService.WaitUntilDisabled(token);
    }
}
