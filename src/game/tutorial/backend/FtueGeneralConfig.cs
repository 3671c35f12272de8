/*
 * Holds what the back end answers about a tutorial, and the model made from it. Nearly everything
 * in the answer may be null, so the model takes over what is there and leaves the rest null.
 */
namespace Game.Tutorial;

public sealed record FtueGeneralResponseDto(string? Status, FtueMetaDto? Meta, List<FtueItemDto?>? Items);

public sealed record FtueMetaDto(VideoConfig? VideoConfig, GameConfig? GameConfig, LevelProgressionDto? LevelProgression);

public sealed record FtueItemDto(string? Code, int Quantity);

/// <summary>Where the recorded match and its script are.</summary>
public sealed record VideoConfig(string? JsonPath, string? VideoPath);

/// <param name="Timer">The length of the match in seconds.</param>
public sealed record GameConfig(string? GameConfigId, int Timer, int Xp, string? ArenaType, int GrabCount);

/// <summary>What a tutorial shows and gives.</summary>
public sealed class FtueGeneralConfig
{
    /// <summary>
    /// A null dto gives a model with null properties and no rewards, so TutorialResource can pass
    /// on an answer without data.
    /// </summary>
    public FtueGeneralConfig(FtueGeneralResponseDto? dto)
    {
        if (dto is null)
        {
            Debug.LogWarning("[FtueGeneralConfig] dto is null");
            return;
        }

        (Status, VideoConfig, GameConfig) = (dto.Status, dto.Meta?.VideoConfig, dto.Meta?.GameConfig);
        LevelProgression = dto.Meta?.LevelProgression is { } progression ? new(progression) : null;
        foreach (var item in dto.Items ?? [])
        {
            // One unknown code costs only its own item; the rest still become rewards. The item!
            // below relies on the parser refusing the null code of a null item.
            if (ItemCodeParser.TryFromRawCode(item?.Code, out var code))
                Rewards.Add(new RewardData(code, item!.Quantity));
            else
                Debug.LogWarning("[FtueGeneralConfig] Unknown item code: " + item?.Code);
        }
    }

    public string? Status { get; }

    public VideoConfig? VideoConfig { get; }

    public GameConfig? GameConfig { get; }

    public LevelProgressionModel? LevelProgression { get; }

    public List<RewardData> Rewards { get; } = [];
}
