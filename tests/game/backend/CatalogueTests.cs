/*
 * Checks that the models for games and match history survive data they do not know or that is
 * missing. Rows are built by hand or read from JSON, turned into models and compared as tuples.
 */
using Newtonsoft.Json;
using Xunit;

namespace Game.Tests.Backend;

public class CatalogueTests
{
    [Fact]
    public void A_game_of_an_unknown_kind_costs_nobody_the_others()
    {
        // The unknown currency SHELLS removes its game, while the unknown arena "new" and tier
        // "gold" fall back to Standard and Entry.
        var games = new GamesModel(new GamesDto { Games = [Game("GEMS", "SpinWheel", "vip"), Game("SHELLS", "standard", "entry"), Game("bonus_cash", "new", "gold")] }).Games;
        Assert.Equal(
            [("GEMS", ArenaType.Spinwheel, VisualTier.Vip), ("BONUS_CASH", ArenaType.Standard, VisualTier.Entry)],
            games.Select(game => (game.CurrencyCode!, game.ArenaType, game.VisualTier)));
        Assert.False(games[1].IsCash);
        // Upper and lower case do not count: "SpinWheel" equals "spinwheel" and "vip" equals
        // "VIP".
        Assert.True(games[0].ContentEquals(new GameModel(Game("GEMS", "spinwheel", "VIP"))));
        Assert.False(games[0].ContentEquals(games[1]));
    }

    [Fact]
    public void Odd_rows_of_the_history_are_shown_as_well_as_can_be()
    {
        var page = JsonConvert.DeserializeObject<PageResponseDto<MatchHistoryDto>>("""
            {"total": 40, "items": [
              {"displayName": "Classic", "position": 2, "currencyType": "Gems", "playerLeftAt": null, "rewards": [{"code": "shells", "quantity": 3}, null, {"code": "bonus_cash", "quantity": 50}]},
              {"currencyType": "shells", "playerLeftAt": 5}, null]}
            """);
        var history = new MatchHistoryModel(page);
        // A missing title becomes "No Title", and the currency shells becomes CASH. A row without
        // a position has 0, but a row that is null has 1.
        Assert.Equal([("Classic", 2, "GEMS", 0L), ("No Title", 0, "CASH", 5L), ("No Title", 1, "CASH", 0L)],
            history.Matches.Select(match => (match.GameTitle, match.FinishPosition, match.CurrencyCode, match.PlayerLeftAt)));
        // The reward in shells and the null one are left out; the code that stays is in upper
        // case.
        Assert.Equal(["BONUS_CASH 50"], history.Matches[0].Rewards.Select(reward => $"{reward.RewardCode} {reward.RewardAmount}"));
        // Taken from the answer, not counted from the three rows.
        Assert.Equal(40, history.TotalCount);
    }

    static GameDto Game(string currency, string arena, string tier) => new()
    {
        GameConfigId = "id",
        CurrencyType = currency,
        ArenaType = arena,
        VisualTier = tier,
        Reward = new GameRewardDto { WinAmount = new GameWinAmountDto { Value = 5 } },
    };
}
