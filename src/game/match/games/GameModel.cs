/*
 * Turns a catalogue entry into the game that a match works with. The constructor fills the model
 * completely, or leaves it blank with a warning when the entry or its win amount is missing. The
 * properties can also be set by hand, as a rejoin does when it knows only the currency and reward.
 * Comparison by content leaves out the time of reading, the ball points and the picture loader.
 */
namespace Game.Games;

/// <summary>How the prize of a game is revealed.</summary>
public enum ArenaType
{
    /// <summary>
    /// Being first, this is also the arena of a blank model, just as Entry is its tier.
    /// </summary>
    Standard,
    Spinwheel,
}

public enum VisualTier
{
    Entry,
    Medium,
    Vip,
}

/// <summary>
/// A colour added here needs its points in BallValues too, because indexing that dictionary with a
/// missing key throws.
/// </summary>
public enum BallColor
{
    Green,
    Yellow,
    Blue,
    Red,
    White,
}

/// <summary>One game of the catalogue, as every step of a match carries it. Amounts are in hundredths.</summary>
public sealed class GameModel
{
    Func<string?, CancellationToken, FallbackCategory, Task<Sprite?>>? loadHeroSprite;

    /// <summary>A game that is not in the catalogue.</summary>
    public GameModel()
    {
    }

    public GameModel(GameDto? dto)
    {
        // GamesModel passes null entries on to this constructor, so a blank game without
        // GameConfigId can stand in the catalogue.
        if (dto is null)
        {
            Debug.LogWarning("Game model: dto is null");
            return;
        }

        // Checked before the first assignment, so that no half-filled game arises; the pattern
        // fails for a missing Reward as well as for a missing WinAmount.
        if (dto.Reward?.WinAmount is not { } winAmount)
        {
            Debug.LogWarning(dto.Reward is null ? "Game model: game reward is null" : "Game model: game win amount is null");
            return;
        }

        GameConfigId = dto.GameConfigId;
        ArenaType = Parse(dto.ArenaType, ArenaType.Standard);
        DisplayName = dto.DisplayName;
        VisualTier = Parse(dto.VisualTier, VisualTier.Entry);
        Timer = dto.Timer;
        GrabCount = dto.GrabCount;
        GameType = dto.GameType;
        Stake = dto.Stake;
        ImageUrl = dto.ImageUrl;
        CurrencyCode = ItemCodeParser.FromRawCode(dto.CurrencyType);
        GameCost = dto.GameCost;
        CountryCurrency = dto.CountryCurrency;
        Xp = dto.Xp;
        RewardMaxValue = winAmount.MaxValue;
        RewardValue = winAmount.Value;
        RewardWeight = winAmount.Weight;
        // Universal time in round-trip format, which keeps fractions of a second and ends in Z. A
        // blank or hand-made model keeps null here.
        UpdatedAt = DateTime.UtcNow.ToString("o");
    }

    public string? GameConfigId { get; set; }
    public ArenaType ArenaType { get; set; }
    public string? DisplayName { get; set; }
    public VisualTier VisualTier { get; set; }

    /// <summary>Seconds of a match.</summary>
    public int Timer { get; set; }

    public int GrabCount { get; set; }
    public string? GameType { get; set; }
    public int Stake { get; set; }
    public string? ImageUrl { get; set; }
    public string? CurrencyCode { get; set; }
    public int GameCost { get; set; }
    public string? CountryCurrency { get; set; }
    public int Xp { get; set; }
    public int RewardMaxValue { get; set; }
    public int RewardValue { get; set; }
    public int RewardWeight { get; set; }

    /// <summary>When this was read: the back end refuses an entry by rules that have changed since.</summary>
    public string? UpdatedAt { get; set; }

    /// <summary>Points for each colour.</summary>
    public Dictionary<BallColor, int> BallValues { get; } = new()
    {
        [BallColor.Green] = 1,
        [BallColor.Yellow] = 2,
        [BallColor.Blue] = 3,
        [BallColor.Red] = 5,
        [BallColor.White] = 9,
    };

    public bool IsStandardArena => ArenaType == ArenaType.Standard;
    public bool IsSpinArena => ArenaType == ArenaType.Spinwheel;
    /// <summary>
    /// The constant is the receiver, so a missing CurrencyCode gives false instead of throwing.
    /// </summary>
    public bool IsCash => ItemCodes.Cash.Equals(CurrencyCode, StringComparison.OrdinalIgnoreCase);

    /// <summary>The same game, whenever it was read.</summary>
    public bool ContentEquals(GameModel? other) => other is not null && Content == other.Content;

    public void SetHeroSpriteDelegate(Func<string?, CancellationToken, FallbackCategory, Task<Sprite?>> loader) => loadHeroSprite = loader;

    /// <summary>
    /// SetHeroSpriteDelegate must have been called on this very instance before, since no
    /// constructor sets the loader.
    /// </summary>
    public Task<Sprite?> GetHeroSprite(CancellationToken token) => loadHeroSprite!(ImageUrl, token, FallbackCategory.GameCardBackground);

    (string?, ArenaType, string?, VisualTier, int, int, string?, int, string?, string?, int, string?, int, int, int, int) Content =>
        (GameConfigId, ArenaType, DisplayName, VisualTier, Timer, GrabCount, GameType, Stake, ImageUrl, CurrencyCode, GameCost, CountryCurrency, Xp,
            RewardMaxValue, RewardValue, RewardWeight);

    /// <summary>
    /// Compares names instead of parsing the text directly, so numbers are not accepted:
    /// "SPINWHEEL" gives Spinwheel, while "1", null or an unknown name gives the fallback.
    /// </summary>
    static T Parse<T>(string? value, T other)
        where T : struct, Enum =>
        Enum.GetNames<T>().FirstOrDefault(name => name.Equals(value, StringComparison.OrdinalIgnoreCase)) is { } found ? Enum.Parse<T>(found) : other;
}
