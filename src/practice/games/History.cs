/*
 * Keeps finished matches in the "played" table, one row for a player's part in a match, and reads
 * them back as lists, counts and win rates. Rows hold only the game's id; its name and currency
 * are looked up in GameCatalogue when the list is made.
 */
using Practice.Storage;

namespace Practice.Games;

/// <summary>The matches that players have behind them.</summary>
public sealed class History(Database database, GameCatalogue games)
{
    public sealed record Played
    {
        public string MatchId { get; init; } = "";
        public string PlayerId { get; init; } = "";
        public string GameId { get; init; } = "";
        public int Position { get; init; }
        public int PlayerCount { get; init; }
        public int Xp { get; init; }
        /// <summary>
        /// JSON text of a Prize array; the default reads back as no prizes.
        /// </summary>
        public string Rewards { get; init; } = "[]";
        /// <summary>
        /// Null when the player did not leave the match.
        /// </summary>
        public long? LeftAt { get; init; }
        public long PlayedAt { get; init; }
    }

    public sealed record Record(int Games, int Wins)
    {
        /// <summary>
        /// 3 wins in 4 games give 0.75. The zero case is needed because 0.0 / 0 would be NaN, which
        /// is no valid JSON number.
        /// </summary>
        public double Rate => Games == 0 ? 0 : (double)Wins / Games;
    }

    /// <summary>
    /// A row that collides with a stored one is dropped without an error, so the first result
    /// stays.
    /// </summary>
    public void Add(Played played) => database.Execute("""
        insert into played (match_id, player_id, game_id, position, player_count, xp, rewards, left_at, played_at)
        values (@MatchId, @PlayerId, @GameId, @Position, @PlayerCount, @Xp, @Rewards, @LeftAt, @PlayedAt) on conflict do nothing
        """, played);

    public bool Has(string playerId, string matchId) =>
        database.First<int>("select count(*) from played where player_id = @playerId and match_id = @matchId", new { playerId, matchId }) > 0;

    /// <summary>
    /// A win needs first place and no leaving: a player in position 1 with left_at set adds to the
    /// games but not to the wins.
    /// </summary>
    public Record RecordOf(string playerId) => new(
        database.First<int>("select count(*) from played where player_id = @playerId", new { playerId }),
        database.First<int>("select count(*) from played where player_id = @playerId and position = 1 and left_at is null", new { playerId }));

    /// <summary>
    /// Newest first. A game with past matches must stay in the catalogue, since Get throws for an
    /// unknown id and the whole list would fail.
    /// </summary>
    public object[] Of(string playerId) =>
    [
        .. from played in database.Query<Played>("select * from played where player_id = @playerId order by played_at desc", new { playerId })
           let game = games.Get(played.GameId)
           select new
           {
               RecordId = played.MatchId,
               played.MatchId,
               DisplayName = game.Name,
               PlayerLeftAt = played.LeftAt,
               played.Position,
               played.PlayedAt,
               CurrencyType = game.Currency,
               Experience = played.Xp,
               played.PlayerCount,
               Rewards = Json.Read<Prize[]>(played.Rewards),
           },
    ];
}
