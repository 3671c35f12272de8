using System.Security.Cryptography;
using System.Text;
using Practice.Control;
using Practice.Players;
using Practice.Rules;
using Practice.Storage;

namespace Practice.SignIn;

/// <summary>Who is signed in. Tokens are handed out here and looked at here, nowhere else.</summary>
public sealed class Sessions(Database database, Tokens tokens, PlayerBook players, SwitchBoard switches, TimeProvider clock)
{
    const string Purpose = "access";
    static readonly TimeSpan RepeatTime = TimeSpan.FromSeconds(60);

    readonly Lock gate = new();
    readonly Dictionary<string, (TokenPair Pair, DateTimeOffset Until)> justRefreshed = [];

    sealed record Session
    {
        public string Id { get; init; } = "";
        public string PlayerId { get; init; } = "";
        public string Provider { get; init; } = "";
        public long RefreshUntil { get; init; }
        public int Round { get; init; }
    }

    public TokenPair Start(Player player, string provider)
    {
        RefuseSuspended(player);
        var session = new Session { Id = Guid.NewGuid().ToString(), PlayerId = player.Id, Provider = provider };
        var refresh = NewRefreshToken();
        database.Execute("""
            insert into session (id, player_id, provider, refresh_hash, refresh_until) values (@Id, @PlayerId, @Provider, @hash, @until)
            """, new { session.Id, session.PlayerId, session.Provider, hash = Hash(refresh), until = RefreshEnd() });
        return new TokenPair(AccessToken(session, player), refresh);
    }

    /// <summary>An answer can get lost on its way, so a used token brings the same new pair for a while.</summary>
    public TokenPair Refresh(string refreshToken)
    {
        var used = Hash(refreshToken);
        var now = clock.GetUtcNow();
        lock (gate)
        {
            foreach (var old in justRefreshed.Where(entry => entry.Value.Until <= now).Select(entry => entry.Key).ToList())
            {
                justRefreshed.Remove(old);
            }

            if (justRefreshed.TryGetValue(used, out var repeated) && Find(Hash(repeated.Pair.RefreshToken)) is not null)
                return repeated.Pair;

            var session = Find(used) ?? throw Refusal.SignInNeeded();
            var player = players.Get(session.PlayerId);
            RefuseSuspended(player);
            var refresh = NewRefreshToken();
            database.Execute("update session set refresh_hash = @hash, refresh_until = @until where id = @Id",
                new { session.Id, hash = Hash(refresh), until = RefreshEnd() });
            var pair = new TokenPair(AccessToken(session, player), refresh);
            justRefreshed[used] = (pair, now + RepeatTime);
            return pair;
        }
    }

    /// <summary>The player whom an access token stands for; null when it is bad, old or revoked, or the player is suspended.</summary>
    public Player? FindPlayer(string? accessToken) =>
        tokens.Read(Purpose, accessToken) is { } claims
        && database.First<string>("select player_id from session where id = @id and round = @round",
            new { id = claims["sessionId"], round = claims["round"] }) is { } playerId
        && players.Find(playerId) is { IsSuspended: false } player ? player : null;

    public void End(string? accessToken)
    {
        if (tokens.Read(Purpose, accessToken, evenIfOld: true) is { } claims)
        {
            database.Execute("delete from session where id = @id", new { id = claims["sessionId"] });
        }
    }

    public void Revoke(string playerId, bool access, bool refresh)
    {
        if (access)
            database.Execute("update session set round = round + 1 where player_id = @playerId", new { playerId });
        if (refresh)
            database.Execute("update session set refresh_until = 0 where player_id = @playerId", new { playerId });
    }

    Session? Find(string refreshHash) => database.First<Session>(
        "select * from session where refresh_hash = @refreshHash and refresh_until > @now",
        new { refreshHash, now = clock.GetUtcNow().ToUnixTimeMilliseconds() });

    string AccessToken(Session session, Player player) =>
        tokens.Sign(Purpose, TimeSpan.FromSeconds(switches.Current.AccessTokenSeconds), new()
        {
            ["sub"] = player.Id,
            ["sessionId"] = session.Id,
            ["nickname"] = player.Nickname ?? "",
            ["provider"] = session.Provider,
            ["round"] = session.Round,
        });

    long RefreshEnd() => clock.GetUtcNow().AddSeconds(switches.Current.RefreshTokenSeconds).ToUnixTimeMilliseconds();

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

    static string NewRefreshToken() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    static string Hash(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
