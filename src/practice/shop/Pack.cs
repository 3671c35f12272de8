/*
 * Describes one thing that can be had in the shop, and shapes it for the app. Shown gives the form
 * for the shop's list and AsOption the form for a choice of packs; both take price and items from
 * the same two private properties, so a change there reaches both. A pack with a StoreProduct is
 * marked as Iap in either form.
 */
using System.Globalization;
using Practice.Pictures;

namespace Practice.Shop;

/// <summary>Something for sale, or for free. Prices in cents.</summary>
public sealed record Pack(string Id, string Title, string Picture, int Price, Dictionary<string, int> Items)
{
    public string Subtitle { get; init; } = "";
    public int? PriceBefore { get; init; }
    public int Discount { get; init; }

    /// <summary>How long it is on offer.</summary>
    public int? Days { get; init; }

    /// <summary>Set where the phone's store takes the money.</summary>
    public string? StoreProduct { get; init; }

    /// <summary>
    /// The amounts leave as text and still in cents: 499 becomes "499". Without an earlier price
    /// PriceBeforeDiscount is null.
    /// </summary>
    object PriceShown => new
    {
        Value = Price.ToString(),
        PriceBeforeDiscount = PriceBefore?.ToString(),
        DiscountPercent = Discount,
        Currency = "$",
    };

    object ItemsShown => Items.Select(item => new { Code = item.Key, Quantity = item.Value });

    /// <summary>
    /// 1999 becomes "$19.99". The division is decimal, so no cents are lost, and the invariant
    /// culture keeps the point on servers with other settings.
    /// </summary>
    public static string InDollars(int cents) => string.Create(CultureInfo.InvariantCulture, $"${cents / 100m:0.00}");

    /// <summary>Ends at midnight, so that the shop stays the same all day long.</summary>
    public DateTimeOffset? EndAfter(DateTimeOffset now) => Days is { } days ? new DateTimeOffset(now.UtcDateTime.Date.AddDays(days), TimeSpan.Zero) : null;

    /// <summary>
    /// The caller works out place and endDate, since the pack knows neither its position nor the
    /// time.
    /// </summary>
    public object Shown(PictureFiles pictures, int place, DateTimeOffset? endDate) => new
    {
        Id,
        Title,
        Subtitle,
        Description = "",
        RowOrder = place,
        Iap = StoreProduct is not null,
        ImageRef = pictures.Address(Picture),
        Assets = Array.Empty<object>(),
        EndDate = endDate,
        Price = PriceShown,
        Items = ItemsShown,
    };

    public object AsOption(PictureFiles pictures, bool recommended) => new
    {
        ProductId = Id,
        Code = Id,
        Title,
        Subtitle,
        ImageRef = pictures.Address(Picture),
        Assets = Array.Empty<object>(),
        Iap = StoreProduct is not null,
        Recommended = recommended,
        Price = PriceShown,
        Items = ItemsShown,
    };
}
