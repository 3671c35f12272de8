/*
 * Carries the change in the player's level from the end-of-match message into models: the state
 * before, the state after and the steps between. MatchEndedModel builds the outer model, which
 * wraps each part in turn. A part that is missing is logged and filled with zeros.
 */
namespace Game.Games;

public sealed record LevelProgressionDto(LevelSnapshotDto? Before, LevelSnapshotDto? After, List<LevelUpStepDto?>? LevelUps);

/// <param name="Medal">The address of a picture.</param>
public sealed record LevelSnapshotDto(int Level, int Xp, int XpToNextLevel, string? Medal);

public sealed record LevelUpStepDto(int Level, int XpToNextLevel, string? Medal);

/// <summary>What a match has done to the player's level.</summary>
public sealed class LevelProgressionModel
{
    public LevelProgressionModel(LevelProgressionDto? dto)
    {
        if (dto is null)
        {
            Debug.LogWarning("LevelProgressionDto is null");
            // Leaves Before and After null and LevelUps empty.
            return;
        }

        // With a record present, Before and After are not null: a missing snapshot becomes one
        // with level 0 and no medal.
        Before = new LevelSnapshotModel(dto.Before);
        After = new LevelSnapshotModel(dto.After);
        // Keeps the order and number of the steps as sent; a null step becomes one with level 0.
        LevelUps.AddRange((dto.LevelUps ?? []).Select(step => new LevelUpStepModel(step)));
    }

    public LevelSnapshotModel? Before { get; }
    public LevelSnapshotModel? After { get; }

    /// <summary>Each level that was reached.</summary>
    public List<LevelUpStepModel> LevelUps { get; } = [];
}

public sealed class LevelSnapshotModel
{
    public LevelSnapshotModel(LevelSnapshotDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("LevelSnapshotDto is null");
        (Level, Xp, XpToNextLevel, Medal) = (dto?.Level ?? 0, dto?.Xp ?? 0, dto?.XpToNextLevel ?? 0, dto?.Medal);
    }

    public int Level { get; }
    public int Xp { get; }
    public int XpToNextLevel { get; }
    public string? Medal { get; }
}

public sealed class LevelUpStepModel
{
    public LevelUpStepModel(LevelUpStepDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("LevelUpStepDto is null");
        (Level, XpToNextLevel, Medal) = (dto?.Level ?? 0, dto?.XpToNextLevel ?? 0, dto?.Medal);
    }

    public int Level { get; }
    public int XpToNextLevel { get; }
    public string? Medal { get; }
}
