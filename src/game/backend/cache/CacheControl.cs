/*
 * Reads the cache-control header of a response into a public flag and an expiry time. For example,
 * "public, max-age=60" at 12:00:00 gives a public answer that expires at 12:01:00.
 */
using System.Globalization;

namespace Game.Backend;

public readonly record struct CacheControl(bool IsPublic, bool HasMaxAge, DateTime ExpiresAt)
{
    const string MaxAgeKey = "max-age=";
    const int MaxAgeSeconds = 86400;

    public static CacheControl Parse(HttpResponse response, DateTime nowUtc)
    {
        var parsed = new CacheControl(false, false, DateTime.MinValue);
        // A missing or empty header gives not public, no max-age and the earliest possible date.
        if (response.Headers?.GetValueOrDefault("cache-control") is not { Length: > 0 } value)
            return parsed;

        foreach (var piece in value.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (piece.Equals("public", StringComparison.OrdinalIgnoreCase))
            {
                parsed = parsed with { IsPublic = true };
            }
            else if (piece.StartsWith(MaxAgeKey, StringComparison.OrdinalIgnoreCase)
                && int.TryParse(piece.AsSpan(MaxAgeKey.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds))
            {
                // Limits the age to between 0 and 86400 seconds: 100000 becomes one day, and -5
                // expires at once. A number that does not parse is skipped.
                parsed = parsed with { HasMaxAge = true, ExpiresAt = nowUtc.AddSeconds(Math.Clamp(seconds, 0, MaxAgeSeconds)) };
            }
        }

        return parsed;
    }
}
