/*
 * Maps the HTTP routes that start, renew and end a session, link or unlink a sign-in provider, and
 * look a player up by user id. Login runs through three helpers in turn: HostedUsers vouches for
 * the identity, PlayerBook finds or creates the player, and Sessions starts the session. The
 * handlers keep no state between requests, and they turn a caller down by throwing a Refusal.
 */
using Practice.Hosted;
using Practice.Items;
using Practice.Levels;
using Practice.Players;
using Practice.Rules;

namespace Practice.SignIn;

/// <summary>Ways into the game, and out of it.</summary>
public static class SignInEndpoints
{
    sealed record Identity(string Provider, string Token, string UserId);

    sealed record RefreshRequest(string RefreshToken);

    sealed record ProviderRequest(string Provider);

    public static void MapSignIn(this RouteGroupBuilder game)
    {
        game.MapPost("/api/auth/login", (Identity identity, HostedUsers users, PlayerBook players, Sessions sessions) =>
        {
            // Any other status than 422 would leave the player with an empty message.
            if (!users.Knows(identity.Token, identity.UserId, identity.Provider))
                throw new Refusal(401, "This sign-in is not valid");
            // The first login of a user id also creates its player, so there is no separate step
            // for registering.
            return sessions.Start(players.FindOrCreate(identity.UserId), identity.Provider);
        }).Public();

        game.MapPost("/api/auth/refresh", (RefreshRequest request, Sessions sessions) => sessions.Refresh(request.RefreshToken)).Public();

        // Open to old tokens as well: to somebody who leaves, an expired session is no news.
        game.MapPost("/api/auth/logout", (HttpContext context, Sessions sessions) => sessions.End(context.BearerToken())).Public();

        game.MapPost("/api/auth/add-provider", (Identity identity, Player player, HostedUsers users, PlayerBook players) =>
        {
            // The token must belong to this very user id and provider before anything is linked;
            // the non-null mark on Find below rests on this check.
            if (!users.Knows(identity.Token, identity.UserId, identity.Provider))
                throw new Refusal(401, "This sign-in is not valid");
            players.AddIdentity(player.Id, users.Find(identity.UserId)!);
            return Answer.Ok;
        });

        // Minimal APIs do not infer a body for DELETE, so without FromBody this parameter would
        // not be bound from it.
        game.MapDelete("/api/auth/provider", ([Microsoft.AspNetCore.Mvc.FromBody] ProviderRequest request, Player player, PlayerBook players) =>
        {
            players.RemoveIdentity(player.Id, request.Provider);
            return Answer.Ok;
        });

        game.MapGet("/api/auth/player-by-firebase-uid/{userId}", (string userId, PlayerBook players, ItemCatalogue items) =>
        {
            var player = players.FindByUser(userId) ?? throw new Refusal(1504, "There is no such player");
            // CurrentXp below comes from this level, not straight from player.Xp, from which the
            // level is worked out.
            var level = Level.At(player.Xp);
            return new
            {
                Nickname = player.Nickname ?? "",
                Cosmetics = items.Cosmetics(player.Avatar, player.Border),
                CurrentLevel = level.Number,
                CurrentXp = level.Xp,
                level.XpToNextLevel,
            };
        });
    }
}
