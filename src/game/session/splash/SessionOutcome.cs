namespace Game.Session;

/// <summary>What became of the stored session once the player's data was asked for.</summary>
public enum SessionOutcome
{
    NoSession = 0,
    SessionLost = 1,
    NeedsUsername = 2,
    LoggedIn = 3,
    LoadFailed = 4,
}

/// <summary>How the sign-in form, or the nickname step, ended.</summary>
public enum LoginOutcome
{
    LoggedIn = 0,
    SessionLost = 1,
    LoadFailed = 2,
}
