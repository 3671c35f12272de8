namespace Game.Games;

/// <summary>The catalogue, in the back end's order.</summary>
public sealed class GamesModel
{
    public GamesModel(GamesDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("Games model: page response dto is null");

        foreach (var game in dto?.Games ?? [])
        {
            // One game that this version does not know must not cost the player all the others.
            if (game is not null && !ItemCodeParser.TryFromRawCode(game.CurrencyType, out _))
                Debug.LogWarning($"Games model: skipped {game.GameConfigId}, whose currency \"{game.CurrencyType}\" is unknown");
            else
                Games.Add(new GameModel(game));
        }
    }

    public List<GameModel> Games { get; } = [];
}
