using System.Globalization;

namespace Game.Shop;

public sealed class ShopBundlePriceDto
{
    /// <summary>In cents, as the text of a number.</summary>
    public string? Value { get; init; }

    public string? PriceBeforeDiscount { get; init; }

    public int DiscountPercent { get; init; }

    public string? Currency { get; init; }
}

/// <summary>What a pack costs, in whole units of its currency, which is a code or a symbol.</summary>
public sealed record ShopBundlePriceModel(float Value, float? PriceBeforeDiscount, int DiscountPercent, string? CurrencySymbol)
{
    public ShopBundlePriceModel(ShopBundlePriceDto? dto)
        : this(Units(dto?.Value) ?? 0, Units(dto?.PriceBeforeDiscount), dto?.DiscountPercent ?? 0, dto?.Currency)
    {
    }

    public string Text => PriceFormatter.Format(Value, CurrencySymbol);

    public string? TextBeforeDiscount => PriceBeforeDiscount is { } before ? PriceFormatter.Format(before, CurrencySymbol) : null;

    public string? TextOfDiscount => DiscountPercent > 0 ? $"-{DiscountPercent}%" : null;

    static float? Units(string? cents) => float.TryParse(cents, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number / 100 : null;
}
