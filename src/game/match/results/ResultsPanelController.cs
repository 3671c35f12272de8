namespace Game.Match;

/// <summary>Works out from the standings who stands where, and what the player has won.</summary>
public sealed class ResultsPanelController(IPlayerModel playerModel, ILobbyService lobbyService)
{
    const int WinningPosition = 1;

    /// <summary>The highest score first, and the local player before others of the same score.</summary>
    public IReadOnlyList<LobbyPlayer> Players { get; private set; } = [];

    /// <summary>Whoever has reached it has won.</summary>
    public int WinningScore { get; private set; }

    public bool IsUserWinner { get; private set; }

    public int Score { get; private set; }

    public int Experience { get; private set; }

    public RewardData? FinalReward { get; private set; }

    public void ComputeRewards(IReadOnlyList<ParticipantSummaryModel> standings)
    {
        var own = standings.FirstOrDefault(standing => standing.PlayerId == playerModel.PlayerId);
        (Score, Experience, IsUserWinner) = (own?.Score ?? 0, own?.Xp ?? 0, own?.Position == WinningPosition);
        FinalReward = own?.Prizes
            .Where(prize => ItemCodeParser.TryFromRawCode(prize.Code, out _))
            .Select(prize => new RewardData(ItemCodeParser.FromRawCode(prize.Code), prize.Quantity))
            .LastOrDefault();

        var lobby = lobbyService.GetSnapshot().Players;
        var players = standings
            .Select(standing => lobby.Where(player => player.PlayerModel.PlayerId == standing.PlayerId).Select(player => player with { CurrentScore = standing.Score }))
            .SelectMany(found => found);
        // Without the player's own result nobody knows who has won: all stand as they were seen last.
        Players = [.. (own is null ? lobby : players)
            .OrderByDescending(player => player.CurrentScore)
            .ThenByDescending(player => player.PlayerModel.PlayerId == playerModel.PlayerId)];
        WinningScore = own is null ? int.MaxValue : standings.Where(standing => standing.Position == WinningPosition).Select(standing => standing.Score).Append(0).Max();
    }
}
