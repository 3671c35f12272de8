using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;
using Practice.Storage;

namespace Practice.SignIn;

/// <summary>Signed statements of this server. One made for one purpose is worth nothing for another.</summary>
public sealed class Tokens(Keys keys, TimeProvider clock)
{
    readonly JsonWebTokenHandler handler = new() { SetDefaultTimesOnTokenCreation = false };

    public string Sign(string purpose, TimeSpan life, Dictionary<string, object> claims)
    {
        var now = clock.GetUtcNow().UtcDateTime;
        return handler.CreateToken(new SecurityTokenDescriptor
        {
            Audience = purpose,
            IssuedAt = now,
            Expires = now + life,
            Claims = claims,
            SigningCredentials = new SigningCredentials(Key(purpose), SecurityAlgorithms.HmacSha256),
        });
    }

    /// <summary>Null unless it is ours, made for this purpose, and still good (or allowed to be old).</summary>
    public IDictionary<string, object>? Read(string purpose, string? token, bool evenIfOld = false)
    {
        // Nothing is fetched for this check, so its task is already over.
        var check = handler.ValidateTokenAsync(token, new TokenValidationParameters
        {
            ValidAlgorithms = [SecurityAlgorithms.HmacSha256],
            IssuerSigningKey = Key(purpose),
            ValidAudience = purpose,
            ValidateIssuer = false,
            LifetimeValidator = (_, expires, _, _) => expires is { } end && (evenIfOld || end > clock.GetUtcNow().UtcDateTime),
        }).GetAwaiter().GetResult();
        return check.IsValid ? check.Claims : null;
    }

    SymmetricSecurityKey Key(string purpose) => new(keys.Signing(purpose));
}
