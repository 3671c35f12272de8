using Practice.Rules;

namespace Practice.Levels;

/// <summary>Levels and what they give.</summary>
public static class LevelEndpoints
{
    public static void MapLevels(this RouteGroupBuilder game)
    {
        game.MapGet("/journeys/missions", () => Answer.Success);
    }
}
