namespace Game.Match;

/// <summary>Everybody in the present match, with their grabs and scores, for every screen that shows them.</summary>
public interface ILobbyService
{
    /// <summary>Loses its handlers with each new lobby.</summary>
    event Action<GameLobby> OnChanged;

    bool IsGameActive { get; set; }

    /// <summary>The highest score first; with equal scores the local player, then the others as the queue names them.</summary>
    GameLobby GetSnapshot();

    LobbyPlayer? FindPlayer(string? playerId);

    void CreateNewLobby(int lobbyId, IReadOnlyList<LobbyPlayer> players, GameModel model);

    /// <summary>Whoever is not among these has not come to the match.</summary>
    void KeepPlayers(IReadOnlyList<ParticipantMetadataModel> participants);

    /// <summary>Takes over grabs and scores; whoever is not in the lobby is left out.</summary>
    void ApplyParticipants(IReadOnlyList<ParticipantMetadataModel>? participants);

    void SetPlayers(IReadOnlyList<LobbyPlayer> players);

    GameModel? GetGameModel();

    void SetGameModel(GameModel model);

    int GetCurrentHighestScore();

    IReadOnlyList<string> GetOpponents(string playerId);
}
