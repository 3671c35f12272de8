namespace Game.Session;

public enum StartupPermissionStepStatus
{
    /// <summary>Nothing is decided yet.</summary>
    Waiting,

    Asking,

    /// <summary>This device has no such permission.</summary>
    NotApplicable,

    AlreadyAnswered,

    /// <summary>An answer is missing, but nobody wants it asked for.</summary>
    NotInOrder,

    Granted,
    Denied,
    Failed,
    TimedOut,
    Cancelled,
}

/// <summary>Asks for the device's permissions while the app starts, once a run.</summary>
public interface IStartupPermissions
{
    /// <param name="waitUntilReadyToAsk">Holds the first question back until the screen is ready for it.</param>
    Task RunAsync(CancellationToken token, Func<CancellationToken, Task>? waitUntilReadyToAsk);
}

/// <summary>How far the asking is, for those who look into the app.</summary>
public interface IStartupPermissionsState
{
    event Action? Changed;

    /// <summary>Null until it has been looked up.</summary>
    StartupPermissionOrder? Order { get; }

    /// <summary>What became of each permission. Those that are asked for come first, in their order.</summary>
    IReadOnlyList<StartupPermissionStepState> Steps { get; }

    bool IsCompleted { get; }
}

/// <param name="Detail">How long it took, or what went wrong.</param>
public sealed record StartupPermissionStepState(StartupPermissionStepId Id, StartupPermissionStepStatus Status = StartupPermissionStepStatus.Waiting, string? Detail = null)
{
    public string Name => Id.ToString().ToLowerInvariant();

    public override string ToString() => Detail is null ? $"{Status}" : $"{Status} ({Detail})";
}
