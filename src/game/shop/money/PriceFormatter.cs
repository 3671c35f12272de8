/*
 * Writes a price with its currency symbol on the proper side, spaced or not. Resolve turns a code
 * or symbol into a CurrencyFormat, from the known tables, then the system's cultures, then the
 * text itself; ResolvePattern then decides side and space from the placement and the culture. The
 * overloads for float let .NET write the number, while those for string only attach the symbol.
 * DefaultPlacement is shared by all callers that pass no placement.
 */
using System.Globalization;

namespace Game.Shop;

/// <summary>Puts the symbol of a currency, given by its code or by the symbol itself, on a price.</summary>
public static class PriceFormatter
{
    /// <summary>
    /// These are .NET's own numbers for CurrencyPositivePattern, read from cultures and written
    /// back to them, so they must not be renumbered.
    /// </summary>
    const int SymbolLeft = 0, SymbolRight = 1, SymbolLeftSpaced = 2, SymbolRightSpaced = 3;

    /// <summary>
    /// The flag tells whether the symbol stands on the left when placement follows the currency.
    /// </summary>
    static readonly Dictionary<string, CurrencyFormat> KnownCurrencies = new(StringComparer.OrdinalIgnoreCase)
    {
        ["USD"] = new("$", true),
        ["EUR"] = new("€", false),
        ["GBP"] = new("£", true),
        ["PLN"] = new("zł", false),
        ["UAH"] = new("₴", false),
        ["CZK"] = new("Kč", false),
        ["HUF"] = new("Ft", false),
        ["RON"] = new("lei", false),
        ["SEK"] = new("kr", false),
        ["NOK"] = new("kr", false),
        ["DKK"] = new("kr", false),
        ["CHF"] = new("CHF", true),
        ["TRY"] = new("₺", true),
        ["ILS"] = new("₪", true),
        ["INR"] = new("₹", true),
        ["JPY"] = new("¥", true),
        ["CNY"] = new("¥", true),
        ["KRW"] = new("₩", true),
        ["CAD"] = new("CA$", true),
        ["AUD"] = new("A$", true),
        ["NZD"] = new("NZ$", true),
        ["MXN"] = new("MX$", true),
        ["BRL"] = new("R$", true),
    };

    /// <summary>
    /// SEK, NOK and DKK share "kr", and JPY and CNY share "¥"; without DistinctBy, ToDictionary
    /// would throw on the repeated key. Static fields initialise in textual order, so this must
    /// stay below KnownCurrencies.
    /// </summary>
    static readonly Dictionary<string, CurrencyFormat> KnownSymbols =
        KnownCurrencies.Values.DistinctBy(format => format.Symbol).ToDictionary(format => format.Symbol);

    // What the system's cultures say of all other codes; null where no culture uses one. Looking through them takes long.
    static readonly Dictionary<string, CurrencyFormat?> RegionalCache = new(StringComparer.OrdinalIgnoreCase);

    public static CurrencyPlacementSource DefaultPlacement { get; set; }

    /// <summary>A price as the culture writes prices; whole ones without cents.</summary>
    public static string Format(float value, string? currency, CurrencyPlacementSource? placement = null) =>
        Format(value, currency, SelectedCulture, placement ?? DefaultPlacement);

    public static string Format(float value, string? currency, CultureInfo culture, CurrencyPlacementSource placement)
    {
        // A copy, because the symbol and pattern are changed below and the culture's own format
        // must stay as it is.
        var number = (NumberFormatInfo)culture.NumberFormat.Clone();
        if (Resolve(currency) is not { } format)
            return value.ToString("N" + number.CurrencyDecimalDigits, number);
        number.CurrencySymbol = format.Symbol;
        number.CurrencyPositivePattern = ResolvePattern(format, number, placement);
        // The test is made on rounded cents: 4.999 becomes 500 and prints as a whole 5, while 4.99
        // becomes 499 and keeps two decimals.
        return value.ToString(MathF.Round(value * 100) % 100 == 0 ? "C0" : "C2", number);
    }

    /// <summary>The same for a number that is text already.</summary>
    public static string Format(string amount, string? currency, CurrencyPlacementSource? placement = null) =>
        Format(amount, currency, SelectedCulture, placement ?? DefaultPlacement);

