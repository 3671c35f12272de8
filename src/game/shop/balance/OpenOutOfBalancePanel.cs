/// <summary>Offers what is missing for a game that the player cannot afford.</summary>
public readonly record struct OpenOutOfBalancePanel(PushMode PushMode, GameModel Model) : IScreenSort;
