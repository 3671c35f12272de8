using System.Globalization;

namespace Game.Shop;

/// <summary>Moments as the back end writes them.</summary>
static class Moment
{
    /// <summary>None for a text that is no date: one bad date must not cost the player a whole list.</summary>
    public static DateTimeOffset? Read(string? text) => DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, out var moment) ? moment : null;
}
