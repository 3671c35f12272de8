/*
 * Loads the games once from a JSON file and keeps the file's last write time, against which
 * GameEndpoints checks how old an app's prices are.
 */
using Practice.Rules;

namespace Practice.Games;

public sealed class GameCatalogue
{
    const string DataFile = "games.json";

    public IReadOnlyList<Game> All { get; } = Json.File<Game[]>(DataFile);

    public DateTimeOffset ChangedAt { get; } = File.GetLastWriteTimeUtc(Json.DataPath(DataFile));

    public Game Get(string id) => All.FirstOrDefault(game => game.Id == id) ?? throw new Refusal(1100, "There is no such game");
}
