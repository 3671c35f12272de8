/*
 * Keeps each player's tutorial states in the database and pays the rewards that tutorials.json
 * lists. StateOf reads the stored status or, where there is none, derives one from type and level.
 * Advance relies on it to refuse closed tutorials, then stores the new status and pays on
 * "finished", all in one transaction.
 */
using Practice.Games;
using Practice.Levels;
using Practice.Players;
using Practice.Rules;
using Practice.Storage;

namespace Practice.Tutorials;

/// <summary>How far a player is with the three tutorials. One that is over never starts again.</summary>
public sealed class TutorialBook(Database database, Wallet wallet, PlayerBook players)
{
    readonly Dictionary<string, Tutorial> all = Json.File<Dictionary<string, Tutorial>>("tutorials.json");

    public sealed record Tutorial(int Xp, Prize[] Items);

    public Tutorial Get(string type) => all.GetValueOrDefault(type) ?? throw Refusal.BadInput();

    public Dictionary<string, string> StatesOf(Player player) => all.Keys.ToDictionary(type => type, type => StateOf(player, type));

    /// <summary>
    /// A stored status wins over the level; only without one is "booster" locked below
    /// Level.Boosters.
    /// </summary>
    public string StateOf(Player player, string type) =>
        database.First<string>("select status from tutorial where player_id = @Id and type = @type", new { player.Id, type })
        ?? (type == "booster" && Level.At(player.Xp).Number < Level.Boosters ? "locked" : "not_started");

    public void Advance(Player player, string type, string status) => database.Transaction(() =>
    {
        var tutorial = Get(type);
        if (status is not ("started" or "skipped" or "finished"))
            throw Refusal.BadInput();
        // Keeps a reward from being paid twice. A "started" tutorial may be started again.
        if (StateOf(player, type) is "finished" or "skipped" or "locked")
            throw new Refusal(1302, "This tutorial is closed");

        database.Execute("insert into tutorial (player_id, type, status) values (@Id, @type, @status) on conflict do update set status = @status",
            new { player.Id, type, status });
        // Skipping closes the tutorial too, but pays nothing.
        if (status != "finished")
            return;
        foreach (var item in tutorial.Items)
            wallet.Give(player.Id, $"tutorial {type}", item.Code, item.Quantity);
        players.AddXp(player.Id, tutorial.Xp);
    });
}
