/*
 * Maps the routes for seeing the trophy road and claiming its rewards, both answered by
 * TrophyRoad.
 */
using Practice.Players;
using Practice.Rules;

namespace Practice.Levels;

/// <summary>What levels bring.</summary>
public static class LevelEndpoints
{
    sealed record ClaimRequest(string PlayerCompletedLevelId);

    public static void MapLevels(this RouteGroupBuilder game)
    {
        // The road has Level.Top entries, so the query is made here with that number and not taken
        // from the request.
        game.MapGet("/api/level/trophy-road", (Player player, TrophyRoad road) => new PageQuery(1, Level.Top).Of(road.Of(player)));

        game.MapPost("/api/level/trophy-road/claim", (ClaimRequest claim, Player player, TrophyRoad road) =>
        {
            road.Claim(player, claim.PlayerCompletedLevelId);
            return Answer.Success;
        });

        game.MapGet("/journeys/missions", () => Answer.Success);
    }
}
