/*
 * Turns the raw items of a pack into code and quantity pairs, dropping null entries and giving an
 * empty list for null.
 */
namespace Game.Shop;

public sealed class ShopBundleItemDto
{
    public string? Code { get; init; }

    public int Quantity { get; init; }
}

/// <summary>One thing in a pack; money and gems are in hundredths.</summary>
public sealed record ShopBundleItemModel(string Code, int Quantity)
{
    public static IReadOnlyList<ShopBundleItemModel> Read(IEnumerable<ShopBundleItemDto?>? items) =>
        [.. (items ?? []).OfType<ShopBundleItemDto>().Select(item => new ShopBundleItemModel(ParseCode(item.Code), item.Quantity))];

    /// <summary>
    /// A code that the parser refuses is kept in upper case, "foo" as "FOO"; a blank one becomes
    /// ItemCodes.Nothing.
    /// </summary>
    static string ParseCode(string? rawCode) =>
        ItemCodeParser.TryFromRawCode(rawCode, out var code) ? code : string.IsNullOrWhiteSpace(rawCode) ? ItemCodes.Nothing : rawCode.ToUpperInvariant();
}
