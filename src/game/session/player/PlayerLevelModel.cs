/*
 * Holds the player's level in two shapes: PlayerLevelResponseDto as the back end sends it and
 * PlayerLevelModel as the game uses it. A constructor on each side copies the five values across,
 * so a new value has to be added to both copies.
 */
namespace Game.Session;

[AllRequired]
public sealed class PlayerLevelResponseDto
{
    /// <summary>
    /// Needed beside the other constructor for object initialisers, such as the one PlayerManager
    /// uses for its dummy.
    /// </summary>
    public PlayerLevelResponseDto()
    {
    }

    public PlayerLevelResponseDto(PlayerLevelModel model) =>
        (CurrentLevel, CurrentXp, XpToNextLevel, CurrentLevelMedal, NextLevelMedal) =
        (model.CurrentLevel, model.CurrentXp, model.XpToNextLevel, model.CurrentLevelMedal, model.NextLevelMedal);

    public int CurrentLevel { get; init; }

    public int CurrentXp { get; init; }

    public int XpToNextLevel { get; init; }

    public string? CurrentLevelMedal { get; init; }

    public string? NextLevelMedal { get; init; }
}

public sealed class PlayerLevelModel
{
    public PlayerLevelModel()
    {
    }

    public PlayerLevelModel(PlayerLevelResponseDto? dto)
    {
        // Level and XP then stay 0 and the medals null.
        if (dto is null)
        {
            Debug.LogWarning("PlayerLevelResponseDto is null");
            return;
        }

        (CurrentLevel, CurrentXp, XpToNextLevel, CurrentLevelMedal, NextLevelMedal) =
            (dto.CurrentLevel, dto.CurrentXp, dto.XpToNextLevel, dto.CurrentLevelMedal, dto.NextLevelMedal);
    }

    public int CurrentLevel { get; set; }
    public int CurrentXp { get; }
    public int XpToNextLevel { get; }

    /// <summary>The address of a picture.</summary>
    public string? CurrentLevelMedal { get; }

    public string? NextLevelMedal { get; }
}
