// What the tools for testers say to each other.

public enum DebugMoverType
{
    Debug = 0,
    Language = 1,
}

/// <summary>Opens the menu on its start page.</summary>
public readonly record struct ShowDebugPage : ISystemEvent;

/// <summary>Shows the floating button of the log console, if it is hidden.</summary>
public readonly record struct ShowConsole : ISystemEvent;

/// <summary>Brings back a floating button that was put away.</summary>
public readonly record struct ShowDebugMover(DebugMoverType MoverType) : ISystemEvent;