    /// <summary>
    /// The amount is not parsed or regrouped; the culture serves only to place the symbol, and a
    /// blank currency returns the text unchanged.
    /// </summary>
    public static string Format(string amount, string? currency, CultureInfo culture, CurrencyPlacementSource placement)
    {
        if (Resolve(currency) is not { } format)
            return amount;
        return ResolvePattern(format, culture.NumberFormat, placement) switch
        {
            SymbolLeft => format.Symbol + amount,
            SymbolRight => amount + format.Symbol,
            SymbolLeftSpaced => format.Symbol + " " + amount,
            _ => amount + " " + format.Symbol,
        };
    }

    static CultureInfo SelectedCulture => LocalizationService.Culture;

    static CurrencyFormat? Resolve(string? currency)
    {
        currency = currency?.Trim();
        if (string.IsNullOrEmpty(currency))
            return null;
        // Three ASCII letters are taken for a code, anything else for a symbol, so "CA$" is looked
        // up among the symbols. An unlisted symbol is kept as given, with no side of its own.
        if (currency.Length != 3 || !currency.All(char.IsAsciiLetter))
            return KnownSymbols.TryGetValue(currency, out var bySymbol) ? bySymbol : new CurrencyFormat(currency, null);
        return KnownCurrencies.TryGetValue(currency, out var known) ? known : ResolveRegional(currency) ?? new CurrencyFormat(currency.ToUpperInvariant(), null);
    }

    static CurrencyFormat? ResolveRegional(string code)
    {
        // The lock covers search and store, since a Dictionary does not allow concurrent writes. A
        // null result is stored too, so an unknown code costs only one search.
        lock (RegionalCache)
        {
            if (!RegionalCache.TryGetValue(code, out var format))
                RegionalCache[code] = format = FindRegionalFormat(code);
            return format;
        }
    }

    /// <summary>
    /// The first culture that matches decides symbol and side. Cultures whose symbol is merely the
    /// code are passed over, as they tell nothing new.
    /// </summary>
    static CurrencyFormat? FindRegionalFormat(string code)
    {
        foreach (var culture in CultureInfo.GetCultures(CultureTypes.SpecificCultures))
        {
            var number = culture.NumberFormat;
            if (RegionOf(culture)?.ISOCurrencySymbol.Equals(code, StringComparison.OrdinalIgnoreCase) == true
                && !number.CurrencySymbol.Equals(code, StringComparison.OrdinalIgnoreCase))
                return new CurrencyFormat(number.CurrencySymbol, IsOnLeft(number));
        }
        return null;
    }

    static RegionInfo? RegionOf(CultureInfo culture)
    {
        try
        {
            return new RegionInfo(culture.Name);
        }
        catch (ArgumentException)
        {
            return null; // A language without a country.
        }
    }

    static int ResolvePattern(CurrencyFormat format, NumberFormatInfo number, CurrencyPlacementSource placement)
    {
        var byCurrency = placement == CurrencyPlacementSource.Currency;
        // A currency without a side of its own takes the culture's, even when placement follows
        // the currency.
        var isOnLeft = byCurrency && format.SymbolOnLeft is { } side ? side : IsOnLeft(number);
        // By currency, only a right-hand symbol gets a space: "$5" but "5 €". The letter rule
        // below looks at the character next to the number, so CHF gives "CHF 5", and "CA$" touches
        // the number on the left but not on the right.
        var isSpaced = byCurrency ? !isOnLeft : number.CurrencyPositivePattern is SymbolLeftSpaced or SymbolRightSpaced;
        // Letters never touch the number.
        isSpaced |= char.IsLetter(isOnLeft ? format.Symbol[^1] : format.Symbol[0]);
        return isOnLeft ? isSpaced ? SymbolLeftSpaced : SymbolLeft : isSpaced ? SymbolRightSpaced : SymbolRight;
    }

    static bool IsOnLeft(NumberFormatInfo number) => number.CurrencyPositivePattern is SymbolLeft or SymbolLeftSpaced;

    /// <summary>
    /// SymbolOnLeft is null when no custom is known for the currency.
    /// </summary>
    readonly record struct CurrencyFormat(string Symbol, bool? SymbolOnLeft);
}
