/*
 * Carries the catalogue from the back end to GamesModel, which builds a GameModel from each entry
 * whose currency it knows. Enumerations and currency stay raw text here, so that an unknown value
 * can be handled there.
 */
namespace Game.Games;

/// <summary>The catalogue as the back end sends it.</summary>
public sealed class GamesDto
{
    /// <summary>
    /// A null list counts as empty; a null entry becomes a blank game.
    /// </summary>
    public List<GameDto?>? Games { get; init; }
}

[AllRequired]
public sealed class GameDto
{
    public string? GameConfigId { get; init; }

    public string? ArenaType { get; init; }

    public string? DisplayName { get; init; }

    public string? VisualTier { get; init; }

    public int Timer { get; init; }

    public int GrabCount { get; init; }

    public string? GameType { get; init; }

    public int Stake { get; init; }

    public string? ImageUrl { get; init; }

    public string? CurrencyType { get; init; }

    public int GameCost { get; init; }

    public string? CountryCurrency { get; init; }

    public int Xp { get; init; }

    /// <summary>
    /// Without it, or without its WinAmount, GameModel drops all the other fields too.
    /// </summary>
    public GameRewardDto? Reward { get; init; }
}

[AllRequired]
public sealed class GameRewardDto
{
    public GameWinAmountDto? WinAmount { get; init; }
}

[AllRequired]
public sealed class GameWinAmountDto
{
    public int MaxValue { get; init; }

    public int Value { get; init; }

    public int Weight { get; init; }
}
