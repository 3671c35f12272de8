namespace Game.Session;

/// <summary>Asks for the device's permissions while the app starts, once a run.</summary>
public interface IStartupPermissions
{
    /// <param name="waitUntilReadyToAsk">Holds the first question back until the screen is ready for it.</param>
    Task RunAsync(CancellationToken token, Func<CancellationToken, Task>? waitUntilReadyToAsk);
}

/// <summary>How far the asking is, for those who look into the app.</summary>
public interface IStartupPermissionsState
{
    /// <summary>Null until there is something to ask for.</summary>
    StartupPermissionOrder? Order { get; }

    /// <summary>What became of each permission that was looked at.</summary>
    IReadOnlyDictionary<StartupPermissionStepId, string> Steps { get; }

    bool IsCompleted { get; }
}
