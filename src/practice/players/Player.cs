using System.Reflection;
using Practice.Rules;
using Practice.SignIn;

namespace Practice.Players;

/// <summary>A player as he was when he was read. As a parameter of an endpoint: the one who calls.</summary>
public sealed record Player
{
    public string Id { get; init; } = "";
    public string? Nickname { get; init; }
    public string Avatar { get; init; } = "";
    public string Border { get; init; } = "";
    public int Xp { get; init; }
    public bool IsSuspended { get; init; }

    /// <summary>Nothing can be taken out before something was paid in.</summary>
    public bool HasDeposited { get; init; }

    /// <summary>He has shown where he is, so he may play for cash.</summary>
    public bool IsLocated { get; init; }

    public static ValueTask<Player?> BindAsync(HttpContext context, ParameterInfo parameter) =>
        ValueTask.FromResult<Player?>(context.FindPlayer() ?? throw Refusal.SignInNeeded());
}
