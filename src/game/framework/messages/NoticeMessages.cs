// Requests to the screens that every part of the app may make.

/// <summary>Shows the loading spinner, at once or fading in over a time in seconds.</summary>
public readonly record struct OpenLoadingScreen(bool now, float timing) : ISystemEvent;

/// <summary>Hides the loading spinner, at once or fading out over a time in seconds.</summary>
public readonly record struct CloseLoadingScreen(bool now, float timing) : ISystemEvent;

/// <summary>Shows the info dialog; without a title or button text it shows its own.</summary>
public readonly record struct ShowInfoExternal(string Info, string? Title = null, string? ButtonText = null) : ISystemEvent;

public readonly record struct DisplayCashHeaderBubble : ISystemEvent;
