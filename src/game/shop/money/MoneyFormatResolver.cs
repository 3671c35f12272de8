/*
 * Turns integer amounts into short display text, by currency and by the place that asks. Format
 * scales the amount, Number chooses between full and shortened digits and puts back the sign, and
 * for cash PriceFormatter adds the dollar symbol last.
 */
using System.Globalization;

namespace Game.Shop;

/// <summary>Amounts of the player's currencies as text.</summary>
public static class MoneyFormatResolver
{
    const double ThousandLimit = 1_000, HundredThousandLimit = 100_000, MillionLimit = 1_000_000, HundredMillionLimit = 100_000_000;

    /// <param name="amount">In hundredths for cash and gems, whole for anything else.</param>
    public static string Format(int amount, string currencyCode, FormatRequestSource source) => currencyCode switch
    {
        "CASH" or "BONUS_CASH" => PriceFormatter.Format(Number(amount / 100.0, source), "USD"),
        "GEMS" => Number(ShowsPartsOfGems(source) ? amount / 100.0 : amount / 100, source),
        _ => Number(amount, source),
    };

    /// <summary>
    /// For these places 1250 gems are divided as 12.5; elsewhere integer division cuts them to 12
    /// before formatting.
    /// </summary>
    static bool ShowsPartsOfGems(FormatRequestSource source) =>
        source is FormatRequestSource.FinalReward or FormatRequestSource.ArenaPanel or FormatRequestSource.MachineView or FormatRequestSource.CheatPanel;

    static string Number(double value, FormatRequestSource source)
    {
        // The limits are compared without the sign, so -1250 is shortened like 1250, to "-1.3 K".
        var size = Math.Abs(value);
        var text = source switch
        {
            FormatRequestSource.WithdrawalLimit => Full(size, "#,0"),
            FormatRequestSource.TopHeaderBubble when size < HundredThousandLimit => Full(size, "0"),
            _ => Compact(size),
        };
        return value < 0 ? "-" + text : text;
    }

    /// <summary>
    /// Rounding comes before the test for a whole number, so the pattern fits the digits shown:
    /// with "#,0", 1234.5 gives "1,234.50" and 1234 gives "1,234".
    /// </summary>
    static string Full(double size, string pattern)
    {
        var rounded = Math.Round(size, 2, MidpointRounding.AwayFromZero);
        return rounded.ToString(rounded % 1 == 0 ? pattern : pattern + ".00", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// One decimal is kept only below 100 of a unit: 12,340 gives "12.3 K", 123,456 gives "123 K".
    /// </summary>
    static string Compact(double size) => size switch
    {
        >= MillionLimit => Rounded(size / MillionLimit, size < HundredMillionLimit) + " M",
        >= ThousandLimit => Rounded(size / ThousandLimit, size < HundredThousandLimit) + " K",
        _ => Rounded(size, true),
    };

    static string Rounded(double size, bool withDecimal) =>
        Math.Round(size, withDecimal ? 1 : 0, MidpointRounding.AwayFromZero).ToString("0.#", CultureInfo.InvariantCulture);
}
