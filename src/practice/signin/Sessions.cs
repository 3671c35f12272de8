/*
 * Keeps one row for each sign-in and hands out two tokens for it: a signed access token that names
 * the row, and a refresh token of which only the hash is stored. Start opens a session, Refresh
 * exchanges its tokens, FindPlayer checks an access token against the row, and End deletes the
 * row. Revoke spoils either kind of token and leaves the row in place.
 */
using System.Security.Cryptography;
using System.Text;
using Practice.Control;
using Practice.Players;
using Practice.Rules;
using Practice.Storage;

namespace Practice.SignIn;

/// <summary>Who is signed in. Tokens are handed out here and looked at here, nowhere else.</summary>
public sealed class Sessions(Database database, Tokens tokens, Keys keys, PlayerBook players, SwitchBoard switches, TimeProvider clock)
{
    const string Purpose = "access";

    sealed record Session
    {
        public string Id { get; init; } = "";
        public string PlayerId { get; init; } = "";
        public string Provider { get; init; } = "";
        public long RefreshUntil { get; init; }
        /// <summary>
        /// Copied into each access token; FindPlayer accepts only the number that the row has now.
        /// </summary>
        public int Round { get; init; }
    }

    public TokenPair Start(Player player, string provider)
    {
        RefuseSuspended(player);
        var session = new Session { Id = Guid.NewGuid().ToString(), PlayerId = player.Id, Provider = provider };
        var refresh = RandomNumberGenerator.GetHexString(64, lowercase: true);
        // No round is given here, while the first access token is signed with 0, so the table has
        // to start new rows at 0.
        database.Execute("""
            insert into session (id, player_id, provider, refresh_hash, refresh_until) values (@Id, @PlayerId, @Provider, @hash, @until)
            """, new { session.Id, session.PlayerId, session.Provider, hash = Hash(refresh), until = RefreshEnd() });
        return new TokenPair(AccessToken(session, player), refresh);
    }

    /// <summary>The answer can get lost on its way, so a token counts until one of the new pair has been used, and brings the same refresh token each time.</summary>
    public TokenPair Refresh(string refreshToken) => database.Transaction(() =>
    {
        var used = Hash(refreshToken);
        // Finds the session by its current hash or by the one before, so a repeated call with the
        // same token gets through.
        var session = Find(used) ?? throw Refusal.SignInNeeded();
        var player = players.Get(session.PlayerId);
        RefuseSuspended(player);
        // Derived from the old token and not drawn at random: if A gives B and the answer is lost,
        // A gives B again. A random token would overwrite the hash of the B already sent.
        var refresh = Convert.ToHexStringLower(HMACSHA256.HashData(keys.Signing("refresh"), Encoding.UTF8.GetBytes(refreshToken)));
        // There is one former hash for each session. When B is exchanged for C, B takes the place
        // of A, and A is no longer found.
        database.Execute("""
            update session set refresh_hash = @hash, refresh_until = @until where id = @Id;
            insert into former_refresh (session_id, refresh_hash) values (@Id, @used) on conflict (session_id) do update set refresh_hash = @used;
            """, new { session.Id, used, hash = Hash(refresh), until = RefreshEnd() });
        // The old token's hash goes into the access token, so that its first use can show that the
        // new pair has arrived.
        return new TokenPair(AccessToken(session, player, used), refresh);
    });

    /// <summary>The player whom an access token stands for; null when it is bad, old or revoked, or the player is suspended.</summary>
    public Player? FindPlayer(string? accessToken)
    {
        if (tokens.Read(Purpose, accessToken) is not { } claims)
            return null;
        // The app holds the new pair, so the former refresh token stops counting now.
        if (claims.TryGetValue("replaces", out var former))
            database.Execute("delete from former_refresh where refresh_hash = @former", new { former });
        // The signature alone is not enough: the session must still exist with the same round, and
        // the player must not be suspended.
        return database.First<string>("select player_id from session where id = @id and round = @round",
                new { id = claims["sessionId"], round = claims["round"] }) is { } playerId
            && players.Find(playerId) is { IsSuspended: false } player ? player : null;
    }

    public void End(string? accessToken)
    {
        // Expired tokens are read too, so signing out works after the access token has run out.
        // With the row gone, the refresh token finds nothing either.
        if (tokens.Read(Purpose, accessToken, evenIfOld: true) is { } claims)
        {
            database.Execute("delete from session where id = @id", new { id = claims["sessionId"] });
        }
    }

    public void Revoke(string playerId, bool access, bool refresh)
    {
        // Access tokens signed with round 0 fail once the row says 1. A refresh token still works
        // and brings one with the new round.
        if (access)
            database.Execute("update session set round = round + 1 where player_id = @playerId", new { playerId });
        // Zero lies before any present time, so Find passes over the session.
        if (refresh)
            database.Execute("update session set refresh_until = 0 where player_id = @playerId", new { playerId });
    }

    /// <summary>
    /// The left join keeps sessions that have no former hash. The end time holds for both hashes.
    /// </summary>
    Session? Find(string refreshHash) => database.First<Session>("""
        select session.* from session left join former_refresh on session_id = id
        where @refreshHash in (session.refresh_hash, former_refresh.refresh_hash) and refresh_until > @now
        """, new { refreshHash, now = clock.GetUtcNow().ToUnixTimeMilliseconds() });

    /// <param name="replaces">Hash of the refresh token for which it was given.</param>
    string AccessToken(Session session, Player player, string replaces = "") =>
        tokens.Sign(Purpose, TimeSpan.FromSeconds(switches.Current.AccessTokenSeconds), new()
        {
            ["sub"] = player.Id,
            ["sessionId"] = session.Id,
            ["nickname"] = player.Nickname ?? "",
            ["provider"] = session.Provider,
            ["round"] = session.Round,
            ["replaces"] = replaces,
        });

    /// <summary>
    /// Counted from now at each refresh, so a session in use keeps moving its end forward.
    /// </summary>
    long RefreshEnd() => clock.GetUtcNow().AddSeconds(switches.Current.RefreshTokenSeconds).ToUnixTimeMilliseconds();

    /// <summary>
    /// Start and Refresh refuse with details for the app, whereas FindPlayer just returns null for
    /// a suspended player.
    /// </summary>
    void RefuseSuspended(Player player)
    {
        if (player.IsSuspended)
        {
            throw new Refusal(1705, "This account is suspended", new
            {
                PlayerId = player.Id,
                player.Nickname,
                AccountType = players.IsGuest(player.Id) ? "guest" : "registered",
            });
        }
    }

    /// <summary>
    /// Unsalted, because sessions are looked up by comparing the hash itself.
    /// </summary>
    static string Hash(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
