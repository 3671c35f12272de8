namespace Game.Session;

public interface IMaintenanceServiceInternal
{
    /// <summary>The back end has closed: shows the maintenance screen and watches for the end.</summary>
    void Enable(MaintenanceModel model);
}
