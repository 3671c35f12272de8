namespace Game.Items;

public enum ItemState
{
    Unlocked = 0,
    Locked = 10,
    ComingSoon = 20,
}

/// <summary>Something that the player owns, or could.</summary>
public sealed class PlayerItemModel(PlayerItemDto dto)
{
    public string Code { get; } = dto.Item!.Code!;
    public string? Name { get; } = dto.Item.Name;
    public string? Description { get; } = dto.Item.Description;
    public int Quantity { get; } = dto.Quantity ?? 0;
    public RemoteImageModel Icon { get; } = new(dto.Item.IconPath, dto.Item.Assets);

    /// <summary>"booster", "avatar", "border" and the like.</summary>
    public string? Group { get; } = dto.Item.Group;

    /// <summary>A state that this version does not know keeps the item locked.</summary>
    public ItemState State { get; } = EnumParseUtil.TryParseDefined(dto.State, out ItemState state, ignoreCase: true) ? state : ItemState.Locked;

    public bool ContentEquals(PlayerItemModel? other) =>
        other is not null
        && (Code, Name, Description, Quantity, Group, State) == (other.Code, other.Name, other.Description, other.Quantity, other.Group, other.State)
        && Icon.ContentEquals(other.Icon);
}
