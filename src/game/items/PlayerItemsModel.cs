namespace Game.Items;

/// <param name="Item">What it is, for everybody.</param>
public sealed record PlayerItemDto(int? Quantity, string? State, PlayerItemDefinitionDto? Item);

public sealed record PlayerItemDefinitionDto(string? Code, string? Name, string? Description, string? IconPath, List<AssetDto?>? Assets, string? Group);

/// <summary>A page of the player's items, in the back end's order.</summary>
public sealed class PlayerItemsModel
{
    public PlayerItemsModel(PageResponseDto<PlayerItemDto>? dto)
    {
        if (dto?.Items is not { } items)
        {
            Debug.LogWarning(dto is null ? "PlayerItemsModel: page response dto is null" : "PlayerItemsModel: dto.items is null");
            return;
        }

        TotalCount = dto.Total;
        foreach (var item in items)
        {
            // One that cannot be read must not cost the player all the others.
            if (string.IsNullOrEmpty(item?.Item?.Code))
                Debug.LogWarning("PlayerItemsModel: skipped an item without a code");
            else
                AvailableItems.Add(new PlayerItemModel(item));
        }
    }

    public List<PlayerItemModel> AvailableItems { get; } = [];

    /// <summary>On all pages together.</summary>
    public int TotalCount { get; }
}
