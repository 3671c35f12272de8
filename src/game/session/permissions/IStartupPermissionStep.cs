namespace Game.Session;

/// <summary>The permissions that the app may ask for at its start; remote configuration names them in lower case.</summary>
public enum StartupPermissionStepId
{
    Notifications,
    Location,

    /// <summary>Ad tracking.</summary>
    Att,
}

public enum PermissionAnswer
{
    Granted,
    Denied,
    NotAnswered,
}

public interface IStartupPermissionStep
{
    StartupPermissionStepId Id { get; }

    /// <summary>False when this device has no such permission.</summary>
    bool IsApplicable { get; }

    /// <summary>The player has answered before and is not asked again.</summary>
    bool IsAnswered { get; }

    Task<PermissionAnswer> RequestAsync(CancellationToken token);
}
