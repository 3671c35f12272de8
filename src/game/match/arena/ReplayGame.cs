/// <summary>Enters a game once more, as its card in the arena would.</summary>
public readonly record struct ReplayGame(GameModel Model) : ISystemEvent;
