namespace Game.Session;

/// <summary>When an access token ends. All in UTC: a player must not be logged out because the clocks go back.</summary>
public static class AccessTokenExpiry
{
    // Below this a moment is given in seconds, from here on in milliseconds.
    const long UnixMillisecondsThreshold = 10_000_000_000;

    public static bool TryGetExpiry(string? token, out DateTimeOffset expiry)
    {
        expiry = default;
        try
        {
            return !string.IsNullOrWhiteSpace(token)
                && Json.Read<RefreshedJwtData>(JwtParser.Parse(token).PayloadJson) is { } claims
                && TryReadMoment(claims.Exp, out expiry);
        }
        catch (Exception)
        {
            return false;
        }
    }

    /// <summary>True also for a token that cannot be read: it has to be replaced.</summary>
    public static bool IsExpiringWithin(string? token, DateTimeOffset now, TimeSpan margin) =>
        !TryGetExpiry(token, out var expiry) || expiry - margin <= now;

    internal static bool TryReadMoment(long unixTime, out DateTimeOffset moment)
    {
        moment = default;
        var milliseconds = unixTime < UnixMillisecondsThreshold ? unixTime * 1000 : unixTime;
        if (unixTime <= 0 || milliseconds > DateTimeOffset.MaxValue.ToUnixTimeMilliseconds())
            return false;
        moment = DateTimeOffset.FromUnixTimeMilliseconds(milliseconds);
        return true;
    }
}
