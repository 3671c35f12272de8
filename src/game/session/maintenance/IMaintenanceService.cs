namespace Game.Session;

/// <summary>Whether the back end is closed for maintenance.</summary>
public interface IMaintenanceService
{
    event Action<MaintenanceModel> Enabled;

    /// <summary>Its own screen covers all others and says why nothing goes on.</summary>
    bool IsActive { get; }

    /// <summary>Asks the back end; true while it is closed.</summary>
    Task<bool> Refresh(CancellationToken token);

    Task WaitUntilDisabled(CancellationToken token);
}

public readonly record struct OpenMaintenance(MaintenanceModel Model) : ISystemEvent;
