using Practice.Players;

namespace Practice.SignIn;

/// <summary>The player on whose behalf a request comes: the one its access token names.</summary>
public static class Caller
{
    public static Player? FindPlayer(this HttpContext context)
    {
        if (!context.Items.TryGetValue(typeof(Caller), out var player))
        {
            context.Items[typeof(Caller)] = player = context.RequestServices.GetRequiredService<Sessions>().FindPlayer(context.BearerToken());
        }

        return (Player?)player;
    }

    public static string? BearerToken(this HttpContext context) =>
        context.Request.Headers.Authorization.ToString() is var header && header.StartsWith("Bearer ", StringComparison.Ordinal) ? header[7..] : null;
}
