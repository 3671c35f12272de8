using Newtonsoft.Json;

namespace Game.Shop;

public sealed class ShopBundleDto
{
    [JsonProperty("id", Required = Required.Always)]
    public string Id { get; init; } = "";

    public string? Title { get; init; }

    public string? Subtitle { get; init; }

    public string? Description { get; init; }

    public string? EndDate { get; init; }

    public int RowOrder { get; init; }

    public string? ImageRef { get; init; }

    public List<AssetDto?>? Assets { get; init; }

    /// <summary>Sold by the phone's store, not on a payment page.</summary>
    public bool Iap { get; init; }

    public ShopBundlePriceDto? Price { get; init; }

    public List<ShopBundleItemDto?>? Items { get; init; }
}

/// <summary>Something for sale: in the shop, in an offer, or for somebody whose balance is too low.</summary>
public sealed class ShopBundleModel
{
    /// <param name="isDeposit">From one of the sections whose packs are paid on a page unless the store sells them.</param>
    public ShopBundleModel(ShopBundleDto dto, bool isDeposit)
    {
        (Id, Title, Subtitle, Description) = (dto.Id, dto.Title, dto.Subtitle, dto.Description);
        EndDate = Moment.Read(dto.EndDate);
        IsPgwDeposit = isDeposit && !dto.Iap;
        Image = new(dto.ImageRef, dto.Assets);
        PriceSettings = new(dto.Price);
        Items = ShopBundleItemModel.Read(dto.Items);
    }

    public ShopBundleModel(OutOfBalanceOptionDto dto)
    {
        (Id, Title, Subtitle, Recommended) = (dto.ProductId, dto.Title, dto.Subtitle, dto.Recommended);
        Image = new(dto.ImageRef, dto.Assets);
        PriceSettings = new(dto.Price);
        Items = ShopBundleItemModel.Read(dto.Items);
    }

    public string Id { get; }
    public string? Title { get; }
    public string? Subtitle { get; }
    public string? Description { get; }

    /// <summary>When it is no longer on offer.</summary>
    public DateTimeOffset? EndDate { get; }

    public RemoteImageModel Image { get; }

    /// <summary>Always paid on a page, whichever store an order names; its card has a word in place of the price.</summary>
    public bool IsPgwDeposit { get; }

    /// <summary>What we would take in the player's place.</summary>
    public bool Recommended { get; }

    public ShopBundlePriceModel PriceSettings { get; }
    public IReadOnlyList<ShopBundleItemModel> Items { get; }

    /// <summary>What stands in for its picture in a section of the shop.</summary>
    public FallbackCategory FallbackPicture(StoreItemType section) => section switch
    {
        StoreItemType.Deposit => Items.Count > 0 ? Items[0].Code.ToFallbackCategory() : FallbackCategory.Cash,
        StoreItemType.Booster => FallbackCategory.Boosters,
        _ => FallbackCategory.ShopItem,
    };

    public bool ContentEquals(ShopBundleModel other) => Content == other.Content && Image.ContentEquals(other.Image) && Items.SequenceEqual(other.Items);

    (string, string?, string?, string?, DateTimeOffset?, bool, bool, ShopBundlePriceModel) Content =>
        (Id, Title, Subtitle, Description, EndDate, IsPgwDeposit, Recommended, PriceSettings);
}
