/*
 * Reads the packs offered for a low balance and turns each entry into the same ShopBundleModel
 * that the shop uses.
 */
using Newtonsoft.Json;

namespace Game.Shop;

public sealed class OutOfBalanceOptionsResponseDto
{
    public List<OutOfBalanceOptionDto?>? Options { get; init; }
}

public sealed class OutOfBalanceOptionDto
{
    /// <summary>
    /// Required, so Newtonsoft.Json throws when the id is absent or null.
    /// </summary>
    [JsonProperty("productId", Required = Required.Always)]
    public string ProductId { get; init; } = "";

    public string? Title { get; init; }

    public string? Subtitle { get; init; }

    public string? ImageRef { get; init; }

    public List<AssetDto?>? Assets { get; init; }

    public bool Recommended { get; init; }

    public ShopBundlePriceDto? Price { get; init; }

    public List<ShopBundleItemDto?>? Items { get; init; }
}

/// <summary>The packs that help a player who lacks the money for a game.</summary>
public sealed class OutOfBalanceOptionsModel(OutOfBalanceOptionsResponseDto? dto)
{
    /// <summary>
    /// A null response or list gives an empty list, and OfType drops null entries, so the model's
    /// constructor gets no null.
    /// </summary>
    public IReadOnlyList<ShopBundleModel> Options { get; } = [.. (dto?.Options ?? []).OfType<OutOfBalanceOptionDto>().Select(option => new ShopBundleModel(option))];
}
