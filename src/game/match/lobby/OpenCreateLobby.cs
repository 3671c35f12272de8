/// <summary>A place in a queue has been paid: opens the lobby in which the match gathers.</summary>
public readonly record struct OpenCreateLobby(GameModel Model, string QueueId, PushMode PushMode) : IScreenSort;
