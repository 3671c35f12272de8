// What happened to the app, the session or the player's data. Those that carry a type of a feature stand in that feature's folder.

/// <summary>The app gained the focus; losing it raises nothing.</summary>
public readonly record struct OnFocusEvent : ISystemEvent;

public readonly record struct UserLoggedIn : ISystemEvent;

public readonly record struct UserLoggedOut : ISystemEvent;

/// <summary>Asks for a sign-out, which ends in <see cref="UserLoggedOut"/>.</summary>
public readonly record struct OpenLogOut(LogOutReason Reason) : ISystemEvent;

public readonly record struct LocalizationChanged : ISystemEvent;

public readonly record struct InventoryUpdated : ISystemEvent;

public readonly record struct InventoryChanged(string InventoryItem, int Amount) : ISystemEvent;

public readonly record struct PriceFormatChanged : ISystemEvent;

public readonly record struct ForceGamesRefresh : ISystemEvent;

public readonly record struct PlayerMatchStarted : ISystemEvent;

public readonly record struct CloseMaintenance : ISystemEvent;
