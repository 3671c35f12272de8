/*
 * Turns the token pair from a login or refresh into a model that knows whether it can be used. The
 * constructor checks in steps, both tokens present, payload readable, expiry plausible, and stops
 * at the first failure with an entry in Errors instead of throwing. AuthService then asks IsValid
 * before it stores the pair.
 */
namespace Game.Session;

/// <summary>The token pair as the back end sends it after a login or a refresh.</summary>
[AllRequired]
public sealed class RefreshTokenDto
{
    public string? AccessToken { get; init; }

    public string? RefreshToken { get; init; }

    public string? TokenType { get; init; }
}

/// <summary>What an access token says about itself.</summary>
public sealed class RefreshedJwtData
{
    public string? SessionId { get; init; }

    public string? Nickname { get; init; }

    public long Iat { get; init; }

    public long Exp { get; init; }

    public string? Provider { get; init; }
}

/// <summary>A token pair that has been looked at: only a valid one may be stored.</summary>
public sealed class RefreshTokenModel
{
    const int TokenExpirySafetySeconds = 5;

    /// <summary>
    /// Stays at the earliest possible moment when the constructor stops early, so such a pair also
    /// counts as expired.
    /// </summary>
    readonly DateTimeOffset tokenExpiryTime;

    public RefreshTokenModel(RefreshTokenDto? dto)
    {
        if (dto is null)
        {
            Errors = Failed("Parse Error", "RefreshTokenDto is null", "RefreshTokenDto is null");
            return;
        }

        AccessToken = dto.AccessToken;
        RefreshToken = dto.RefreshToken;
        if (string.IsNullOrWhiteSpace(AccessToken))
            Errors = Failed("Access Token Error", "Missing access token");
        else if (string.IsNullOrWhiteSpace(RefreshToken))
            Errors = Failed("Refresh Token Error", "Missing refresh token");
        // The payload is parsed only when both tokens are there, so the first error is the one
        // that is kept.
        if (HasErrors)
            return;

        try
        {
            RefreshedAccessToken = Json.Read<RefreshedJwtData>(JwtParser.Parse(AccessToken).PayloadJson);
        }
        catch (Exception failure)
        {
            Errors = Failed("Parse Error", failure.Message, "RefreshTokenDto: Parse Error: " + failure.Message);
            return;
        }

        if (RefreshedAccessToken is null)
        {
            Errors = Failed("Parse Error", "RefreshedJwtData is null");
            return;
        }

        // Exp may be in seconds or milliseconds. Zero, a negative number or a moment beyond
        // DateTimeOffset's range is refused, which also catches a payload without the claim, as
        // Exp is then 0.
        if (!AccessTokenExpiry.TryReadMoment(RefreshedAccessToken.Exp, out var expiry))
        {
            Errors = Failed("Parse Error", "Invalid exp claim");
            return;
        }

        // The pair ends five seconds early, so that it is not taken up just before it runs out.
        // With an Exp of 1700000000 it is valid up to and including 1699999995.
        tokenExpiryTime = expiry.AddSeconds(-TokenExpirySafetySeconds);
        Debug.Log($"New access token will expire at {tokenExpiryTime:u}");

        // A missing or unknown provider is no error: the pair stays valid. Provider then keeps its
        // default, which is Google, hence the need to ask HasProvider first.
        HasProvider = EnumParseUtil.TryParseDefined<LogInType>(RefreshedAccessToken.Provider, out var provider, ignoreCase: true);
        if (HasProvider)
            Provider = provider;
        else
            Debug.LogWarning("Provider claim is missing or invalid: " + RefreshedAccessToken.Provider);
    }

    public string? AccessToken { get; }
    public string? RefreshToken { get; }
    public RefreshedJwtData? RefreshedAccessToken { get; }

    /// <summary>Has meaning only when <see cref="HasProvider"/> is true.</summary>
    public LogInType Provider { get; }

    public bool HasProvider { get; }
    public IReadOnlyDictionary<string, string> Errors { get; } = new Dictionary<string, string>();
    public bool HasErrors => Errors.Count > 0;
    public bool HasTokens => !string.IsNullOrWhiteSpace(AccessToken) && !string.IsNullOrWhiteSpace(RefreshToken);

    public bool IsValid(DateTimeOffset now) => HasTokens && !HasErrors && IsTokenExpiryValid(now);

    public bool IsTokenExpiryValid(DateTimeOffset now) => tokenExpiryTime >= now;

    static Dictionary<string, string> Failed(string name, string message, string? warning = null)
    {
        Debug.LogWarning(warning ?? "RefreshTokenDto: " + message);
        return new() { [name] = message };
    }
}
