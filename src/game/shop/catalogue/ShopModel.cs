/*
 * Builds the shop's catalogue from the back end's page of sections. ShopModel passes each section
 * through ShopSectionModel.Read, which refuses unusable types, and sorts the rest; each section
 * then sorts and builds its own packs. ContentEquals runs down the same levels to tell whether two
 * catalogues hold the same content.
 */
using Newtonsoft.Json;

namespace Game.Shop;

public sealed class ShopSectionDto
{
    [JsonProperty("sectionType", Required = Required.Always)]
    public string SectionType { get; init; } = "";

    /// <summary>Only for a section that opens at a level.</summary>
    public ShopSectionLockDto? Lock { get; init; }

    public List<ShopBundleDto?>? Items { get; init; }
}

public sealed class ShopSectionLockDto
{
    public int UnlocksAtLevel { get; init; }
}

/// <summary>Everything for sale, section by section in the order in which the shop shows them.</summary>
public sealed class ShopModel
{
    public ShopModel(PageResponseDto<ShopSectionDto>? dto)
    {
        if (dto is null)
            Debug.LogWarning("ShopModel: DTO is null");
        // The first OfType drops null entries, the second the sections that Read refused. Sorting
        // follows the numbers of StoreItemType, so renumbering that enum reorders the shop;
        // sections of equal type keep their received order.
        Sections = [.. (dto?.Items ?? []).OfType<ShopSectionDto>().Select(ShopSectionModel.Read).OfType<ShopSectionModel>().OrderBy(section => section.SectionType)];
    }

    public IReadOnlyList<ShopSectionModel> Sections { get; }

    /// <summary>
    /// The counts are compared first because Zip stops at the shorter list and would miss extra
    /// sections.
    /// </summary>
    public bool ContentEquals(ShopModel? other) =>
        other is not null && Sections.Count == other.Sections.Count && Sections.Zip(other.Sections).All(pair => pair.First.ContentEquals(pair.Second));
}

public sealed class ShopSectionModel(StoreItemType sectionType, ShopSectionDto dto)
{
    public StoreItemType SectionType { get; } = sectionType;

    /// <summary>
    /// Without a lock this is 0, which any player level from 0 up satisfies.
    /// </summary>
    public int UnlocksAtLevel { get; } = dto.Lock?.UnlocksAtLevel ?? 0;

    /// <summary>
    /// OrderBy is stable, so packs with the same RowOrder keep the order in which they came.
    /// </summary>
    public IReadOnlyList<ShopBundleModel> Bundles { get; } =
    [
        .. (dto.Items ?? []).OfType<ShopBundleDto>().OrderBy(pack => pack.RowOrder)
            .Select(pack => new ShopBundleModel(pack, isDeposit: sectionType is StoreItemType.Deposit or StoreItemType.Booster)),
    ];

    /// <summary>None for a kind of section that this version does not know, and for one of no kind.</summary>
    public static ShopSectionModel? Read(ShopSectionDto dto)
    {
        if (EnumParseUtil.TryParseDefined<StoreItemType>(dto.SectionType, out var type, ignoreCase: true) && type != StoreItemType.Nothing)
            return new(type, dto);
        Debug.LogWarning($"ShopSectionModel: Shop Section type {dto.SectionType} not defined");
        return null;
    }

    /// <summary>
    /// The level itself counts: a section with 5 is open at level 5 and closed at 4.
    /// </summary>
    public bool IsUnlocked(int playerLevel) => playerLevel >= UnlocksAtLevel;

    public bool ContentEquals(ShopSectionModel other) =>
        (SectionType, UnlocksAtLevel, Bundles.Count) == (other.SectionType, other.UnlocksAtLevel, other.Bundles.Count)
        && Bundles.Zip(other.Bundles).All(pair => pair.First.ContentEquals(pair.Second));
}
