/*
 * Lets a player into cash games only once his location is confirmed. Sign makes a short-lived
 * token, Accept checks it and sets is_located, Demand asks for that mark before a game, and Forget
 * clears it. The SwitchBoard can force a refusal, turn the demand off or make it count for one
 * game only.
 */
using System.Collections.Concurrent;
using Practice.Control;
using Practice.Players;
using Practice.Rules;
using Practice.SignIn;
using Practice.Storage;

namespace Practice.Location;

/// <summary>Whoever plays for cash has to show where he is: the phone's service signs it, the game looks at the signature.</summary>
public sealed class LocationDesk(Database database, Tokens tokens, SwitchBoard switches)
{
    const string Purpose = "location";
    static readonly TimeSpan AnswerLife = TimeSpan.FromMinutes(5);

    readonly ConcurrentDictionary<string, bool> used = [];

    public string Sign(string playerId) =>
        tokens.Sign(Purpose, AnswerLife, new() { ["sub"] = playerId, ["jti"] = Guid.NewGuid().ToString() });

    public void Accept(Player player, string answer)
    {
        var wish = switches.Current.Location;
        // Comes before the token is read, so a forced refusal does not use up the answer.
        if (wish.ValueKind == System.Text.Json.JsonValueKind.Object && wish.TryGetProperty("refuse", out var code))
            throw Refused(code.GetInt32());

        if (tokens.Read(Purpose, answer) is not { } claims)
        {
            // Read again with the age ignored, to tell an answer that is merely too old, 2304,
            // from one that does not hold at all, 2305.
            throw Refused(tokens.Read(Purpose, answer, evenIfOld: true) is null ? 2305 : 2304);
        }

        // The player is compared first, so an answer sent by somebody else is not marked as used.
        // TryAdd fails for an id seen before, so each answer counts once.
        if (!player.Id.Equals(claims["sub"]) || !used.TryAdd((string)claims["jti"], true))
            throw Refused(2305);
        database.Execute("update player set is_located = 1 where id = @Id", player);
    }

    public void Forget(Player player)
    {
        // The row decides, not the Player object read earlier: of two calls at once only one
        // changes it, and the other is refused.
        if (database.Execute("update player set is_located = 0 where id = @Id and is_located = 1", player) == 0)
            throw Refused(2302);
    }

    /// <summary>A game for cash is about to be entered.</summary>
    public void Demand(Player player)
    {
        var wish = switches.Current.Location.ToString();
        if (wish == "off")
            return;
        if (!player.IsLocated)
            throw new Refusal(2300, "Please confirm where you are", new { Reason = "7" }, StatusCodes.Status412PreconditionFailed);
        // Uses up the confirmation, so the next game needs a new one. An object as the wish
        // matches neither word, so the mark is demanded but kept.
        if (wish == "always")
            Forget(player);
    }

    static Refusal Refused(int code) => new(code, "The location check did not go through", status: StatusCodes.Status409Conflict);
}
