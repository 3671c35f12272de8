namespace Game.Platform;

/// <summary>Title and body of a push message; one without a visible part has neither.</summary>
public sealed record NotificationData(string? MessageLabel, string? MessageText);
