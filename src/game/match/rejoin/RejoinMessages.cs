/// <summary>Takes the player back into a match that he was in when the app ended. The source is completed when that is seen.</summary>
public readonly record struct RejoinActiveMatch(ActiveMatchModel ActiveMatch, TaskCompletionSource Shown) : ISystemEvent;

/// <summary>The back end has said anew where the player stands; without a match he stands nowhere.</summary>
public readonly record struct MatchStateReceived(bool ReconnectRequired, ActiveMatchModel? Match) : ISystemEvent;
