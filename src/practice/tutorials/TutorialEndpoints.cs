/*
 * Serves tutorials over HTTP to the game. The reads pair a tutorial from TutorialBook with the
 * state the book holds for the calling player, and the one post hands a new state back to the
 * book, so no progress is kept here. The "general" read adds what the practice match needs: its
 * video, its settings and the level progress it brings.
 */
using Practice.Items;
using Practice.Matches;
using Practice.Players;
using Practice.Rules;

namespace Practice.Tutorials;

public static class TutorialEndpoints
{
    sealed record Step(string Type, string Status);

    public static void MapTutorials(this RouteGroupBuilder game)
    {
        game.MapGet("/api/ftue/general", (HttpRequest request, Player player, TutorialBook tutorials, Stakes stakes, Site site) =>
        {
            var tutorial = tutorials.Get("general");
            // The language header is escaped because it goes into a query: "en,de;q=0.9" becomes
            // "en%2Cde%3Bq%3D0.9". The level progression runs from the player's present XP to that
            // plus the tutorial's, so 100 XP and a tutorial of 50 ask for the stretch from 100 to
            // 150.
            return new
            {
                Status = tutorials.StateOf(player, "general"),
                Meta = new
                {
                    VideoConfig = new
                    {
                        JsonPath = $"{site.Address}/files/tutorial/steps.json?language={Uri.EscapeDataString(request.Headers.AcceptLanguage.ToString())}",
                        VideoPath = $"{site.Address}/files/tutorial/match.mp4",
                    },
                    GameConfig = new
                    {
                        GameConfigId = "tutorial",
                        CurrencyType = "GEMS",
                        Timer = 45,
                        tutorial.Xp,
                        ArenaType = "standard",
                        GrabCount = 3,
                    },
                    LevelProgression = stakes.Between(player.Xp, player.Xp + tutorial.Xp),
                },
                tutorial.Items,
            };
        });

        game.MapGet("/api/ftue/cash", (Player player, TutorialBook tutorials) => Shown(player, tutorials, "cash"));
        game.MapGet("/api/ftue/booster", (Player player, TutorialBook tutorials) => Shown(player, tutorials, "booster"));

        // Fewer than two opponents in the list give a shorter answer, not an error.
        game.MapGet("/api/ftue/dummy-opponents", (Opponents opponents, ItemCatalogue items) => new
        {
            Opponents = opponents.All.Take(2).Select(one => new { one.Nickname, Cosmetics = items.Cosmetics(one.Avatar, one.Border) }),
        });

        game.MapPost("/api/ftue", (Step step, Player player, TutorialBook tutorials) =>
        {
            tutorials.Advance(player, step.Type, step.Status);
            return Answer.Success;
        });
    }

    static object Shown(Player player, TutorialBook tutorials, string type) => new
    {
        Status = tutorials.StateOf(player, type),
        tutorials.Get(type).Items,
    };
}
