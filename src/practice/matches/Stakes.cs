using Practice.Games;
using Practice.Levels;
using Practice.Pictures;
using Practice.Players;
using Practice.Storage;

namespace Practice.Matches;

/// <summary>
/// The money, points and records of matches. A stake, which is the entry and all boosters that were used, ends in a result or
/// comes back, and either happens once.
/// </summary>
public sealed class Stakes(Database database, Wallet wallet, History history, PlayerBook players, PictureFiles pictures)
{
    /// <summary>Before and after a match, as the results screen wants it.</summary>
    public sealed record Progression(object Before, object After, object[] LevelUps);

    public bool Charge(string playerId, string matchId, Game game) => wallet.Pay(playerId, Reason(matchId), game.Currency, game.Cost);

    public bool Use(string playerId, string matchId, string booster, int usedBefore) =>
        wallet.Take(playerId, $"{Reason(matchId)} {booster} {usedBefore}", booster, 1);

    public void Refund(string playerId, string matchId) => database.Transaction(() =>
    {
        if (!history.Has(playerId, matchId))
            wallet.Refund(playerId, Reason(matchId));
    });

    /// <summary>Matches live in memory: what a stop of the server cut off is paid back at the next start.</summary>
    public void RefundCutOff() => database.Transaction(() =>
    {
        var open = database.Query<(string PlayerId, string MatchId)>("""
            select distinct player_id, substr(reason, 7) from ledger where reason like 'stake %' and reason not like 'stake % %'
            except select player_id, match_id from played
            """);
        foreach (var (playerId, matchId) in open)
            Refund(playerId, matchId);
    });

    /// <summary>Books the results of everybody, or of nobody.</summary>
    public Dictionary<string, Progression> Close(IReadOnlyList<History.Played> results) => database.Transaction(() =>
    {
        var progressions = new Dictionary<string, Progression>();
        foreach (var result in results)
        {
            // An account can be deleted while its match goes on.
            if (players.Find(result.PlayerId) is not { } player)
                continue;

            history.Add(result);
            foreach (var prize in Json.Read<Prize[]>(result.Rewards))
            {
                wallet.Give(player.Id, $"prize {result.MatchId}", prize.Code, prize.Quantity);
            }

            players.AddXp(player.Id, result.Xp);
            progressions[player.Id] = Between(player.Xp, player.Xp + result.Xp);
        }

        return progressions;
    });

    public Progression Between(int before, int after)
    {
        var (first, last) = (Level.At(before), Level.At(after));
        var reached = Enumerable.Range(first.Number + 1, last.Number - first.Number).Select(number => Level.At(Level.StartOf(number)));
        return new Progression(Shown(first), Shown(last), [.. reached.Select(level => new
        {
            Level = level.Number,
            level.XpToNextLevel,
            Medal = pictures.Address(level.Medal),
        })]);
    }

    static string Reason(string matchId) => $"stake {matchId}";

    object Shown(Level level) => new { Level = level.Number, level.Xp, level.XpToNextLevel, Medal = pictures.Address(level.Medal) };
}
