using System.Globalization;

namespace TessarExtension;

/// <summary>Milliseconds since 1970 as the player's local time.</summary>
public static class TimestampExtensions
{
    public static DateTime ToLocalDateTime(this long timestamp) => DateTimeOffset.FromUnixTimeMilliseconds(timestamp).LocalDateTime;

    /// <summary>Day, month and year with two digits each.</summary>
    public static string ToFormattedDate(this long timestamp) => timestamp.ToLocalDateTime().ToString("dd/MM/yy", CultureInfo.InvariantCulture);

    public static string ToFormattedTime(this long timestamp, string format) =>
        timestamp.ToLocalDateTime().ToString(format, CultureInfo.CurrentCulture).ToLower(CultureInfo.CurrentCulture);
}
