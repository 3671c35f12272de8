/*
 * Holds the game catalogue in the shape of its JSON, nested as games, then reward, then winAmount.
 * Json.NET matches a property by the name in its attribute, so a C# property can be renamed, but
 * the quoted name is bound to what is sent.
 */
using Game.Backend;
using Newtonsoft.Json;

namespace Game.Games;

/// <summary>The catalogue as the back end sends it.</summary>
public sealed class GamesDto
{
    /// <summary>
    /// Both the list and its entries may be null: a reader checks for the list first, then for each
    /// game.
    /// </summary>
    [JsonProperty("games")]
    public List<GameDto?>? Games { get; init; }
}

[AllRequired]
public sealed class GameDto
{
    [JsonProperty("gameConfigId")]
    public string? GameConfigId { get; init; }

    [JsonProperty("arenaType")]
    public string? ArenaType { get; init; }

    [JsonProperty("displayName")]
    public string? DisplayName { get; init; }

    [JsonProperty("visualTier")]
    public string? VisualTier { get; init; }

    /// <summary>
    /// Json.NET leaves an absent number at 0, so by the value alone 0 sent and nothing sent look
    /// the same.
    /// </summary>
    [JsonProperty("timer")]
    public int Timer { get; init; }

    [JsonProperty("grabCount")]
    public int GrabCount { get; init; }

    [JsonProperty("gameType")]
    public string? GameType { get; init; }

    [JsonProperty("stake")]
    public int Stake { get; init; }

    [JsonProperty("imageUrl")]
    public string? ImageUrl { get; init; }

    [JsonProperty("currencyType")]
    public string? CurrencyType { get; init; }

    [JsonProperty("gameCost")]
    public int GameCost { get; init; }

    [JsonProperty("countryCurrency")]
    public string? CountryCurrency { get; init; }

    [JsonProperty("xp")]
    public int Xp { get; init; }

    [JsonProperty("reward")]
    public GameRewardDto? Reward { get; init; }
}

[AllRequired]
public sealed class GameRewardDto
{
    [JsonProperty("winAmount")]
    public GameWinAmountDto? WinAmount { get; init; }
}

[AllRequired]
public sealed class GameWinAmountDto
{
    [JsonProperty("maxValue")]
    public int MaxValue { get; init; }

    [JsonProperty("value")]
    public int Value { get; init; }

    [JsonProperty("weight")]
    public int Weight { get; init; }
}
