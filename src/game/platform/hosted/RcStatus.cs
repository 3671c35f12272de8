namespace Game.Platform;

/// <summary>How far the remote configuration has come.</summary>
public enum RcStatus
{
    Idle = 0,
    SettingDefaults = 1,

    /// <summary>Values can be read from here on.</summary>
    DefaultsSet = 2,
    Fetching = 3,
    FetchingError = 4,
    Activating = 5,
    ActivationError = 6,
    Fetched = 7,
}
