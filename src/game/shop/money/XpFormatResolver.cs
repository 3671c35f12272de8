using System.Globalization;

namespace Game.Shop;

/// <summary>Experience as short text. Cut, not rounded: nobody sees points that he has not got.</summary>
public static class XpFormatResolver
{
    public static string Format(double amount)
    {
        var size = Math.Abs(amount);
        var (unit, suffix) = size switch
        {
            >= 1_000_000 => (1_000_000, "m"),
            >= 1_000 => (1_000, "k"),
            _ => (1, ""),
        };
        // Multiplied first: 2300 / 1000 * 100 is a little less than 230.
        var cut = Math.Truncate(size * 100 / unit) / 100;
        return (amount < 0 ? "-" : "") + cut.ToString("0.##", CultureInfo.InvariantCulture) + suffix;
    }
}
