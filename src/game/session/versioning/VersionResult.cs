namespace Game.Session;

public enum VersionState
{
    None = 0,
    UpToDate = 1,
    HardUpdate = 2,
    SoftUpdate = 3,
}

/// <summary>How this version of the app stands to those that the back end wants.</summary>
/// <param name="NeededVersion">The bound that was missed.</param>
public sealed record VersionResult(VersionState State, Version CurrVersion, Version? NeededVersion = null, string? StoreUrl = null, TimeSpan SoftUpdateInterval = default);
