namespace Game.Platform;

/// <param name="IsFetched">The service has sent it; else it is the app's default.</param>
public sealed record RemoteValue(string Text, bool IsFetched);
