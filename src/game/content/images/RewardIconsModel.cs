/*
 * Turns the back end's page of reward icons into pairs of item code and RemoteImageModel. Missing
 * input is logged and leaves nulls or an empty list, so RewardIconsService checks each pair before
 * it registers it.
 */
namespace Game.Content;

public sealed class RewardIconDto
{
    public string? Code { get; init; }

    public string? IconPath { get; init; }

    public List<AssetDto>? Assets { get; init; }
}

public sealed class RewardIconModel
{
    public RewardIconModel(RewardIconDto? dto)
    {
        if (dto is null)
        {
            Debug.LogWarning("RewardIconModel: Dto is null");
            return;
        }

        Code = dto.Code;
        Image = new RemoteImageModel(dto.IconPath, dto.Assets);
    }

    public RewardIconModel(string code, string iconPath)
    {
        Code = code;
        Image = new RemoteImageModel(iconPath);
    }

    public string? Code { get; }
    public RemoteImageModel? Image { get; }
}

/// <summary>The back end's picture for each item code.</summary>
public sealed class RewardIconsModel
{
    public RewardIconsModel(PageResponseDto<RewardIconDto>? dto)
    {
        if (dto is null)
            Debug.LogWarning("RewardIconsModel: Received null dto");
        else if (dto.Items is null)
            Debug.LogWarning("RewardIconsModel: dto has null items");
        else
            RewardIcons = [.. dto.Items.Select(icon => new RewardIconModel(icon))];
    }

    /// <summary>
    /// The initialiser runs before the constructor, so this stays empty for a null page or null
    /// items. A null entry still becomes a model, with null Code and Image.
    /// </summary>
    public IReadOnlyList<RewardIconModel> RewardIcons { get; } = [];
}
