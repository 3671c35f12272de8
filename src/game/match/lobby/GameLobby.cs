namespace Game.Match;

/// <summary>A player of the present match.</summary>
/// <param name="CurrentMoves">Grabs left.</param>
public readonly record struct LobbyPlayer(IPlayerModel PlayerModel, int CurrentMoves, int CurrentScore);

/// <summary>Who plays, as it was at one moment.</summary>
public readonly record struct GameLobby(int LobbyId, IReadOnlyList<LobbyPlayer> Players);
