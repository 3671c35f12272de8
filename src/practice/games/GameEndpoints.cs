/*
 * Maps the routes for listing games, entering them, reading past matches and topping up for a
 * stake. Both entry routes share EnterAsync, which checks the request against the catalogue before
 * Arcade takes the player in and gives a queue id. Refusals are thrown, not returned.
 */
using Practice.Control;
using Practice.Location;
using Practice.Matches;
using Practice.Pictures;
using Practice.Players;
using Practice.Rules;
using Practice.Shop;

namespace Practice.Games;

/// <summary>What can be played, and what has been.</summary>
public static class GameEndpoints
{
    sealed record EntryRequest(string GameConfigId, int Stake, DateTimeOffset UpdatedAt);

    public static void MapGames(this RouteGroupBuilder game)
    {
        game.MapGet("/api/games", (GameCatalogue games, PictureFiles pictures, SwitchBoard switches, string? currencyType) => new
        {
            // The app can show a wheel game, but not play it yet.
            Games = games.All
                .Where(one => one.Arena != "spinwheel" || switches.Current.WheelGame)
                .Where(one => currencyType is null || one.Currency.Equals(currencyType, StringComparison.OrdinalIgnoreCase))
                .Select(one => one.Shown(pictures)),
        });

        game.MapPost("/api/games/cash-entries", (EntryRequest request, Player player, GameCatalogue games, Arcade arcade, LocationDesk location) =>
        {
            // Demanded before anything else, so a player whose location is refused never reaches
            // the arcade; gem entries have no such check.
            location.Demand(player);
            return EnterAsync(request, "cash", player, games, arcade);
        });

        game.MapPost("/api/games/gem-entries", (EntryRequest request, Player player, GameCatalogue games, Arcade arcade) =>
            EnterAsync(request, "gems", player, games, arcade));

        game.MapGet("/api/games/history", ([AsParameters] PageQuery page, Player player, History history) => page.Of(history.Of(player.Id)));

        game.MapGet("/api/games/{gameConfigId}/deposit-options",
            (string gameConfigId, int stake, Player player, GameCatalogue games, Wallet wallet, ShopCatalogue shop, PictureFiles pictures) =>
            {
                var wanted = games.Get(gameConfigId);
                // With a stake of 500 and funds of 320, 180 are missing; with funds of 700 the
                // result is 0, not -200.
                var missing = Math.Max(0, stake - wallet.Funds(player.Id, wanted.Currency));
                // Places count from 0, so the second suggested pack is the recommended one; with a
                // single pack none is.
                return new
                {
                    CurrencyType = wanted.Currency,
                    Difference = missing.ToString(),
                    Options = shop.Suggest(wanted.Currency, missing).Select((pack, place) => pack.AsOption(pictures, recommended: place == 1)),
                };
            });
    }

    /// <summary>
    /// The route gives the currency and the request does not, so the two must be compared here.
    /// </summary>
    static async Task<object> EnterAsync(EntryRequest request, string currency, Player player, GameCatalogue games, Arcade arcade)
    {
        var game = games.Get(request.GameConfigId);
        // Keeps a cash game from being entered by the gem route, which would pass by the location
        // check.
        if (game.Currency != currency)
            throw new Refusal(1100, "This game is played for something else");
        // The app must have seen the present price: its stake has to equal the cost, and its
        // UpdatedAt must not lie before the last write of the games file. A stake of 100 for a
        // game that now costs 200 is refused with 1103.
        if (game.Cost != request.Stake || request.UpdatedAt < games.ChangedAt)
            throw new Refusal(1103, "This game has changed");
        return new { QueueId = await arcade.EnterAsync(player, game) };
    }
}
