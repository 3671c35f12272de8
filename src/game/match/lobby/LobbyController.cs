/*
 * Keeps the players of the present match in one list and tells listeners of changes by handing
 * them a snapshot. CreateNewLobby starts a match, KeepPlayers drops the absent, and
 * ApplyParticipants updates grabs and scores. The list keeps the order in which it was given; only
 * snapshots are sorted.
 */
namespace Game.Match;

public sealed class LobbyController : ILobbyService
{
    readonly List<LobbyPlayer> players = [];
    int lobbyId;
    GameModel? model;

    public event Action<GameLobby>? OnChanged;

    public bool IsGameActive { get; set; }

    /// <summary>
    /// The sort is stable, so equal scores keep the list's order, and the copy does not change with
    /// later updates.
    /// </summary>
    public GameLobby GetSnapshot() => new(lobbyId, [.. players.OrderByDescending(player => player.CurrentScore)]);

    public LobbyPlayer? FindPlayer(string? playerId)
    {
        var index = IndexOf(playerId);
        return index < 0 ? null : players[index];
    }

    public void CreateNewLobby(int lobbyId, IReadOnlyList<LobbyPlayer> players, GameModel model)
    {
        // Cleared before SetPlayers raises the event, so handlers of the last match never see the
        // new players. New listeners must subscribe after this call and fetch the first snapshot
        // themselves.
        OnChanged = null;
        IsGameActive = false;
        this.lobbyId = lobbyId;
        this.model = model;
        SetPlayers(players);
    }

    public void KeepPlayers(IReadOnlyList<ParticipantMetadataModel> participants)
    {
        // An empty list of participants removes everybody.
        if (players.RemoveAll(player => participants.All(participant => participant.PlayerId != player.PlayerModel.PlayerId)) > 0)
            OnChanged?.Invoke(GetSnapshot());
    }

    public void ApplyParticipants(IReadOnlyList<ParticipantMetadataModel>? participants)
    {
        var changed = false;
        foreach (var participant in participants ?? [])
        {
            var index = IndexOf(participant.PlayerId);
            if (index < 0)
                continue;
            var known = players[index];
            players[index] = known with { CurrentMoves = participant.GrabsRemaining, CurrentScore = participant.Score };
            // Records compare by value, so a repeated state raises no event.
            changed |= players[index] != known;
        }

        if (changed)
            OnChanged?.Invoke(GetSnapshot());
    }

    public void SetPlayers(IReadOnlyList<LobbyPlayer> players)
    {
        this.players.Clear();
        this.players.AddRange(players);
        OnChanged?.Invoke(GetSnapshot());
    }

    public GameModel? GetGameModel() => model;

    /// <summary>
    /// Raises no event; whoever shows the game has to be told separately.
    /// </summary>
    public void SetGameModel(GameModel model) => this.model = model;

    /// <summary>
    /// The added 0 keeps Max from throwing on an empty lobby.
    /// </summary>
    public int GetCurrentHighestScore() => players.Select(player => player.CurrentScore).Append(0).Max();

    public IReadOnlyList<string> GetOpponents(string playerId) =>
        [.. GetSnapshot().Players.Select(player => player.PlayerModel.PlayerId!).Where(id => id != playerId)];

    int IndexOf(string? playerId) => players.FindIndex(player => player.PlayerModel.PlayerId == playerId);
}
