/*
 * Fills the lists of a prepared player with invented matches, purchases and withdrawals, dated
 * backwards from now. One seeded Random supplies games, places, packs and ends in turn, so an
 * added or moved draw changes those after it. The payments go straight into their tables and book
 * nothing in the wallet, so balances do not follow from them.
 */
using Practice.Games;
using Practice.Shop;
using Practice.Storage;

namespace Practice.Players;

/// <summary>Gives a player of long standing the matches and payments that his lists should show.</summary>
public sealed class SamplePast(Database database, GameCatalogue games, ShopCatalogue shop, History history, TimeProvider clock)
{
    public void Write(string playerId, int matches, int transactions)
    {
        // The same past at every first start, so that pictures and tests can be compared.
        var random = new Random(7);
        var now = clock.GetUtcNow();
        // Match i lies 9 * i hours back, so the first one written is the newest. Each 13th is one
        // that the player left: it brings no xp and has LeftAt set.
        for (var i = 1; i <= matches; i++)
        {
            var game = games.All[random.Next(games.All.Count)];
            // The upper bound is exclusive: places run from 1 to 3, in line with PlayerCount.
            var position = random.Next(1, 4);
            history.Add(new History.Played
            {
                MatchId = $"m-{Guid.NewGuid():N}",
                PlayerId = playerId,
                GameId = game.Id,
                Position = position,
                PlayerCount = 3,
                Xp = i % 13 == 0 ? 0 : game.Xp,
                Rewards = position == 1 ? Json.Write(new[] { game.Prize }) : "[]",
                LeftAt = i % 13 == 0 ? now.AddHours(-9 * i).ToUnixTimeMilliseconds() : null,
                PlayedAt = now.AddHours(-9 * i).ToUnixTimeMilliseconds(),
            });
        }

        // The catalogue must have a "deposit" section: First throws without one, even when no
        // transactions are wanted.
        var packs = shop.Sections.First(section => section.Type == "deposit").Packs;
        string[] ends = ["done", "done", "done", "done", "failed", "rejected"];
        for (var i = 1; i <= transactions; i++)
        {
            var pack = packs[random.Next(packs.Length)];
            // Of 8 transactions, numbers 4 and 8 are withdrawals. Only these draw an end, "done"
            // in four cases of six; purchases are all done.
            var isOut = i % 4 == 0;
            var row = new { id = Guid.NewGuid().ToString(), playerId, pack = pack.Id, pack.Price, status = isOut ? ends[random.Next(ends.Length)] : "done", at = now.AddDays(-3 * i).ToUnixTimeMilliseconds() };
            database.Execute(isOut
                ? "insert into withdrawal (id, player_id, amount, status, created_at) values (@id, @playerId, @Price, @status, @at)"
                : "insert into purchase (id, player_id, pack_id, price, status, created_at) values (@id, @playerId, @pack, @Price, @status, @at)", row);
        }
    }
}
