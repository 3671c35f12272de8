namespace Game.Session;

public enum StartupPermissionOrderSource
{
    Remote,
    Default,
    BuiltIn,
}

/// <summary>Which permissions to ask for, one after the other.</summary>
/// <param name="Detail">Where the order stands, and what was wrong on the way there.</param>
/// <param name="HasProblems">Somebody should repair a value of the configuration.</param>
public sealed record StartupPermissionOrder(IReadOnlyList<StartupPermissionStepId> Steps, StartupPermissionOrderSource Source, string Detail, bool HasProblems)
{
    /// <summary>These are also all that a configured order may name.</summary>
    public static IReadOnlyList<StartupPermissionStepId> BuiltIn { get; } = [StartupPermissionStepId.Notifications, StartupPermissionStepId.Location];

    public override string ToString() => $"{(Steps.Count == 0 ? "(nothing)" : string.Join(" > ", Steps).ToLowerInvariant())} ({Source}: {Detail})";
}
